#include "social/friends/friend_battles.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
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

constexpr int waitingForDuel = 44, duelCaption = 132, challengeCaption = 52;

const BattleKindEntry friendlyBattle{BattleType::friend_pvp, [](BattleKind&) {}};

// Dialogs may outlive a sign-in, so they look the manager up when they are answered.
template <class Work> std::function<void()> withBattles(Work work) {
    return [work] { work(*FriendManager::Instance->battles); };
}

void fightWith(const FormationInfo& formation) {
    TeamManager::Instance->requests->SendFormation(formation);
    TeamManager::Instance->requests->SendFormationIndex(FormationType::friend_, formation.index);
}

void chooseFormation(int caption, std::function<void()> then, std::shared_ptr<ArrayRules> rules = {}) {
    ArrayWindow::Open({.formationType = FormationType::friend_,
                       .battleType = BattleType::pvp,
                       .challengeLanId = caption,
                       .callbackOK =
                           [then](const FormationInfo& formation, int) {
                               fightWith(formation);
                               UIManager::Instance()->CloseWindow<ArrayWindow>();
                               then();
                           },
                       .rules = std::move(rules)});
}

bool isTooBusyToFight() {
    const CombatManager& combat = *CombatManager::Instance;
    return combat.IsInBattlePerform() || (combat.IsInCombat && combat.battleType == BattleType::christmas) ||
           GetCurStageType() == StageType::ChristmasStage;
}

// A duel would begin beside this fight, or this fight beside the duel, and either signs the player out.
bool hasAnotherFight() {
    const CombatManager& combat = *CombatManager::Instance;
    const bool fights = combat.IsInCombat && !combat.IsRePlay() && !combat.StateCtr()->IsFinished();
    return fights || Door::IsCompetitionMatching() || Door::HasPairMercenaryRun();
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
    mNowBattleId = id;
    chooseFormation(duelCaption, withBattles([id](FriendBattles& self) { self.SendInvitFightingReq(id); }));
}

void FriendBattles::InviteAgain(std::int64_t id) {
    chooseFormation(challengeCaption, withBattles([id](FriendBattles& self) { self.SendInvitFightingReq(id); }));
}

void FriendBattles::SendInvitFightingReq(std::int64_t id) { Send(NFMsg::InvitFightingReq{.id = id}); }
void FriendBattles::SendFriendBattleCancleReq(std::int64_t id) { Send(NFMsg::FriendBattleCancleReq{.id = id}); }

void FriendBattles::AskToWait(std::int64_t id) {
    GameNotice::ShowConfrimWindow(waitingForDuel,
                                  withBattles([id](FriendBattles& self) { self.SendFriendBattleCancleReq(id); }));
}

void FriendBattles::OnFriendReceiveFightingAck(const NFMsg::FriendReceiveFightingAck&) { EndWaiting(waitingForDuel); }

// ---- a friend invites

void FriendBattles::OnFriendInviteFightingAck(const NFMsg::FriendInviteFightingAck& ack) {
    using LanguageManager::GetLanguage;
    if (isTooBusyToFight() || hasAnotherFight()) return Send(NFMsg::HandleInviteReq{.id = ack.id, .type = int(Answer::refuse)});
    if (UIManager::Instance()->IsOpen<ConfirmFriendWindow>()) {  // one at a time: nobody says which is withdrawn
        if (ack.id != mNowBattleId) Send(NFMsg::HandleInviteReq{.id = ack.id, .type = int(Answer::refuse)});
        return;
    }
    const std::int64_t id = mNowBattleId = ack.id;
    if (GameNotice::StopNotice()) return askLater(ack);  // the next scene would close the question
    const auto choose = [ack](FriendBattles& self) { self.acceptWithNewFormation(ack); };
    const auto accept = [id, choose](FriendBattles& self) {
        const auto saved = TeamManager::Instance->GetFormation(FormationType::friend_);
        if (!saved) return choose(self);
        fightWith(*saved);
        self.SendHandleInvite(id, Answer::accept);
    };
    const auto refuse = [id](FriendBattles& self) {
        self.SendHandleInvite(id, Answer::refuse);
        self.mNowBattleId = 0;
    };
    GameNotice::ShowConfrimFriendWindow(
        {GetLanguage(266), GetLanguage(259, engine::literal(ack.name)), GetLanguage(410029)}, withBattles(accept),
        withBattles(refuse), withBattles(choose));
}

// Who closes the formation is asked again: the friend still waits.
void FriendBattles::acceptWithNewFormation(const NFMsg::FriendInviteFightingAck& invitation) {
    mNowBattleId = invitation.id;
    const auto rules = std::make_shared<ArrayRules>();
    formationClosed_ = rules->actionClose.add([this, invitation] {
        if (mNowBattleId == invitation.id) askLater(invitation);
    });
    chooseFormation(
        duelCaption,
        withBattles([id = invitation.id](FriendBattles& self) { self.SendHandleInvite(id, Answer::accept); }), rules);
}

void FriendBattles::askLater(const NFMsg::FriendInviteFightingAck& invitation) {
    later_.StartTimer(0.5f, TimeMode::Once, [this, invitation] { OnFriendInviteFightingAck(invitation); });
}

void FriendBattles::SendHandleInvite(std::int64_t id, Answer answer) {
    constexpr int noLongerOpen = 18;
    const bool cannotAccept = answer == Answer::accept && hasAnotherFight();
    if (mNowBattleId == 0 || cannotAccept) GameNotice::ShowNotcie(noLongerOpen);
    if (mNowBattleId == 0) return;
    if (cannotAccept) answer = Answer::refuse;
    Send(NFMsg::HandleInviteReq{.id = id, .type = int(answer)});
}

void FriendBattles::OnFriendBattleCancleAck(const NFMsg::FriendBattleCancleAck&) {
    if (mNowBattleId < 1) return;
    mNowBattleId = 0;
    later_.StopAll();
    UIManager::Instance()->CloseWindow<ConfirmFriendWindow>();
}

// ---- the end

void FriendBattles::OnFriendBattleEndAck(const NFMsg::FriendBattleEndAck& ack) {
    mNowBattleId = 0;
    CombatManager::Instance->SetResultCallback([ack] {
        CombatManager::Instance->battleType = BattleType::friend_pvp;
        CombatManager::Instance->BattleClear();
        UIManager::Instance()->OpenWindowByParam<FriendCombatEndWindow>(ack);
    });
}

}  // namespace game
