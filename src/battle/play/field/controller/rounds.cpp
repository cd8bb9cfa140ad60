// From messages to performances, and on from their ends.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/battle_hurt_record.h"
#include "battle/play/perform/battle_schedule.h"
#include "battle/play/perform/nodes/card_nodes.h"
#include "battle/play/screen/battle_skill_ctr.h"
#include "battle/play/screen/battle_window.h"
#include "content/cells.h"
#include "core/generator_type.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

using Records = std::vector<NFMsg::MsgKorRoundInfo>;

constexpr int cardsGainedSkill = 624;  // the banner of a draw that brought more cards

std::int64_t firstRounder(const Records& infos) {
    for (const NFMsg::MsgKorRoundInfo& info : infos)
        if (info.rounder) return info.rounder;
    return 0;
}

bool bringsCard(const BattleActor& actor, int skill) {
    if (actor.mPartner) return std::ranges::count(actor.mPartner->protectSkills, skill);
    const auto* monster = row<MobData>(actor.MobId);
    return monster && valueOf(pairs(monster->skills), skill) > 0;
}

// The records may begin with somebody whom the card has touched. The hand knows whose it was; that of the other side
// isn't seen, but who has such cards.
std::int64_t playedBy(const NFMsg::KorUseSkillAck& msg, const BattleActors& side) {
    const auto* skill = row<SkillData>(msg.skillCfgId);
    if (skill && skill->skillType == int(Korvane::SkillType::JingHua)) return 0;
    if (const BattleSkillInst* card = BattleSkillCtr::GetInst().GetSkillInst(msg.skillid)) return card->ActorID;
    const std::int64_t first = firstRounder(msg.infos);
    std::int64_t owner = 0;
    for (const BattleActor* one : side) {
        if (!bringsCard(*one, msg.skillCfgId)) continue;
        if (one->ID == first) return first;
        if (!owner) owner = one->ID;
    }
    return owner ? owner : first;
}

bool bringsCards(const Records& infos) {
    for (const NFMsg::MsgKorRoundInfo& info : infos)
        for (const NFMsg::MsgKorDamage& damage : info.damages)
            if (!damage.cards.empty()) return true;
    return false;
}

}  // namespace

bool BattleFieldController::IsWaitingBattle() const {
    return bWaitInit || !waitSkillQueue.empty() || (battleSchedule && battleSchedule->IsInBattlePerform());
}

std::string BattleFieldController::DebugLogIsBattle() const {
    return engine::join(" ", bWaitInit, " || ", waitSkillQueue.size(), " || ",
                        battleSchedule && battleSchedule->IsInBattlePerform());
}

// ---- cards

void BattleFieldController::OnSkillUseResult(const NFMsg::KorUseSkillAck& msg) {
    if (IsWaitingBattle())
        waitSkillQueue.emplace_back(std::make_unique<NFMsg::KorUseSkillAck>(msg));
    else
        InternalSkillUse(msg);
}

void BattleFieldController::OnSkillUseEndAppend(const NFMsg::KorSkillRoundAck& msg) {
    if (IsWaitingBattle())
        waitSkillQueue.emplace_back(std::make_unique<NFMsg::KorSkillRoundAck>(msg));
    else
        InternalSkillEnd(msg);
}

bool BattleFieldController::DequeueWaitQueue() {
    if (waitSkillQueue.empty()) return false;
    const BattleWaitNode next = std::move(waitSkillQueue.front());
    waitSkillQueue.pop_front();
    if (const auto* use = std::get_if<0>(&next))
        InternalSkillUse(**use);
    else
        InternalSkillEnd(*std::get<1>(next));
    return true;
}

void BattleFieldController::InternalSkillUse(const NFMsg::KorUseSkillAck& msg) {
    if (!battleSchedule) return engine::error("battle schedule clear end.");
    mTargetRecord->UpdateRounds(msg.infos);
    const bool mine = IsMyTeam(msg.teamid);
    if (mine) battleSchedule->UseSkillAddCurrNode(BattleUseSkillRemoveSkillNode(msg.skillid, msg.mp, msg.skillCfgId));
    ShowNotice(mine, playedBy(msg, GetSideActor(mine)), msg.skillCfgId);
    battleSchedule->AppendSkillUse(msg.skillCfgId, msg);
    EventGenerator::FireEvent(GeneratorType::BattleSkillUse);
}

void BattleFieldController::InternalSkillEnd(const NFMsg::KorSkillRoundAck& msg) {
    if (!battleSchedule) return engine::error("battle schedule clear end.");
    battleSchedule->AppendSkillEnd(msg);
}

void BattleFieldController::ShowNotice(bool isMy, std::int64_t useActor, int skillCfgId) {
    if (uiCtr_) uiCtr()->SkillReleaseNotice(isMy, useActor, skillCfgId);
}

void BattleFieldController::OnSkillPerformEnd() {
    TryUpdateServerMp();
    if (DequeueWaitQueue()) return;
    CombatManager::Instance->OnPerformNext();
    if (uiCtr_) uiCtr()->CheckCanUseSkill(ownerMp);
}

void BattleFieldController::OnSkillPerformRoundEnd() {
    if (!DequeueWaitQueue()) CombatManager::Instance->OnPerformNext();
}

// ---- rounds

void BattleFieldController::OnGetSkillRound(const NFMsg::KorGetSkillRoundAck& msg) {
    if (msg.infos.empty()) return;
    waitSkillQueue.clear();
    mTargetRecord->UpdateRounds(msg.infos);
    if (bringsCards(msg.infos)) ShowNotice(IsMyTeam(msg.teamId), firstRounder(msg.infos), cardsGainedSkill);
    if (!battleSchedule) return engine::error("main battle after battle schedule clear end");
    battleSchedule->SkillRoundBegin(msg.infos);
}

void BattleFieldController::OnGetSkillROundEnd() { OnSkillPerformRoundEnd(); }

void BattleFieldController::OnMainBattleRound(const NFMsg::KorCombatRoundAck& msg) {
    if (uiCtr_) uiCtr()->ShowTeamActionFlag(msg.nexTeam);
    waitSkillQueue.clear();
    mTargetRecord->UpdateRounds(msg.infos);
    if (!battleSchedule) return engine::error("main battle after battle schedule clear end");
    battleSchedule->MainRoundBegin(msg.infos);
}

void BattleFieldController::OnMainRoundEnd() {
    roundShown();
    if (DequeueWaitQueue()) return;
    CombatManager::Instance->OnPerformNext();
    CombatManager::Instance->SetRoundFinish();
}

void BattleFieldController::CancelPerform() {
    hurtShowQueues.clear();
    waitSkillQueue.clear();
    if (battleSchedule && battleSchedule->IsInBattlePerform()) battleSchedule->CancelAll();
}

void BattleFieldController::OnAutoBattleChange(bool isAutoBattle) {
    if (uiCtr_) uiCtr()->ChangeAutoBattle(isAutoBattle);
}

// ---- the end

void BattleFieldController::OnBattleFinish(const NFMsg::KorCombatResultAck& msg) {
    CombatManager& battle = *CombatManager::Instance;
    UIManager::Instance()->CloseWindow<BattleWindow>();  // and what was opened from it
    if (auto* question = UIManager::Instance()->FindWindow<ConfirmWindow>())
        question->Lapse(battle.Kind().surrenderNotice, 0);
    const bool won = msg.winResult == 1 && msg.winTeamID == TeamManager::Instance->id;
    if (battle.Kind().windowStaysOnDefeat && !won) UIManager::Instance()->OpenWindow<BattleWindow>();
    if (battleSchedule) battleSchedule->BattleEnd(IsMyTeam(msg.winTeamID));
    if (battle.NeedBattlePreEnd()) PreHandleBattleEnd();
    battle.BattlePreEnd();
}

void BattleFieldController::PreHandleBattleEnd() { engine::clock().timeScale = 1; }

void BattleFieldController::OnWinPerformEnd() {
    waitSkillQueue.clear();
    engine::clock().timeScale = 1;
    CombatManager::Instance->OnPerfromFinish();
}

}  // namespace game
