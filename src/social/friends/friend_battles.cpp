#include "social/friends/friend_battles.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/session.h"
#include "doors/arena.h"
#include "doors/mercenary_lobby.h"
#include "engine/text/literal.h"
#include "formation/window/array_window.h"
#include "net/network_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "social/friends/friend_combat_end_window.h"
#include "social/friends/friend_manager.h"
#include "ui/notice/confirm_friend_window.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/holds.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

constexpr int waitingForDuel = 44, duelCaption = 132, challengeCaption = 52, fightFollows = 3106;

const BattleKindEntry friendlyBattle{BattleType::friend_pvp, [](BattleKind&) {}};

// Dialogs may outlive a sign-in, so they look the manager up when they are answered.
template <class Work> std::function<void()> withBattles(Work work) {
    return [work] { work(*FriendManager::Instance->battles); };
}

void fightWith(const FormationInfo& formation) {
    TeamManager::Instance->requests->SendFormation(formation);
    TeamManager::Instance->requests->SendFormationIndex(FormationType::friend_, formation.index);
}

void chooseFormation(int caption, std::function<void()> then) {
    ArrayWindow::Open({.formationType = FormationType::friend_,
                       .battleType = BattleType::pvp,
                       .challengeLanId = caption,
                       .callbackOK = [then](const FormationInfo& formation, int) {
                           fightWith(formation);
                           UIManager::Instance()->CloseWindow<ArrayWindow>();
                           then();
                       }});
}

// Two fights at once sign the player out: he is in one, or one may begin at any moment.
bool hasAnotherFight() {
    const CombatManager& combat = *CombatManager::Instance;
    return (combat.IsInCombat && !combat.IsRePlay() && !combat.StateCtr()->IsFinished()) ||
           GetCurStageType() == StageType::ChristmasStage || Door::IsCompetitionMatching() ||
           Door::HasPairMercenaryRun();
}

}  // namespace

void EndWaiting(int question, int notice) {
    if (UIManager::Instance()->IsOpen<ConfirmWindow>())
        UIManager::Instance()->FindWindow<ConfirmWindow>()->Lapse(question, notice);
}

void FriendBattles::Init() {
    using Self = FriendBattles;
    messages_.Register(this, &Self::OnFriendInviteFightingAck, &Self::OnFriendWaitAck,
                       &Self::OnFriendReceiveFightingAck, &Self::OnFriendBattleCancleAck, &Self::OnFriendFightingEndAck,
                       &Self::OnFriendBattleEndAck);
}

// ---- the player invites

void FriendBattles::SendFightingMsg(std::int64_t id) {
    if (hasAnotherFight()) return GameNotice::ShowNotcie(fightFollows);
    chooseFormation(duelCaption, withBattles([id](FriendBattles& self) { self.SendInvitFightingReq(id); }));
}

void FriendBattles::InviteAgain(std::int64_t id) {
    chooseFormation(challengeCaption, withBattles([id](FriendBattles& self) { self.SendInvitFightingReq(id); }));
}

void FriendBattles::SendInvitFightingReq(std::int64_t id) {
    if (accepted_) return GameNotice::ShowNotcie(fightFollows);
    mNowBattleId = id;
    Send(NFMsg::InvitFightingReq{.id = id});
}
void FriendBattles::SendFriendBattleCancleReq(std::int64_t id) { Send(NFMsg::FriendBattleCancleReq{.id = id}); }

void FriendBattles::OnFriendWaitAck(const NFMsg::FriendWaitAck&) {
    GameNotice::ShowConfrimWindow(
        waitingForDuel, withBattles([id = mNowBattleId](FriendBattles& self) { self.SendFriendBattleCancleReq(id); }));
}

void FriendBattles::OnFriendReceiveFightingAck(const NFMsg::FriendReceiveFightingAck&) { EndWaiting(waitingForDuel); }

// ---- a friend invites

// One at a time: nobody says which is withdrawn.
void FriendBattles::OnFriendInviteFightingAck(const NFMsg::FriendInviteFightingAck& ack) {
    if (invitation_ && ack.id != invitation_->id)
        return Send(NFMsg::HandleInviteReq{.id = ack.id, .type = int(Answer::refuse)});
    invitation_ = ack;
    asking_.StopAll();
    asking_.StartTimer(0.5f, TimeMode::Loop, [this] { ask(); });
    ask();
}

// Until there is an answer, since the friend waits for it: a new scene closes the question, and other things come
// first, above all a duel that the player has asked for himself.
void FriendBattles::ask() {
    using LanguageManager::GetLanguage;
    const UIManager& windows = *UIManager::Instance();
    if (accepted_) {
        if (!NetworkManager::Instance().KnowsPlayer() || IsUnderWay<NFMsg::HandleInviteReq>()) return;
        if (acceptedIn_ == Session::signIns || hasAnotherFight()) return forget();
        fightWith(FormationInfo(*accepted_));  // it was lost with the connection
        return SendHandleInvite(invitation_->id, Answer::accept);
    }
    if (hasAnotherFight()) return SendHandleInvite(invitation_->id, Answer::refuse);
    if (GameNotice::StopNotice() || CombatManager::Instance->IsInBattlePerform() ||
        windows.IsOpen<ConfirmFriendWindow>() || windows.IsOpen<ArrayWindow>() || windows.IsOpen<ConfirmWindow>() ||
        IsUnderWay<NFMsg::InvitFightingReq>() || NetworkManager::Instance().IsSlow())
        return;
    const std::int64_t id = invitation_->id;
    const auto accept = withBattles([id](FriendBattles& self) { self.SendHandleInvite(id, Answer::accept); });
    const auto choose = [accept] { chooseFormation(duelCaption, accept); };
    GameNotice::ShowConfrimFriendWindow(
        {GetLanguage(266), GetLanguage(259, engine::literal(invitation_->name)), GetLanguage(410029)},
        [accept, choose] {
            const auto saved = TeamManager::Instance->GetFormation(FormationType::friend_);
            if (!saved) return choose();
            fightWith(*saved);
            accept();
        },
        withBattles([id](FriendBattles& self) { self.SendHandleInvite(id, Answer::refuse); }), choose);
}

void FriendBattles::SendHandleInvite(std::int64_t id, Answer answer) {
    constexpr int noLongerOpen = 18;
    const bool open = invitation_ && invitation_->id == id;
    if (!open || (answer == Answer::accept && hasAnotherFight())) return GameNotice::ShowNotcie(noLongerOpen);
    if (answer == Answer::accept && NetworkManager::Instance().IsSlow()) return;  // it may be about a fight
    // The friend waits for it, and the question is gone: so it also outlasts a lost connection.
    const NFMsg::HandleInviteReq request{.id = id, .type = int(answer)};
    if (answer == Answer::accept) {  // but never goes out twice if the duel has begun: two at once sign the player out
        accepted_ = TeamManager::Instance->GetFormation(FormationType::friend_);
        acceptedIn_ = Session::signIns;
        return Send(request);
    }
    NetworkManager::Instance().ImportantSend(request);
    forget();
}

void FriendBattles::forget() {
    invitation_.reset();
    accepted_.reset();
    asking_.StopAll();
    UIManager::Instance()->CloseWindow<ConfirmFriendWindow>();
}

// ---- the end

void FriendBattles::OnFriendBattleEndAck(const NFMsg::FriendBattleEndAck& ack) {
    CombatManager::Instance->SetResultCallback([ack] {
        CombatManager::Instance->battleType = BattleType::friend_pvp;
        CombatManager::Instance->BattleClear();
        UIManager::Instance()->OpenWindowByParam<FriendCombatEndWindow>(ack);
    });
}

}  // namespace game
