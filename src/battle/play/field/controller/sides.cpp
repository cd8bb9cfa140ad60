// What belongs to a whole side: its buffs, and the player's MP and cards.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/screen/battle_skill_ctr.h"
#include "battle/play/screen/battle_window.h"
#include "engine/base/log.h"
#include "model/skill/skill_info.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

namespace {

constexpr int mostSideStacks = 100;  // a higher count names a buff to flash

// A wall has to span all rows.
std::string sideEffectName(const BattleBuffInst& buff) {
    const bool longWall = buff.mEffect && buff.Is(Korvane::BuffType::MagicWall) && BattleFormationHelper::RowCount >= 6;
    return longWall ? "scn_door_7X10_fx" : buff.EffectName();
}

}  // namespace

// ---- buffs

void BattleFieldController::setTeamBuffs(const NFMsg::KorCombatInfo& combat) {
    clearTeamBuffs();
    for (const NFMsg::MsgKorTeam& team : combat.teams)
        for (const NFMsg::MsgKorBuff& buff : team.buffs)
            showTeamBuffEffect((IsMyTeam(team.id) ? mTeamBuffTab1 : mTeamBuffTab2).emplace_back(buff));
}

void BattleFieldController::clearTeamBuffs() {
    mTeamBuffTab1.clear();
    mTeamBuffTab2.clear();
    for (auto& [name, effect] : std::exchange(teamBuffEffects, {})) effect.Revert();
}

void BattleFieldController::showTeamBuffEffect(const BattleBuffInst& buff) {
    const std::string name = sideEffectName(buff);
    if (name.empty() || teamBuffEffects[name]) return;
    const EffectData& look = *buff.mEffect;
    teamBuffEffects[name] = CreateEffectParticle(nullptr, name, EffectPlace(look.place), EffectRotation(look.rotType),
                                                 EffectAttach(look.attachType));
}

void BattleFieldController::OnChangeBuff(const NFMsg::MsgBuffChange& change) {
    const bool mine = IsMyTeam(change.teamId), flashes = change.buffCount > mostSideStacks;
    BattleBuffs& buffs = mine ? mTeamBuffTab1 : mTeamBuffTab2;
    auto buff = std::ranges::find(buffs, change.buffId, &BattleBuffInst::ID);
    std::int64_t toFlash = 0;
    if (buff == buffs.end()) {
        if (flashes) return;
        buff = buffs.emplace(buff, change);
        toFlash = change.buffId;
        showTeamBuffEffect(*buff);
    } else if (!flashes) {
        buff->Update(change);
    } else if (change.buffCount == buff->ConfigId) {
        toFlash = buff->ConfigId;
    }
    const bool changesCosts = mine && buff->Is(Korvane::BuffType::AddSkillCost);
    if (buff->BuffCount < 1) {
        teamBuffEffects[sideEffectName(*buff)].Revert();
        buffs.erase(buff);
    }
    if (!uiCtr_) return;
    uiCtr()->OnTeamStateChange(mine, buffs, toFlash, 0);
    if (changesCosts) uiCtr()->ReCalSkillCost(SkillCostChange());
}

void BattleFieldController::OnChangeBuffUICount(bool myTeam, int count) {
    if (uiCtr_) uiCtr()->OnTeamStateChange(myTeam, GetTeamBuffs(myTeam), 0, count);
}

const BattleBuffInst* BattleFieldController::GetBuffByType(Korvane::BuffType type, bool myTeam) const {
    for (const BattleBuffInst& buff : GetTeamBuffs(myTeam))
        if (buff.Is(type)) return &buff;
    return nullptr;
}

// ---- MP

int BattleFieldController::SkillCostChange() const {
    int change = 0;
    for (const BattleBuffInst& buff : GetTeamBuffs(true))
        if (buff.Is(Korvane::BuffType::AddSkillCost)) change += buff.mData->intParam;
    return change;
}

int BattleFieldController::SkillCost(std::int64_t actor, int skillCfgId, int mpEx) const {
    const SkillPtr skill = CombatManager::Instance->GetSkill(actor, skillCfgId);
    return std::max((skill ? skill->CostMp() : 0) + mpEx + SkillCostChange(), 0);
}

bool BattleFieldController::IsMpEnough(std::int64_t actor, const SkillData& skill, int mpEx) const {
    return SkillCost(actor, skill.id, mpEx) <= ownerMp;
}

void BattleFieldController::RefreshMp(int mp) {
    ownerMp = mp;
    if (uiCtr_) uiCtr()->RefreshMp(mp);
}

void BattleFieldController::TryUpdateServerMp() {
    if (mLastServerMp != -1) RefreshMp(std::exchange(mLastServerMp, -1));
}

// ---- cards

void BattleFieldController::UpdateSkillCard(const NFMsg::KorTurnRoundAck& msg) {
    logicPosTab.clear();
    if (uiCtr_) uiCtr()->RefreshRound(msg.round);
    if (!IsMyTeam(msg.teamid)) return;
    BattleSkillCtr::GetInst().AddSkill(msg.skills);
    if (!uiCtr_) return engine::error("func UpdateSkillCard uiCtr is null!");
    uiCtr()->RefreshSkill(BattleSkillCtr::GetInst().GetAllSkillInst());
    const auto mp = std::ranges::find(msg.mp, HomeTeam, &NFMsg::LKvPair::key);
    if (mp == msg.mp.end()) return;
    RefreshMp(mp->value);
    uiCtr()->CheckCanUseSkill(mp->value);
}

void BattleFieldController::UseSkill(std::int64_t skillInstId, std::int64_t actorId, int rawPos,
                                     std::int64_t skillRealUser) {
    if (!CombatManager::Instance->RefuseViewer() && BattleSkillCtr::GetInst().GetSkillInst(skillInstId))
        CombatManager::Instance->UseSkill(skillInstId, actorId, rawPos, skillRealUser);
}

void BattleFieldController::DeletSkill(std::int64_t skillID, int mp, int configID) {
    BattleSkillInst card;
    const bool held = BattleSkillCtr::GetInst().RemoveSkill(skillID, card);
    if (uiCtr_) uiCtr()->UseSkill(skillID);
    mLastServerMp = mp;
    if (held)
        ownerMp = std::max(ownerMp - SkillCost(card.ActorID, card.ConfigID, card.MpEx), 0);
    else
        engine::error("not find my skill inst:", skillID, "  cfg:", configID);
    RefreshMp(ownerMp);
}

int BattleFieldController::GetSkillCD(int skillID, std::int64_t actorID, std::int64_t playerID) const {
    return CombatManager::Instance->GetSkillCD(skillID, actorID, playerID);
}

}  // namespace game
