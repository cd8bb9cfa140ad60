#include "content/native_utils.h"

#include "core/random_draws.h"
#include "schema/tables/client_rows.wire.h"

namespace game::NativeUtils {

void OnIDFAValue(const std::string& identifier) {
    iDFA = identifier;
    actionUpdateiDFA(identifier);
}

bool JoinQQGroup() {
    // About a quarter of the players goes to the second group.
    const GameParamData& param = GameParamData::Instance;
    const std::string& key = GameUtils::Random(0, 100) < 76 ? param.qqAndroidKey : param.qqAndroidHelpKey;
    return openGroup && openGroup(key);
}

}  // namespace game::NativeUtils
