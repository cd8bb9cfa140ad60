/*
 * Runs the main window of the city: the player's head, events, gifts, chat, buttons and the names
 * over the scene. OnRegisterEvent ties changes in the player's data and the city to small refresh
 * methods, and OnOpenWindow calls RefreshAll to bring everything up to date first. Events belong
 * to TeamManager, and cells are matched to its list by position, which GetNextEventPos relies on
 * when an announced icon looks for its place. Whether the dock is folded is kept in a static flag.
 */
#include "city/hud/main_window.h"

#include "account/outside/ads_manager.h"
#include "city/events/event_kinds.h"
#include "city/events/event_ui.h"
#include "city/hud/town_gift_ui.h"
#include "city/scene/camera_rotate.h"
#include "city/scene/city_actor_ctrl.h"
#include "core/game_setting.h"
#include "core/generator_type.h"
#include "core/session.h"
#include "core/sign_in_reset.h"
#include "core/text_format.h"
#include "doors/tasks.h"
#include "doors/tutorial.h"
#include "engine/text/literal.h"
#include "kit/currency/currency_window.h"
#include "player/city_event.h"
#include "player/explore_state.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "player/week_quiz.h"
#include "player/window_memory.h"
#include "shops/shop_manager.h"
#include "ui/items/icon_grid.h"
#include "ui/motion/slide.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

// The flag is static and so outlives the window; this sets it back to unfolded.
static const SignInReset unfoldsTheDock([] { MainWindow::AUTO_SHOW_BOTTOMRIGHT = true; });

DEFINE_VIEW(MainWindow)

namespace {
// Heights of the dock. OnClickShowBtns compares its place with the first to tell which way to go.
constexpr float buttonsShown = -120, buttonsFolded = -800;
constexpr int tutorialOfTheCity = 112;  // until its end the labels show, whatever the setting
}  // namespace

// ---- life

void MainWindow::OnRegisterEvent() {
    FollowPlayer();
    FollowCity();
    whileOpen += Door::OnWorldChat([this](const ChatPreview& message) { OnGetServerChat(message); });
    whileOpen += Door::OnPlayerReported([this] { OnOpenWorldChat(); });
    whileOpen += Door::OnNewbieTaskUpdate([this] { RefresshDot(); });
    whileOpen += GameSetting::actionShowAdsChange.add(
        [this](bool show) { mTrAds->setActive(show && TeamManager::Instance->AdsCard() < 1); });
}

void MainWindow::FollowPlayer() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen +=
        team.actionTeamPropertyChange.add([this](AttributeName name, int, int) { OnTeamPropertyChange(name); });
    whileOpen += team.actionStrName.add([this](const std::string&) { RefreshHead(); });
    // New events keep the order of the list; sorting is left to RefreshAll.
    whileOpen += team.actionQueryEvent.add([this] { RefreshEvent(false); });
    whileOpen += team.actionRedDot.add([this] { RefresshDot(); });
    whileOpen += team.actionFreeVPUpdate.add([this] { RefreshTopRight(); });
    whileOpen += team.services->actionCheckVersion.add([this] { RefreshTopRight(); });
    whileOpen += ShopManager::Instance->actionBargainPriceGiftChange.add([this](int, bool, int) { RefreshTopRight(); });
    // The quiz question and the lower left part are never shown together.
    whileOpen += team.quiz->actionQuestionShown.add([this](bool shown) { mWdLeftBottom->setActive(!shown); });
    whileOpen += team.actionResetClearData.add([this](bool begins) {
        if (!begins) RefreshAll();  // no change was told meanwhile
    });
}

void MainWindow::FollowCity() {
    RegisterEvent(GeneratorType::CityClickEvent, [this](CityUIType building) { OnCityClickEvent(building); });
    whileOpen += GameSetting::actionCityUIShowChange.add([this](bool show) { OnCityUIShowChange(show); });
    whileOpen += FunManager::Instance->actionFunOpen.add([this](FunType) { labels_.RefreshNames(); });
    // Without a CityActorCtrl there is nothing to follow, and OnBossUpdate checks for it again.
    if (CityActorCtrl::Instance)
        whileOpen += CityActorCtrl::Instance->actionBossUpdate.add([this] { labels_.OnBossUpdate(); });
    whileOpen +=
        TeamManager::Instance->memory->actionClickActor.add([this](CityActorInfo& figure, const std::string& text) {
            // No speech bubble starts while a window flagged MaskWnd is open.
            if (!UIManager::Instance()->UIFlagWndOpen(UIFlagType::MaskWnd))
                bubbles_.ShowDialog(*this, mTrNPC, *figure.mActor, text);
        });
}

void MainWindow::OnOpenWindow() {
    UIManager::Instance()->OpenWindowByParam<CurrencyWindow>(CurrencyType::VPGoldMoney);
    TeamManager::Instance->explore->CheckExplore();
    RefreshAll();
    mWdLeftBottom->setActive(true);
    // Brings the dock back as it was last left.
    ShowBottomRight(AUTO_SHOW_BOTTOMRIGHT);
    OnOpenWorldChat();
    GameNotice::ShowPopShowWnd();  // some may show only here
}

void MainWindow::RefreshAll() {
    RefreshHead();
    RefreshEvent(true);
    // Passing true doesn't force the names to show: the camera and the setting are still asked.
    OnCityUIShowChange(true);
    labels_.OnBossUpdate();
    RefresshDot();
    RefreshBottomRight();
    RefreshTopRight();
    RefreshBottomRightIcon();
}

void MainWindow::OnUpdate() {
    labels_.Update();
    // The countdown is written only while one runs, and only on update frames.
    if (!mRefreshCD || !Session::isUpdateFrame) return;
    const int left = int(std::max<std::int64_t>(AdsManager::Instance->AdCD(), 0));
    mLabAdCD->setText(Utils::GetNormalCDString(left));
    // At zero RefreshBottomRight reads the wait anew, and RefreshAd clears mRefreshCD, which ends
    // the countdown.
    if (left < 1) RefreshBottomRight();
}

void MainWindow::OnUnRegisterEvent() {
    for (const auto& gift : mTownGiftUIList)
        if (gift) gift->ShowEffect(false);
    for (const auto& event : mEventUIList)
        if (event) event->ShowEffect(false);
    labels_.HideCityUI();
}

void MainWindow::OnCloseWindow() { bubbles_.ResetDepth(); }

void MainWindow::OnTeamPropertyChange(AttributeName attribute) {
    switch (attribute) {
        case AttributeName::exp:
        case AttributeName::head: return RefreshHead();
        // A level can open features, so besides the head this renews the building names, the
        // button icons, the gifts and the dots.
        case AttributeName::level:
            RefreshHead();
            labels_.RefreshNames();
            RefreshBottomRightIcon();
            RefreshTopRight();
            return RefresshDot();
        case AttributeName::adventure_gold_flag: return RefresshDot();
        case AttributeName::day_ad_count:
        case AttributeName::ads_card: return RefreshBottomRight();
        case AttributeName::npc_flag: return bubbles_.HideAll();
        case AttributeName::flag:
        case AttributeName::seven_gift_flag:
        case AttributeName::seven_gift_count:
        case AttributeName::free_vp_flag:
        case AttributeName::newbie_gift_flag:
        case AttributeName::level_reward_flag:
        case AttributeName::first_rechage_flag:
        case AttributeName::recharge_reward_flag:
        case AttributeName::free_gift_flag: return RefreshTopRight();
        default: return;
    }
}

// ---- the player and the city

void MainWindow::RefreshHead() {
    const TeamManager& team = *TeamManager::Instance;
    labName->setText(engine::literal(team.name));
    labLevel->setText(team.Level());
    sprIcon->setSprite(team.HeadIcon());
    sprIconFrame->setSprite(team.HeadIconFrame());
    // A MaxExp of 0 is divided as 1.
    sliExp->setValue(float(team.Exp()) / float(std::max(1, team.MaxExp())));
}

void MainWindow::OnCityUIShowChange(bool show) {
    const bool turns = CameraRotate::Instance && !CameraRotate::Instance->CityUIShow();
    // Names are hidden on request, while CameraRotate says so, or when the player has turned them
    // off. The last counts only after the tutorial has ended, which needs the names.
    if (!show || turns || (!GameSetting::CityUIShow && Door::IsTutorialEnd(tutorialOfTheCity)))
        return labels_.HideCityUI();
    labels_.ShowCityUI();
    // Showing may bind labels to other buildings, so their dots are set again.
    RefresshDot();
}

// ---- events and gifts

void MainWindow::RefreshEvent(bool sort) {
    // A reference: sorting changes the manager's own list, and SetEvent may write a trial's end
    // time into it.
    std::vector<CityEvent>& events = TeamManager::Instance->GetAllEvent();
    if (sort) std::ranges::sort(events, EventComesBefore);
    GameUtils::RefreshCells<EventUI>(
        *this, mGrid, events.size(), mEventUIList, 1, [&](EventUI& cell, std::size_t i) { cell.SetEvent(events[i]); },
        [this](EventUI& cell) { cell.actionOnDestory = [this](EventUI& ended) { OnEventFinish(ended); }; });
}

void MainWindow::OnEventFinish(EventUI& cell) {
    // The cell is hidden before the layout runs, so that the column closes the gap.
    cell.object().setActive(false);
    TeamManager::Instance->RemoveCityEvent(cell.Event().type, cell.Event().config);
    mGrid->layout();
}

bool MainWindow::GetNextEventPos(Vec3& position) const {
    const std::size_t count = TeamManager::Instance->GetAllEvent().size();
    // False for an empty list and when there are more events than cells, since the last event then
    // has no cell to measure. The grid's own position serves instead.
    const bool hasLast = count > 0 && count <= mEventUIList.size();
    position = (hasLast ? mEventUIList[count - 1]->object() : mGrid->object()).position();
    return hasLast;
}

void MainWindow::RefreshTopRight() {
    const TeamManager& team = *TeamManager::Instance;
    // The dot stays until both flags are set.
    mTrTaolunDot->setActive(!team.HasTeamFlag(TeamFlag::newbieReward) || !team.HasTeamFlag(TeamFlag::weekQuestion));
    const std::vector<TownGift> gifts = OfferedTownGifts();
    GameUtils::RefreshCells<TownGiftUI>(*this, mGridTopRight, gifts.size(), mTownGiftUIList, 1,
                                        [&](TownGiftUI& cell, std::size_t i) { cell.SetGift(gifts[i]); });
}

// ---- buttons

void MainWindow::RefreshBottomRight() {
    constexpr float lowest = -80, step = 65;
    // Goes first, because it decides whether the ads button is active and so takes a place in the
    // stack. A channel without ads then overrules it.
    RefreshAd();
    if (!GameSetting::ChannelShowAds) mTrAds->setActive(false);
    float y = lowest;
    for (const auto& entry : mTrBtns)
        if (entry->active()) PlaceY(entry, std::exchange(y, y + step));
}

void MainWindow::RefreshBottomRightIcon() {
    const auto show = [](Sprite& icon, FunType feature, const std::string& name) {
        // A closed feature uses the sprite with "2" at its end, such as "zc-hy2".
        icon.setSprite(FunManager::IsOpen(feature) ? name : name + "2");
    };
    show(*mSprFriend, FunType::firends, "zc-hy");
    show(*mSprKingdom, FunType::kingdom, "zc-wg");
    show(*mSprLineup, FunType::lineup, "zc-jp");
    show(*mSprSkill, FunType::skill, "zc-jn");
}

void MainWindow::RefreshAd() {
    mTrAds->setActive(TeamManager::Instance->AdsCard() < 1);
    mRefreshCD = AdsManager::Instance->AdCD() > 0;
    mLabAdCD->object().setActive(mRefreshCD);
    // Stays empty until OnUpdate writes the time, so no old countdown is seen.
    mLabAdCD->setText("");
}

void MainWindow::OnClickShowBtns() {
    GameUtils::PlaySound("click");
    // Judged by where the dock is, not by the flag: within 1 of -120 it folds, anywhere else, even
    // in mid-slide, it unfolds.
    ShowBottomRight(std::abs(mTrBottomRightBtns->localPosition().y - buttonsShown) >= 1);
}

void MainWindow::ShowBottomRight(bool show) {
    AUTO_SHOW_BOTTOMRIGHT = show;
    mTrBtn->setLocalEuler({show ? 0 : 180, 0, 0});
    SlideY(mTrBottomRightBtns, show ? buttonsShown : buttonsFolded);
}

// ---- chat

void MainWindow::OnOpenWorldChat() {
    const std::vector<ChatPreview> newest = Door::MainWorldChat();
    for (std::size_t i = 0; i < std::min<std::size_t>(newest.size(), 2); ++i)
        mListMainChatUI.at(1 - i)->SetInfo(&newest[i]);
    for (const auto& line : mListMainChatUI)
        if (!line->ChatInfo()) line->SetInfo(nullptr);
}

void MainWindow::OnGetServerChat(const ChatPreview& message) {
    const std::optional<ChatPreview>& before = mListMainChatUI.at(1)->ChatInfo();
    mListMainChatUI.at(0)->SetInfo(before ? &*before : nullptr);
    mListMainChatUI.at(1)->SetInfo(&message);
}

}  // namespace game
