#include "modes/mercenary/pair/hall/mercenary_match_window.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "engine/text/literal.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pair_roles.h"
#include "modes/mercenary/pair/pm_window.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "social/friends/friend_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmHallPlayerUI)
DEFINE_VIEW(MercenaryMatchWindow)

static constexpr float hallListAway = 900;

// ---- a player in the hall

void PmHallPlayerUI::OnShow(const NFMsg::PmHallPlayer& player) {
    constexpr int textWaits = 410133, textInRun = 410134;
    const auto state = PmHallState(player.pmstate);
    mLabName->setText(engine::literal(player.name));
    ShowHead(mSprIcon, mSprIconFrame, player.head);
    mLabState->setText(state == PmHallState::enter  ? LanguageManager::GetLanguage(textWaits)
                       : state == PmHallState::game ? LanguageManager::GetLanguage(textInRun)
                                                    : "none");
    mTrInvite->setActive(state == PmHallState::enter);
    mTrAddFriend->setActive(!FriendManager::Instance->GetFriend(player.id));
}

void PmHallPlayerUI::OnClickInvite() {
    GameUtils::PlaySound("click");
    PairMercenaryManager::Instance->InvitePlayer(Data().id);
}

void PmHallPlayerUI::OnClickAddFirend() {
    GameUtils::PlaySound("click");
    FriendManager::Instance->SendFriendInviteReq(Data().id);
}

// ---- the window

void MercenaryMatchWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    PlaceX(mTrRight, hallListAway);
}

void MercenaryMatchWindow::OnRegisterEvent() {
    PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    // The run's window waits until the rest of the message is applied too.
    whileOpen += pair.actionAttributeChange.add(
        [this](AttributeName name, int, int now) { levelChanged_ |= name == AttributeName::level && now > 0; });
    whileOpen += pair.actionHallPlayer.add([this](const NFMsg::PmHallPlayer*) { hallChanged_ = true; });
    whileOpen += pair.actionEnterHall.add([this](bool) { hallChanged_ = true; });
    whileOpen += pair.actionStartReady.add([this] { OnStartChange(); });
}

void MercenaryMatchWindow::OnOpenWindow() {
    RefreshPlayer();
    RefreshHall();
}

void MercenaryMatchWindow::OnUpdate() {
    constexpr float countdown = 3;
    if (std::exchange(hallChanged_, false)) RefreshHall();
    if (levelChanged_) OnStartChange();
    if (!startWait) return;
    sendTime += GameTime::FixDeltaTime();
    startWait = sendTime < countdown;
    if (startWait) mLabTime->setText(int(countdown + 1 - sendTime));
}

void MercenaryMatchWindow::OnStartChange() {
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    levelChanged_ = false;
    if (pair.Level() > 0)
        UIManager::Instance()->OpenWindow<PmWindow>();
    else if (pair.Vanguard() && pair.Logistics())
        ShowRightPage(false);
    RefreshPlayer();
}

void MercenaryMatchWindow::RefreshPlayer() {
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    const auto show = [](PmPlayerGroup& group, const NFMsg::PmBattlePlayer* player, int role) {
        if (!player) return group.ShowNobody();
        group.Show(player->name, player->head, GameStateOf(player) == PmGameState::ready);
        group.State->setText(LanguageManager::GetLanguage(role));
    };
    show(*mPlayer1, pair.Vanguard(), textVanguard);
    show(*mPlayer2, pair.Logistics(), textLogistics);
    if (!pair.Vanguard()) mPlayer1->Show(TeamManager::Instance->name, TeamManager::Instance->Head());
    RefreshBtn();
}

void MercenaryMatchWindow::RefreshBtn() {
    constexpr int textChat = 410131, textGroup = 410132, textReady = 410147;
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    const bool bothReady = pair.XianfengState() == PmGameState::ready && pair.HouqinState() == PmGameState::ready;
    if (!std::exchange(startWait, bothReady)) sendTime = 0;
    mLabQQ->setText(LanguageManager::GetLanguage(textGroup, GameParamData::Instance.qq));
    mLabVX->setText(LanguageManager::GetLanguage(textChat, GameParamData::Instance.vx));
    mLabChallenge->setText(LanguageManager::GetLanguage(textReady));
    mLabTime->setText("");
    mTrChallenge->setActive(!startWait);
    mTrBack->setActive(!startWait);
    mTrReplace->setActive(!startWait && pair.ID() > 0);
    GameUtils::setGrey(mTrChallenge, GameStateOf(pair.OwnPlayer()) == PmGameState::ready);
    mLabChallenge->setGrey(false);
}

void MercenaryMatchWindow::RefreshHall() {
    const auto isAnother = [](const NFMsg::PmHallPlayer& player) { return player.id != TeamManager::Instance->id; };
    mScroll->ShowList(PairMercenaryManager::Instance->GetHallPlayerList(isAnother), false);
}

void MercenaryMatchWindow::ShowRightPage(bool show) { SlideX(mTrRight, show ? 0 : hallListAway); }

// ---- buttons

void MercenaryMatchWindow::OnClickInvite() {
    GameUtils::PlaySound("click");
    mScroll->ResetPosition();
    ShowRightPage(true);
}

void MercenaryMatchWindow::OnClickClosePage() {
    GameUtils::PlaySound("click");
    ShowRightPage(false);
}

void MercenaryMatchWindow::OnClickStart() {
    if (startWait) return;
    if (PairMercenaryManager::Instance->ID() == 0) return OnClickInvite();  // it takes two
    GameUtils::PlaySound("click");
    PairMercenaryManager::Instance->StartReady();
}

void MercenaryMatchWindow::OnClickReplace() {
    GameUtils::PlaySound("page");
    PairMercenaryManager::Instance->PmReplace();
}

void MercenaryMatchWindow::OnClickClose() {
    if (startWait) return;
    GameUtils::PlaySound("click");
    if (PairMercenaryManager::Instance->ID() > 0) return AskToLeavePair();
    PairMercenaryManager::Instance->PmEnter(0);
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

}  // namespace game
