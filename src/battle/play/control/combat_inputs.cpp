// What the player does and what the field has shown go to whoever computes the battle.
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_recode_player.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/control/local/local_battle.h"
#include "battle/play/field/battle_field_controller.h"
#include "net/network_manager.h"
#include "player/team_manager.h"

namespace game {

// The client's engine answers from within the call.
template <class Request, class Local> void CombatManager::input(const Request& request, Local local) {
    if (IsRePlay()) return;
    if (const std::shared_ptr<LocalBattle> battle = mKorCombat)
        local(battle->combat, TeamManager::Instance->id);
    else
        Send(request);
}

// ---- The player

void CombatManager::UseSkill(std::int64_t skillID, std::int64_t targeter, int pos, std::int64_t skillRealUser) {
    input(NFMsg::KorUseSkillReq{skillID, targeter, pos},
          [=](auto& combat, auto player) { combat.UseSkill(player, skillID, targeter, pos, skillRealUser); });
}

void CombatManager::SetUseSkillFinish(bool autoFinish) {
    if (IsViewer()) return;  // the turn is the vanguard's
    input(NFMsg::KorSkillFinishReq{CombatID, autoFinish},
          [](auto& combat, auto player) { combat.SetUseSkillFinish(player); });
}

void CombatManager::SetAotoCombat(bool aoto) {
    if (IsRePlay() || IsViewer() || !stateCtr_->ChangeAutoBattle(aoto)) return;
    input(NFMsg::KorAotoCombatReq{aoto}, [aoto](auto& combat, auto player) { combat.SetAoto(player, aoto); });
}

void CombatManager::GiveUp() {
    bGiveup = !IsRePlay();
    input(NFMsg::KorCombatGiveUpReq{}, [](auto& combat, auto player) { combat.GiveUp(player); });
}

void CombatManager::QuerySoldierInfo(std::int64_t id) {
    input(NFMsg::KorQuerySoldierReq{id}, [id](auto& combat, auto player) { combat.QuerySoldierInfo(player, id); });
}

void CombatManager::QuerySoldierPropertyInfo(std::int64_t id) {
    input(NFMsg::KorQuerySoldierPropertyReq{id},
          [id](auto& combat, auto player) { combat.QuerySoldierPropertyInfo(player, id); });
}

void CombatManager::QueryAllSkillInfo(std::int64_t teamId) {
    input(NFMsg::KorQueryTeamAllSkillReq{CombatID, teamId},
          [teamId](auto& combat, auto) { combat.QueryAllSkillInfo(teamId); });
}

int CombatManager::GetSkillCD(std::int64_t skillID, std::int64_t targeter, std::int64_t player) const {
    return mKorCombat ? mKorCombat->combat.GetSkillCD(skillID, targeter, player) : 0;
}

void CombatManager::GetKorSettlementAck(SettlementCallback callback, std::int64_t combatID, int type) {
    // A skipped battle stays until the next one opens; it must not answer for a fight in a history.
    if (mKorCombat && (combatID < 1 || combatID == CombatID)) {
        if (callback) callback(mKorCombat->Settlement());
        return;
    }
    const std::int64_t asked = combatID > 0 ? combatID : CombatID;
    actionSettlementCallback = [this, asked, callback = std::move(callback)](const NFMsg::KorSettlementAck& ack) {
        if (ack.combatID != asked) return;
        const SettlementCallback tell = callback;
        actionSettlementCallback = nullptr;
        if (tell) tell(ack);
    };
    Send(NFMsg::KorSettlementReq{asked, combatID > 0 && type > 0 ? type : int(battleType)});
}

void CombatManager::RePlayExit() {
    if (!std::exchange(mRePlayer, {})) return;
    // The scene stays for some frames, and what still plays in it must not pass for a live battle.
    stateCtr_->RefreshState();
    stateCtr_->Finish();
    BattleFieldController::Inst().CancelPerform();
    if (Kind().leaveReplay)
        Kind().leaveReplay();
    else
        TeamManager::Instance->ChangeStage(StageType::TownStage);
}

void CombatManager::SyncKorCombat() {
    if (IsByServer() && !IsRePlay()) Send(NFMsg::KorCombatSyncReq{});
}

// ---- The field

void CombatManager::OnCombatReady() {
    mMsgFilter.TryUnBlock();
    stateCtr_->FinishState();
    SetCombatReady();
}

void CombatManager::SetCombatReady() {
    if (const std::shared_ptr<BattleRecodePlayer> replay = mRePlayer) {
        replay->BattleToEnd();
        if (!IsInBattlePerform()) RePlayExit();  // it holds nothing to show
    } else {
        input(NFMsg::KorCombatReadyReq{CombatID}, [](auto& combat, auto player) { combat.SetCombatReady(player); });
    }
}

void CombatManager::SetInitBattleState(BattleState state, int round) {
    if (IsRePlay()) return SetCombatReady();
    mMsgFilter.TryUnBlock();
    const bool untouched = stateCtr_->CurrState() == BattleState::Init;
    if (untouched) stateCtr_->EnqueueState(state);
    stateCtr_->LogPerformState(state, round);
    if (untouched && state == BattleState::FreeBattle) SetRoundFinish();
}

void CombatManager::OnPerformNext() {
    stateCtr_->FinishState();
    if (IsRePlay() && mRePlayer->IsAtEnd() && !IsInBattlePerform()) RePlayExit();
}

void CombatManager::SetRoundFinish() {
    if (IsViewer() || stateCtr_->IsFinished()) return;
    input(NFMsg::KorRoundFinishReq{CombatID, stateCtr_->PerfromRound()},
          [](auto& combat, auto player) { combat.SetRoundFinish(player); });
}

}  // namespace game
