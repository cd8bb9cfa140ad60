/*
 * Keeps two maps, one from each fighter to the one it last aimed at and one from each fighter to
 * its last attacker. Actions are read in list order, and nested ones after the action that holds
 * them, so a later attack overwrites an earlier one.
 */
#include "battle/play/perform/battle_hurt_record.h"

#include "battle/play/perform/action_tree.h"

namespace game {

namespace {

// Attacks shown with these skill rows say nothing about whom their fighter aims at.
constexpr int sideAttackSkills[] = {7001, 7002};

std::int64_t loggedFor(const std::map<std::int64_t, std::int64_t>& logs, std::int64_t soldier) {
    // Looked up with find because [] would add an entry for each fighter asked about.
    const auto found = logs.find(soldier);
    return found == logs.end() ? 0 : found->second;
}

}  // namespace

void BattleHurtRecord::UpdateSoldier(std::int64_t soldier, std::int64_t target) {
    if (target != 0) lastTargetLogs[soldier] = target;
}

void BattleHurtRecord::UpdateRounds(const std::vector<NFMsg::MsgKorRoundInfo>& rounds) {
    for (const NFMsg::MsgKorRoundInfo& round : rounds) UpdateActions(round.actions);
}

void BattleHurtRecord::UpdateActions(const ActionList& actions) {
    for (const NFMsg::BattleAction& action : actions) UpdateAction(action);
}

void BattleHurtRecord::UpdateAction(const NFMsg::BattleAction& action) {
    const NFMsg::MsgActionAttack& attack = *action.attack;
    // When 5 attacks 9, the target of 5 becomes 9 and the attacker of 9 becomes 5. A skipped
    // attack leaves both maps alone, but its nested actions are still read.
    if (attack.targeter != 0 && std::ranges::count(sideAttackSkills, attack.skillCfgId) == 0) {
        lastTargetLogs[attack.soldier] = attack.targeter;
        lastHurtLogs[attack.targeter] = attack.soldier;
    }
    UpdateActions(NestedActions(action));
}

std::int64_t BattleHurtRecord::GetTargetSoldier(std::int64_t soldier) const {
    return loggedFor(lastTargetLogs, soldier);
}

std::int64_t BattleHurtRecord::GetHurtSoldier(std::int64_t soldier) const { return loggedFor(lastHurtLogs, soldier); }

}  // namespace game
