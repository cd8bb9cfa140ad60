/*
 * Turns the steps of a battle into records, following effects that set off further effects.
 * NewMsgKorRoundInfo starts with one step, and setOff converts its damages and actions.
 * NewMsgKorAction picks the builder for each action, which calls begin, and begin calls setOff
 * again for whatever that action caused. The recursion therefore goes as deep as the effects are
 * nested, and inner records are complete before the outer ones are serialized.
 */
#include "battle/play/records/step_records.h"

#include "battle/engine/api.h"
#include "battle/engine/core/effect_ids.h"
#include "battle/play/records/convert.h"
#include "battle/play/records/state_records.h"
#include "schema/battle_actions.h"

namespace game {

using namespace Korvane;

namespace {

// Every level of nesting makes the text a third longer. Where effects have fed each other for hundreds of levels it
// would fill all memory, so a text that no message could carry is left out. Playback reads the actions.
constexpr size_t longestText = 1 << 20;

// Fills the part that steps and actions have in common. The actions must be converted before the
// serializer runs, since it makes the texts from record.actions.
template <class Record> void setOff(Record& record, const KorBaseInfo& info) {
    record.damages = convert(info.damages, NewMsgKorDamage);
    record.actions = convert(info.actions, NewMsgKorAction);
    NFMsg::SerializeMsgActiong(record.actions, record.actionStrs);
    size_t length = 0;
    for (const std::string& text : record.actionStrs) length += text.size();
    // The limit is on the sum of this level's texts, and all of them go at once: two of 600000
    // bytes make 1200000, over 1048576, so both are dropped. A sum of exactly 1048576 stays.
    // record.actions is kept in either case.
    if (length > longestText) record.actionStrs = {};
}

// Common start of the action builders: who acted, which way they face, and what the action set
// off. An action without a soldier gets id 0 and direction 0. Builders add their own fields
// afterwards and may overwrite these.
template <class Record> Record begin(const KorAction& action) {
    Record record{.soldier = idOf(action.soldier), .soldierDir = action.soldier ? action.soldier->GetDir() : 0};
    setOff(record, action.info);
    return record;
}

NFMsg::MsgActionMove newMove(const KorActionMove& action) {
    auto record = begin<NFMsg::MsgActionMove>(action);
    record.targerPos = action.targerPos;
    record.moveFlag = static_cast<int32_t>(action.moveFlag);
    // Sends only the cells between the two ends of the path: of four cells, those at index 1 and
    // 2. A path of two cells or fewer adds nothing. The target travels separately in targerPos.
    for (int32_t i = 1; i + 1 < action.path.size(); ++i) record.path.push_back(action.path[i].mapPos);
    return record;
}

NFMsg::MsgActionAttack newAttack(const KorActionAttack& action) {
    auto record = begin<NFMsg::MsgActionAttack>(action);
    record.targeter = idOf(action.targeter);
    // An attack may come without a skill object, and skillId is then 0. The config id is asked of
    // the action itself, so it does not depend on this pointer here.
    record.skillId = action.skillImp ? action.skillImp->id : 0;
    record.skillCfgId = action.GetSkillCfgID();
    record.count = action.count;
    record.effectReleasePos.assign(action.effectShowPos.begin(), action.effectShowPos.end());
    record.effectID = action.effectID;
    record.protector = idOf(action.protecter);
    return record;
}

NFMsg::MsgActionAbility newAbility(const KorActionAbility& action) {
    auto record = begin<NFMsg::MsgActionAbility>(action);
    record.targeter = idOf(action.targeter);
    if (const KorAbilityImpact* ability = action.abilityImp) {
        record.abilityId = ability->abilityData->configID;
        // Must come after begin, which has already written the soldier's real direction.
        if (ability->abilityType() == AbilityType::YuanHu) record.soldierDir = -1;  // keeps facing as it does
    }
    record.effectReleasePos = action.effectReleasePos;
    record.protector = idOf(action.protecter);
    return record;
}

NFMsg::MsgActionCreate newCreate(const KorActionCreate& action) {
    auto record = begin<NFMsg::MsgActionCreate>(action);
    // The created soldiers come from snapshots stored in the action, not from the live objects, so
    // later changes to a soldier do not show in this record.
    record.creaters = convert(action.targters, [](const SoldierSnapshot& s) { return NewMsgSoldier(s); });
    record.creattype = static_cast<int32_t>(action.creattype);
    return record;
}

NFMsg::MsgBuffChange newBuffChange(const KorBuffChange& change) {
    const KorBuffImpact& buff = *change.buffimp;
    // buffCount is the amount of this change, while NewMsgKorBuff sends the buff's current count.
    // teamId is set only for a buff that sits on no soldier; otherwise it is 0.
    return {.buffId = buff.id,
            .buffCfgId = buff.BuffID(),
            .buffCount = change.addCount,
            .teamId = buff.soldier ? 0 : buff.side()->teamID};
}

NFMsg::MsgAttrChange newAttrChange(const KorAttrChange& change) {
    // No player is marked by -1 here, unlike the 0 that stands for a missing soldier.
    return {.attr = static_cast<int32_t>(change.attr),
            .value = change.value,
            .teamid = change.player ? change.player->playerID : -1};
}

NFMsg::MsgMapInfo newMapInfo(const KorMapChange& change) {
    return {.pos = change.pos,
            .mapType = static_cast<int32_t>(change.value),
            .mapGridFlag = change.mapGridFlag,
            .gridCreater = idOf(change.creater),
            .round = change.round,
            .bombMapType = static_cast<int32_t>(change.bombValue)};
}

}  // namespace

NFMsg::MsgKorRoundInfo NewMsgKorRoundInfo(const KorRoundInfo& step) {
    // A step may have no rounder, which gives id 0.
    NFMsg::MsgKorRoundInfo record{.rounder = idOf(step.rounder), .infoType = static_cast<int32_t>(step.infoType)};
    setOff(record, step);
    return record;
}

NFMsg::BattleAction NewMsgKorAction(const KorAction& action) {
    // ActionType must match the object's real class, because the static_casts are not checked.
    // Each case sets one member of BattleAction, and that member tells a reader which kind it is.
    switch (action.ActionType) {
        case KorActionType::move: return {.move = newMove(static_cast<const KorActionMove&>(action))};
        case KorActionType::attack: return {.attack = newAttack(static_cast<const KorActionAttack&>(action))};
        case KorActionType::ability: return {.ability = newAbility(static_cast<const KorActionAbility&>(action))};
        case KorActionType::create: return {.create = newCreate(static_cast<const KorActionCreate&>(action))};
    }
    // A type outside the four cases yields an action with no member set, so the list keeps its
    // length.
    return {};
}

NFMsg::MsgKorDamage NewMsgKorDamage(const KorDamage& damage) {
    NFMsg::MsgKorDamage record{.targeter = idOf(damage.targeter),
                               .attacker = idOf(damage.attacker),
                               .hp = damage.hp,
                               .damageFlag = damage.damageFlag,
                               .helpParam = damage.helpParam,
                               .damageFlag2 = damage.damageFlag2,
                               .helpParam2 = damage.helpParam2};
    // A damage may have no lists at all. The record's lists then stay empty, and only ids, hp,
    // flags and their parameters are sent.
    if (const KorDamage::Lists* lists = damage.lists()) {
        record.buffs = convert(lists->buffs, newBuffChange);
        record.attrs = convert(lists->attrs, newAttrChange);
        record.maps = convert(lists->maps, newMapInfo);
        record.changes = convert(lists->changes, [](const KorPropertyChange& change) {
            return NFMsg::MsgPropertyChange{.pty = static_cast<int32_t>(change.pty), .value = change.value};
        });
        record.cards = convert(lists->addCard, NewMsgKorSkill);
        record.cardchanges = convert(lists->cardchanges, NewMsgKorSkill);
        record.mapRound = convert(lists->mapRound, [](const KorMapGridRoundInfo& cell) {
            return NFMsg::MsgMapGridRoundInfo{.pos = cell.pos, .round = cell.round};
        });
    }
    return record;
}

NFMsg::MsgKorAttrChange NewMsgKorAttrChange(const KorAttrChange& change) {
    // Unlike newAttrChange, this record names no player, so the receiver learns the side from the
    // message around it, as in NewKorTurnRoundAck.
    return {.attr = static_cast<int32_t>(change.attr), .value = change.value};
}

}  // namespace game
