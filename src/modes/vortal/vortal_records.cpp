#include "modes/vortal/vortal_records.h"

#include <algorithm>

#include "engine/base/log.h"

namespace game::Vortal {

static bool isBattleType(int type) { return type >= 0 && type < battleTypes; }

int GetArrayPartnerCount(int type) {
    static constexpr int heroes[battleTypes] = {1, 3, 5, 7, 10};
    return isBattleType(type) ? heroes[type] : 1;
}

std::string GetBattleTypeName(int type) {
    return isBattleType(type) ? engine::join(GetArrayPartnerCount(type), "v", GetArrayPartnerCount(type)) : "";
}

std::vector<NFMsg::MsgFormationPartner> TeamOfType(const std::vector<NFMsg::MsgVortalPFormation>& teams, int type) {
    const auto team = std::ranges::find(teams, type, &NFMsg::MsgVortalPFormation::type);
    return team == teams.end() ? std::vector<NFMsg::MsgFormationPartner>() : team->partners;
}

}  // namespace game::Vortal
