// Who attacked whom last. The player's cards take their default targets from it.
#pragma once
#include <map>

#include "battle/play/perform/fwd.h"

namespace NFMsg {
struct MsgKorRoundInfo;
}

namespace game {

class BattleHurtRecord {
public:
    void UpdateSoldier(std::int64_t soldier, std::int64_t target);  // a target of 0 changes nothing
    void UpdateRounds(const std::vector<NFMsg::MsgKorRoundInfo>& rounds);
    void UpdateActions(const ActionList& actions);
    void RemoveTargetSoldier(std::int64_t soldier) { lastTargetLogs.erase(soldier); }

    // 0: none
    std::int64_t GetTargetSoldier(std::int64_t soldier) const;
    std::int64_t GetHurtSoldier(std::int64_t soldier) const;  // its last attacker

private:
    void UpdateAction(const NFMsg::BattleAction& action);
    std::map<std::int64_t, std::int64_t> lastTargetLogs, lastHurtLogs;
};

}  // namespace game
