/*
 * Copies the standing state of a battle into records, from the combat down through teams, players
 * and soldiers to buffs, abilities and cards. NewKorCombatInfo starts the descent, and convert
 * calls the builder of the next level for each item. Live soldiers are first turned into a
 * SoldierSnapshot, so they and stored snapshots share one path to the record. The functions at the
 * end collect damage totals and the values for the verification report.
 */
#include "battle/play/records/state_records.h"

#include "battle/engine/api.h"
#include "battle/play/records/convert.h"

namespace game {

using namespace Korvane;

NFMsg::KorCombatInfo NewKorCombatInfo(const KorCombat& combat) {
    NFMsg::KorCombatInfo info{.combatID = combat.combatID,
                              .configID = combat.configID,
                              .round = combat.combatRound,
                              .teams = convert(combat.teamList, NewMsgTeam),
                              .state = static_cast<int32_t>(combat.combatStage),
                              .flag = combat.combatFlag};
    // Without a team whose turn it is to use skills, skillTeamID keeps its default.
    if (const KorTeam* side = combat.GetNowUseSkillTeam()) info.skillTeamID = side->teamID;
    // Abilities form one flat list for the whole combat instead of sitting inside the soldier
    // records. Each entry names its owner by soldierID.
    for (const KorTeam* side : combat.teamList)
        for (const KorSoldier* s : side->soldiers)
            for (const KorAbilityImpact* a : s->abilityImps) info.abilityList.push_back(NewMsgKorAbility(*a));
    for (const KorMapGird* cell : combat.GetMapGirds()) {
        // A cell is sent if it has a ground type or a bomb. Only cells with neither are skipped,
        // so a cell missing from the list is a plain one.
        if (cell->gridType == KorMapGirdType::none && cell->bombGridType == KorMapBombGirdType::none) continue;
        // The round parameter is read for this one kind of bomb. Other cells report round 0.
        bool delayed = cell->bombGridType == KorMapBombGirdType::yinbaobomb;
        info.girds.push_back({.pos = cell->mapPos,
                              .mapType = static_cast<int32_t>(cell->gridType),
                              .mapGridFlag = cell->GetFlag(),
                              .gridCreater = idOf(cell->gridCreater),
                              .round = delayed ? cell->GetParam(roundParam) : 0,
                              .bombMapType = static_cast<int32_t>(cell->bombGridType)});
    }
    return info;
}

NFMsg::MsgKorTeam NewMsgTeam(const KorTeam& side) {
    return {.id = side.teamID,
            .players = convert(side.player, NewMsgKorPlayer),
            .buffs = convert(side.buffImps, NewMsgKorBuff)};
}

NFMsg::MsgKorPlayer NewMsgKorPlayer(const KorPlayer& player) {
    // The lambda picks the overload for a live soldier. The bare name NewMsgSoldier is overloaded,
    // so convert could not deduce its type.
    return {.id = player.playerID,
            .mp = player.mp,
            .name = std::string(player.name),
            .head = player.headID,
            .aoto = player.aoto,
            .soldiers = convert(player.soldiers, [](KorSoldier& s) { return NewMsgSoldier(s); }),
            .skills = convert(player.skillImps, NewMsgKorSkill)};
}

NFMsg::MsgKorSoldier NewMsgSoldier(KorSoldier& soldier) {
    // The snapshot is built with this arena, so the arena must outlive it. Both last until the
    // record has been filled.
    Arena arena;
    return NewMsgSoldier(SoldierSnapshot(arena, soldier));
}

NFMsg::MsgKorSoldier NewMsgSoldier(const SoldierSnapshot& s) {
    return {.soldierID = s.soldierID,
            .configID = s.configID,
            .soldierType = static_cast<int32_t>(s.soldierType),
            .combatPos = s.combatPos,
            .hp = s.hp,
            .maxhp = s.maxhp,
            .dir = s.dir,
            .lTar = s.lTar,
            .range = s.range,
            .buffList = convert(s.buffList,
                                [](const BuffSnapshot& b) {
                                    // Filled by position, so the values must stay in the order of
                                    // MsgKorBuff's fields. NewMsgKorBuff below names the same
                                    // four.
                                    return NFMsg::MsgKorBuff{b.buffId, b.buffCfgId, b.buffCount, b.teamId};
                                }),
            .cModle = s.cModle,
            .clothesID = s.clothesID,
            .modelID = s.modelID,
            .soldierFlag = s.soldierFlag,
            .hpcap = s.hpcap,
            .master = s.master,
            .sp = s.sp};
}

NFMsg::MsgKorBuff NewMsgKorBuff(const KorBuffImpact& buff) {
    // side() is dereferenced without a check, so the buff must belong to a team.
    return {
        .buffId = buff.id, .buffCfgId = buff.BuffID(), .buffCount = buff.Overlying(), .teamId = buff.side()->teamID};
}

NFMsg::MsgKorAbility NewMsgKorAbility(const KorAbilityImpact& ability) {
    // An ability without a soldier gets soldierID 0 through idOf, but abilityData must be set.
    return {.id = ability.id, .configID = ability.abilityData->configID, .soldierID = idOf(ability.soldier)};
}

NFMsg::MsgKorSkill NewMsgKorSkill(KorSkillImpact& card) {
    return {.id = card.id,
            .configID = card.ConfigID(),
            .soldierID = idOf(card.soldier),
            .cardtype = card.GetParam(flagParam),
            .mpex = card.GetMpEx()};
}

NFMsg::MsgShowSkill NewMsgShowSkill(const KorSkillImpact& card, int64_t soldierID, int32_t cd) {
    // The owner and the cooldown come from the caller, because they depend on whether the card is
    // listed for a soldier or for the team. NewTeamSkillAck passes soldier id 0 for team cards.
    return {.id = card.id, .configID = card.ConfigID(), .cd = cd, .soldierID = soldierID};
}

// ---- Statistics and verification

NFMsg::MsgTeamSettlementInfo NewMsgTeamSettlementInfo(const KorTeam& side) {
    NFMsg::MsgTeamSettlementInfo info{.teamid = side.teamID};
    // Walks both soldier lists of the side, by pointer so that neither is copied. Clones get no
    // entry, and their totals are not added to another soldier's here.
    for (const Soldiers* list : {&side.soldiers, &side.utilsSoldiers})
        for (const KorSoldier* s : *list)
            if (!s->IsClone()) info.infos.push_back(NewMsgSoldierSettlementInfo(*s));
    return info;
}

NFMsg::MsgSoldierSettlementInfo NewMsgSoldierSettlementInfo(const KorSoldier& soldier) {
    // Reads the running totals kept on the soldier; nothing is computed or reset, so building the
    // record twice does no harm.
    return {.configID = soldier.configID,
            .soldierType = static_cast<int32_t>(soldier.soldierType),
            .causeDamage = soldier.causeDamage,
            .bearDamage = soldier.bearDamage,
            .healDamage = soldier.healDamage};
}

NFMsg::MsgComabtVerification GetVerification(const KorCombat& combat, int64_t ownTeamID, int32_t randomSeed) {
    // The seed is only passed through. If a team is not found, its list stays empty and the report
    // is still returned.
    NFMsg::MsgComabtVerification report{.id = combat.combatID, .randomSeed = randomSeed};
    // Of the own team only soldiers of type partner are reported, with values from
    // GetVerificationProperty and not from GetProperty, which the soldier messages use.
    if (const KorTeam* own = combat.FindTeam(ownTeamID))
        for (const KorSoldier* s : own->soldiers)
            if (s->soldierType == SoldierType::partner)
                report.partners.push_back({.id = s->soldierID,
                                           .physicalAttack = s->GetVerificationProperty(PropertyType::PhysicalAttack),
                                           .physicalDefense = s->GetVerificationProperty(PropertyType::PhysicalDefense),
                                           .magicDefense = s->GetVerificationProperty(PropertyType::MagicDefense),
                                           .maxHp = s->GetVerificationProperty(PropertyType::MaxHp)});
    // Enemies are listed whatever their type, with their hp at the time of the call. There is no
    // test for dead ones, so call this when the battle has reached the state to be checked.
    if (const KorTeam* enemy = combat.FindEnemy(ownTeamID))
        for (const KorSoldier* s : enemy->soldiers) report.mobs.push_back({.id = s->soldierID, .HP = s->hp});
    return report;
}

}  // namespace game
