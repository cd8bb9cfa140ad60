// One of the expedition's three teams.
#pragma once
#include "model/fwd.h"
#include "modes/eternal/map/gird_info.h"
#include "schema/common.wire.h"

namespace game {

struct EternalTeamInfo {
    static constexpr int maxHeroes = 5;

    int index = 0;  // from 1
    GirdNode mGirdNode{};
    std::vector<NFMsg::MsgFormationPos> formation{};

    bool IsInFormation(std::int64_t hero) const;
    std::vector<PartnerPtr> Partners() const;  // those of the formation that the player owns
    float GetHpRate() const;                   // their average, 0 to 1
};

}  // namespace game
