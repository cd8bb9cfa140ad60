// Each message of a battle becomes a state and a piece of work for the field, which waits for its turn.
#include "battle/play/control/battle_recode_player.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/control/history/battle_debug_recorder.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/details/battle_actor_window.h"
#include "core/game_time.h"
#include "doors/mercenary.h"
#include "model/hero/stat_kinds.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int cannotCombineNotice = 3319;

BattleFieldController& battleField() { return BattleFieldController::Inst(); }

template <class Ack> std::int64_t combatOf(const Ack& ack) { return ack.combatID; }
std::int64_t combatOf(const NFMsg::KorCombatSync& ack) { return ack.combat->combatID; }

}  // namespace

// ---- Where messages come from

// Those of another battle are dropped, and so are those that come when the battle is gone.
template <class Ack> void CombatManager::deliver(Handler<Ack> handler, const Ack& ack) {
    if (combatOf(ack) == CombatID && IsInBattle()) (this->*handler)(ack);
}

template <class Ack> void CombatManager::route(Handler<Ack> handler) {
    messages_.Register<Ack>([this, handler](const Ack& ack) {
        mMsgFilter.RouterCallback([this, handler, ack] { deliver(handler, ack); });
    });
}

void CombatManager::listenToServer() {
    messages_.Register(this, &CombatManager::OnKorCombatAckNormal);
    messages_.Register<NFMsg::KorCombatErrorAck>([this](const NFMsg::KorCombatErrorAck&) {
        if (const std::shared_ptr<BattleResultBase> handler = BattleRstHandle) handler->OnBattleFail(battleType);
        actionCombatError();
    });
    route(&CombatManager::OnKorCombatSync);
    route(&CombatManager::OnKorCombatStart);
    route(&CombatManager::OnKorTurnRound);
    route(&CombatManager::OnKorGetSkillnRound);
    route(&CombatManager::OnKorUseSkill);
    route(&CombatManager::OnKorUseSkillEnd);
    route(&CombatManager::OnKorCombatRound);
    route(&CombatManager::OnKorCombatResult);
    route(&CombatManager::OnKorAotoChange);
    route(&CombatManager::OnKorSoldierInfo);
    route(&CombatManager::OnKorSoldierPropertyInfo);
    route(&CombatManager::OnKorAllSkillInfo);
    route(&CombatManager::OnKorUseSkillTips);
    messages_.Register(this, &CombatManager::OnKorSettlement);  // may be of any battle, at any time
}

void CombatManager::listenToReplay(BattleRecodePlayer& replay) {
    const auto take = [this, &replay]<class Ack>(Handler<Ack> handler) {
        replay.RegisterMsgHandler<Ack>([this, handler](const Ack& ack) { deliver(handler, ack); });
    };
    replay.RegisterMsgHandler<NFMsg::KorCombatAck>([this](const NFMsg::KorCombatAck& ack) { InternalCombatAck(ack); });
    take(&CombatManager::OnKorCombatSync);
    take(&CombatManager::OnKorCombatStart);
    take(&CombatManager::OnKorTurnRound);
    take(&CombatManager::OnKorGetSkillnRound);
    take(&CombatManager::OnKorUseSkill);
    take(&CombatManager::OnKorUseSkillEnd);
    take(&CombatManager::OnKorCombatRound);
    take(&CombatManager::OnKorCombatResult);
}

// ---- The course of the battle

template <class Ack, class Work> void CombatManager::attach(const Ack& ack, Work work) {
    stateCtr_->AppendMsgHandle([this, ack, work] {
        if (!IsRePlay()) BattleDebugRecorder::Inst().DoLog(ack);
        work(ack);
    });
}

void CombatManager::OnKorCombatStart(const NFMsg::KorCombatStartAck& ack) {
    if (!IsRePlay()) BattleDebugRecorder::Inst().DoLog(ack);
}

void CombatManager::OnKorTurnRound(const NFMsg::KorTurnRoundAck& ack) {
    const BattleState state =
        BattleFieldController::IsMyTeam(ack.teamid) ? BattleState::UseSkill : BattleState::EnemyUseSkill;
    if (IsByServer()) {
        if (!IsRePlay() && !IsViewer() && stateCtr_->CheckPerformState(state, ack.round)) return SyncKorCombat();
        startCountDown(GameTime::CurrentTime(), battleField().combatFlag);
    }
    stateCtr_->EnqueueState(state);
    attach(ack, [this, state](const NFMsg::KorTurnRoundAck& turn) {
        stateCtr_->LogPerformState(state, turn.round);
        battleField().UpdateSkillCard(turn);
    });
}

void CombatManager::OnKorGetSkillnRound(const NFMsg::KorGetSkillRoundAck& ack) {
    attach(ack, [this](const NFMsg::KorGetSkillRoundAck& draw) {
        stateCtr_->LogPerformState(BattleState::FreeBattle);
        battleField().OnGetSkillRound(draw);
    });
}

void CombatManager::OnKorUseSkill(const NFMsg::KorUseSkillAck& ack) {
    if (stateCtr_->IsStateWaitEnd()) return engine::error("use skill after battle end ?");
    attach(ack, [](const NFMsg::KorUseSkillAck& card) { battleField().OnSkillUseResult(card); });
}

void CombatManager::OnKorUseSkillEnd(const NFMsg::KorSkillRoundAck& ack) {
    stateCtr_->EnqueueState(BattleState::RoundEnd);
    attach(ack, [](const NFMsg::KorSkillRoundAck& end) { battleField().OnSkillUseEndAppend(end); });
}

void CombatManager::OnKorCombatRound(const NFMsg::KorCombatRoundAck& ack) {
    stateCtr_->EnqueueState(BattleState::FreeBattle);
    attach(ack, [this](const NFMsg::KorCombatRoundAck& round) {
        stateCtr_->LogPerformState(BattleState::FreeBattle);
        battleField().OnMainBattleRound(round);
    });
}

void CombatManager::OnKorCombatResult(const NFMsg::KorCombatResultAck& ack) {
    if (std::exchange(hasResult_, true)) return;
    if (std::exchange(bGiveup, false)) {  // who surrenders needn't watch the rest
        stateCtr_->RefreshState();
        battleField().CancelPerform();
    }
    stateCtr_->EnqueueState(BattleState::BattleFinish);
    stateCtr_->LogPerformState(BattleState::BattleFinish);
    attach(ack, [this](const NFMsg::KorCombatResultAck& result) {
        stateCtr_->RefreshState();
        stateCtr_->Finish();
        battleField().OnBattleFinish(result);
    });
}

void CombatManager::SyncBattle(NFMsg::KorCombatInfo info) {
    if (hasResult_ || !IsInBattle()) return;  // it would cancel the end, and nothing else comes
    stateCtr_->RefreshState();
    battleField().CancelPerform();
    const BattleState state = BattleStateCtr::GetState(info.state, info.skillTeamID);
    if (IsByServer()) adoptSides(info);
    if (IsByServer() && info.cdTime != 0) startCountDown(info.cdTime, info.flag);
    stateCtr_->EnqueueState(state);
    stateCtr_->AppendMsgHandle([this, info, state] {
        stateCtr_->LogPerformState(state, info.round);
        battleField().OnResetBattleFeild(info, int(state));
        if (stateCtr_->CurrState() == BattleState::FreeBattle) SetRoundFinish();
        if (state == BattleState::Init && !IsRePlay()) SetCombatReady();  // the first word was lost with the connection
    });
}

// ---- Answers to the player

void CombatManager::OnKorAotoChange(const NFMsg::KorAotoAck& ack) {
    if (ack.teamid != TeamManager::Instance->id) return;
    stateCtr_->ChangeAutoBattle(ack.aoto);
    battleField().OnAutoBattleChange(stateCtr_->IsAutoBattle());
}

void CombatManager::OnKorSoldierInfo(const NFMsg::KorSoldierAck& ack) {
    if (BattleActor* actor = battleField().GetBattleActor(ack.soldierID))
        UIManager::Instance()->OpenRelatedWindowByParam<BattleActorWindow>(battleField().uiCtr(), {actor, ack});
}

// For developers.
void CombatManager::OnKorSoldierPropertyInfo(const NFMsg::KorSoldierPropertyAck& ack) {
    if (!battleField().GetBattleActor(ack.soldierID)) return;
    std::string stats;
    for (const NFMsg::KorProperty& stat : ack.properts)
        stats += engine::join(ToString(PropertyType(stat.propertytype)), ":", stat.propertyValue, " ");
    engine::error("<color=red>", stats, "</color>");
}

void CombatManager::OnKorAllSkillInfo(const NFMsg::KorTeamAllSkillAck& ack) {
    std::vector<MercenarySkill> cards;
    for (const NFMsg::MsgShowSkill& shown : ack.skills) {
        const BattleActor* holder = battleField().GetBattleActor(shown.soldierID);
        if (SkillPtr skill = GetSkill(shown.soldierID, shown.configID))
            cards.push_back(
                {std::move(skill), holder ? holder->mPartner : nullptr, holder ? holder->mModel : nullptr, shown.cd});
    }
    Door::OpenCardsInBattle(battleField().uiCtr(), std::move(cards));
}

void CombatManager::OnKorUseSkillTips(const NFMsg::KorUseSkillTipAck& ack) {
    if (Korvane::UseSkillFailedType(ack.useSkillFailedType) == Korvane::UseSkillFailedType::LianXie &&
        BattleFieldController::IsMyTeam(ack.winTeamID))
        GameNotice::ShowNotcie(cannotCombineNotice);
}

void CombatManager::OnKorSettlement(const NFMsg::KorSettlementAck& ack) {
    if (const SettlementCallback tell = actionSettlementCallback) tell(ack);  // a copy: it ends itself
}

}  // namespace game
