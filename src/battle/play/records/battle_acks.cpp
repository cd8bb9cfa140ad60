/*
 * Builds outgoing battle messages from live engine objects, one function for each message type.
 * The functions keep no state of their own: they copy ids and numbers out of the combat, team,
 * player or soldier, and run lists through convert with the record builders of state_records and
 * step_records. BattleReporter calls most of them from inside the engine's callbacks, so a message
 * shows the battle as it stands at that moment.
 */
#include "battle/play/records/battle_acks.h"

#include "battle/engine/api.h"
#include "battle/engine/core/num.h"
#include "battle/play/records/convert.h"
#include "battle/play/records/state_records.h"
#include "battle/play/records/step_records.h"

namespace game {

using namespace Korvane;

NFMsg::KorCombatAck NewKorCombatAck(const KorCombat& combat) { return {.combat = NewKorCombatInfo(combat)}; }
NFMsg::KorCombatSync NewKorCombatSync(const KorCombat& combat) { return {.combat = NewKorCombatInfo(combat)}; }

NFMsg::KorTurnRoundAck NewKorTurnRoundAck(const KorCombat& combat, const KorTeam& side, const Cards& drawn,
                                          const List<KorAttrChange>& changes) {
    // One pair for each player of the side, keyed by player id, because mp belongs to the player
    // and not to the team.
    auto mpOf = [](const KorPlayer& p) { return NFMsg::LKvPair{.key = p.playerID, .value = p.mp}; };
    return {.combatID = combat.combatID,
            .teamid = side.teamID,
            .round = combat.combatRound,
            .mp = convert(side.player, mpOf),
            .skills = convert(drawn, NewMsgKorSkill),
            .attarChanges = convert(changes, NewMsgKorAttrChange)};
}

NFMsg::KorGetSkillRoundAck NewKorGetSkillRoundAck(const KorCombat& combat, const KorTeam& side, const Rounds& rounds) {
    return {.combatID = combat.combatID, .infos = convert(rounds, NewMsgKorRoundInfo), .teamId = side.teamID};
}

NFMsg::KorUseSkillAck NewKorUseSkillAck(const KorCombat& combat, const KorSkillImpact& card, const KorPlayer& player,
                                        const Rounds& rounds) {
    // The teamid field carries the player's id here, as it does in NewKorSkillRoundAck and
    // NewKorAotoAck. The turn message above puts the team's id in its field of the same name.
    return {.combatID = combat.combatID,
            .teamid = player.playerID,
            .skillid = card.id,
            .skillCfgId = card.ConfigID(),
            .mp = player.mp,
            .infos = convert(rounds, NewMsgKorRoundInfo)};
}

NFMsg::KorSkillRoundAck NewKorSkillRoundAck(const KorCombat& combat, const KorPlayer& player, const Rounds& rounds) {
    return {.combatID = combat.combatID, .teamid = player.playerID, .infos = convert(rounds, NewMsgKorRoundInfo)};
}

NFMsg::KorCombatRoundAck NewKorCombatRoundAck(const KorCombat& combat, const Rounds& rounds) {
    // There may be no next team, and nexTeam is then 0.
    const KorTeam* next = combat.GetNextFirstTeam();
    return {
        .combatID = combat.combatID, .infos = convert(rounds, NewMsgKorRoundInfo), .nexTeam = next ? next->teamID : 0};
}

NFMsg::KorAotoAck NewKorAotoAck(const KorCombat& combat, const KorPlayer& player, bool on) {
    return {.combatID = combat.combatID, .teamid = player.playerID, .aoto = on};
}

NFMsg::KorSoldierAck NewKorSoldierAck(const KorCombat& combat, KorSoldier& soldier) {
    // magicdef has GetExMagicDefense added on top of the property. NewKorSoldierPropertyAck sends
    // the bare property, so the two messages can show different values for one soldier.
    return {.combatID = combat.combatID,
            .soldierID = soldier.soldierID,
            .atk = soldier.GetProperty(PropertyType::PhysicalAttack),
            .def = soldier.GetProperty(PropertyType::PhysicalDefense),
            .magicdef = wrapAdd(soldier.GetProperty(PropertyType::MagicDefense), soldier.GetExMagicDefense()),
            .ability = convert(soldier.abilityImps,
                               [](const KorAbilityImpact& ability) { return ability.abilityData->configID; })};
}

// The numbers between the groups of stats mean nothing.
static bool isStat(int32_t type) {
    // Passes 0 to 40 except 16 and 18, then 50 to 53, then 60 and up: 40 passes, 41 and 54 do not.
    // There is no upper limit here; the loop below ends before propertyTypeCount.
    return type != 16 && type != 18 && (type <= 40 || (type >= 50 && type <= 53) || type >= 60);
}

NFMsg::KorSoldierPropertyAck NewKorSoldierPropertyAck(const KorCombat& combat, KorSoldier& soldier) {
    NFMsg::KorSoldierPropertyAck ack{.combatID = combat.combatID, .soldierID = soldier.soldierID};
    // GetProperty is not called for a number that isStat rejects. Zero and negative values are
    // left out too, so a type that is absent from the message may be any of these cases.
    for (int32_t type = 0; type < propertyTypeCount; ++type)
        if (int32_t value = isStat(type) ? soldier.GetProperty(PropertyType{type}) : 0; value > 0)
            ack.properts.push_back({.propertytype = type, .propertyValue = value});
    return ack;
}

NFMsg::KorTeamAllSkillAck NewTeamSkillAck(const KorCombat& combat, const KorTeam& side) {
    NFMsg::KorTeamAllSkillAck ack{.combatID = combat.combatID};
    // Cards held by living soldiers come first, sent with the soldier's id. A card that the
    // player's skillImps already has is skipped, so the message lists only the others.
    for (const KorSoldier* s : side.soldiers) {
        if (s->IsDie()) continue;
        for (KorSkillImpact* card : s->skillImps)
            if (!s->player()->skillImps.has(card))
                ack.skills.push_back(
                    NewMsgShowSkill(*card, s->soldierID, combat.GetSkillCD(card->id, s->soldierID, 0)));
    }
    // Team cards belong to no soldier: they go out with soldier id 0, and their cooldown is looked
    // up by player id instead of soldier id.
    for (const KorPlayer* p : side.player)
        for (KorSkillImpact* card : p->teamSkillImps)
            if (!p->skillImps.has(card))
                ack.skills.push_back(NewMsgShowSkill(*card, 0, combat.GetSkillCD(card->id, 0, p->playerID)));
    return ack;
}

NFMsg::KorUseSkillTipAck NewKorUseSkillTipAck(const KorCombat& combat, const KorTeam& side, UseSkillFailedType reason) {
    // winTeamID holds the id of the side the tip is about; no winner is involved.
    return {.combatID = combat.combatID, .winTeamID = side.teamID, .useSkillFailedType = static_cast<int32_t>(reason)};
}

NFMsg::KorCombatResultAck NewKorCombatResultAck(const KorCombat& combat) {
    return {.combatID = combat.combatID,
            .winTeamID = combat.winTeamID,
            .winResult = static_cast<int32_t>(combat.winResult)};
}

}  // namespace game
