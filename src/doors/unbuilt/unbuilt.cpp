/*
 * Collects the excused names and logs calls to doors without a feature.
 */
#include "doors/unbuilt/unbuilt.h"

#include "engine/base/log.h"

namespace game {

std::vector<std::string_view>& Unbuilt::Excuses() {
    // Made on first use, so UNBUILT objects in other files can register before main().
    static std::vector<std::string_view> all;
    return all;
}

void Unbuilt::Called(const char* door) { engine::error("the feature behind Door::", door, " isn't built"); }

}  // namespace game
