/*
 * Runs the settings panel: switches, language, chat title and the ways out. A switch writes its
 * setting and then redraws the whole menu from the stored values. Language and title work in two
 * steps instead: a tap changes a choice held in this menu, and a second button applies it. The two
 * side panels exclude each other and take turns with the window's pages, which is why Init must
 * hand over the window before a handler runs.
 */
#include "social/profile/settings_menu.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "doors/profile.h"
#include "doors/shops.h"
#include "engine/device/device_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/player.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/profile_rows.wire.h"
#include "social/profile/partner_head_window.h"
#include "social/ranks/views/player_facts.h"
#include "start/stage/exits.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SettingPanelToggleUI)
DEFINE_VIEW(SettingsMenu)

namespace {

constexpr float sidePanelShownX = 1000, sidePanelHiddenX = 2700;

void markOption(const std::vector<Handle<engine::ui::Sprite>>& marks, int chosen) {
    // An option that isn't chosen turns almost transparent but stays active. An index outside the
    // list leaves all of them faint.
    for (std::size_t i = 0; i < marks.size(); ++i) marks[i]->setAlpha(int(i) == chosen ? 1 : 0.01f);
}

}  // namespace

void SettingPanelToggleUI::SetUI(const std::string& text, bool marked,
                                 std::function<void(const std::string&)> clicked) {
    // Stored before the test for an empty text, so a cell that is given none also stops reacting
    // to taps.
    content = text;
    onClicked = std::move(clicked);
    if (text.empty()) return;
    labName->setText(text);
    sprMark->object().setActive(marked);
}

void SettingPanelToggleUI::OnClickedToggle() {
    GameUtils::PlaySound("click");
    // Copies: the call sets this cell up anew.
    if (const auto clicked = onClicked; clicked && !content.empty()) clicked(std::string(content));
}

void SettingsMenu::Init(PartnerHeadWindow& window) {
    window_ = &window;
    // LanguageType counts from 1 here and the list from 0: label 0 carries the name of language 1.
    // MarkLanguage uses the same shift.
    for (std::size_t i = 0; i < languageList.size(); ++i)
        languageList[i]->setText(LoaderManager::Instance->GetLanguageText(LanguageType(i + 1)));
    // The cell from the layout is the first of the list and the pattern for the copies that
    // RefreshTitlePanel adds.
    titleToggles = {titleToggle};
    trShowTaptapBtnGroup->setActive(false);
}

void SettingsMenu::Open() {
    const LanguageType language = GameSetting::LanguagePackage;
    // Both this and MarkLanguage return to what is in use, so a choice that was never applied is
    // gone at the next opening.
    ListTitles();
    DropPanels();
    MarkLanguage(language);
    mLabLanguage->setText(LoaderManager::Instance->GetLanguageText(language));
    // Shown for Chinese alone, and not while ServerCmd is set.
    mTrExChange->setActive(!Session::ServerCmd && language == LanguageType::Chinese);
    mTrGame->setActive(false);
    mTrExit->setActive(GameSetting::ChannelType() != GamePlatform::BILIBILI);
}

// ---- switches

void SettingsMenu::RefeshSettingMenu() {
    const struct {
        const std::vector<Handle<Sprite>>& marks;
        bool first;
    } switches[] = {
        {mListSprMusic, GameSetting::BGMMute},
        {mListSprSoundEffect, GameSetting::SoundEffectMute},
        {mListSprMainWindow, GameSetting::CityUIShow},
        {mListSprEffect, !GameSetting::IsEffectSkip},
        {mListSprNotification, GameSetting::NotificationShow},
        {mListSprShowTaptapBtn, GameSetting::ShowTaptapBtn},
        {mListSprLockScreen, !engine::keepsScreenAwake()},
    };
    // A switch has two marks: true lights mark 0 and false lights mark 1.
    for (const auto& one : switches) markOption(one.marks, one.first ? 0 : 1);
    // The quality level is itself the index, so level 2 lights the third mark.
    markOption(mListSprQuality, GameSetting::QulityLevel);
    mTrParticular->setActive(GameSetting::NotificationShow);
    const auto* city = expectedRow<MainCityData>(TeamManager::Instance->MainCity());
    mLabCity->setText(city ? LanguageManager::GetLanguage(city->nameLid) : "");
    RefreshOffsetOptions();
}

void SettingsMenu::RefreshOffsetOptions() {
    constexpr float titleRowHeight = 62;
    const bool hasTitles = TeamManager::Instance->TotalTitle() > 0;
    trChatTitle->setActive(hasTitles);
    // Measured from the raw position each time, so repeated refreshes don't add up. Without titles
    // the options shift by the height of the row that is hidden.
    PlaceY(trOffsetOptions, rawOffsetOptionsPosY + (hasTitles ? 0 : titleRowHeight));
}

template <class T> void SettingsMenu::Store(const GameSetting::Preference<T>& setting, T value) {
    GameUtils::PlaySound("click");
    setting = value;
    // The marks are read back from the settings rather than set by the tap, so they show what was
    // stored.
    RefeshSettingMenu();
}
void SettingsMenu::OnClickMusicOpen() { Store(GameSetting::BGMMute, true); }
void SettingsMenu::OnClickMusicClose() { Store(GameSetting::BGMMute, false); }
void SettingsMenu::OnClickSoundEffectOpen() { Store(GameSetting::SoundEffectMute, true); }
void SettingsMenu::OnClickSoundEffectClose() { Store(GameSetting::SoundEffectMute, false); }
void SettingsMenu::OnClickMainWindowOpen() { Store(GameSetting::CityUIShow, true); }
void SettingsMenu::OnClickMainWindowClose() { Store(GameSetting::CityUIShow, false); }
void SettingsMenu::OnClickEffectOpen() { Store(GameSetting::IsEffectSkip, true); }
void SettingsMenu::OnClickEffectClose() { Store(GameSetting::IsEffectSkip, false); }
void SettingsMenu::OnClickTaptapBtnShow() { Store(GameSetting::ShowTaptapBtn, true); }
void SettingsMenu::OnClickTaptapBtnNotShow() { Store(GameSetting::ShowTaptapBtn, false); }
void SettingsMenu::OnClickQualityLow() { Store(GameSetting::QulityLevel, 0); }
void SettingsMenu::OnClickQualityNormal() { Store(GameSetting::QulityLevel, 1); }
void SettingsMenu::OnClickQualityHigh() { Store(GameSetting::QulityLevel, 2); }

void SettingsMenu::OnClickNotificationOpen() {
    Store(GameSetting::NotificationShow, true);
    // The page opens by itself if the place is free; a page that already shows is not pushed
    // aside.
    if (!window_->ShownPage()) window_->ShowPage(PartnerHeadPageType::Notification);
}
void SettingsMenu::OnClickNotificationClose() {
    Store(GameSetting::NotificationShow, false);
    window_->ClosePage(PartnerHeadPageType::Notification);
}

void SettingsMenu::LetScreenLock(bool lock) {
    GameUtils::PlaySound("click");
    // This state lives in the engine and not in GameSetting, so it doesn't go through Store.
    // Letting the screen lock means no longer keeping it awake.
    engine::keepScreenAwake(!lock);
    RefeshSettingMenu();
}
void SettingsMenu::OnClickLockScreenOpen() { LetScreenLock(true); }
void SettingsMenu::OnClickLockScreenClose() { LetScreenLock(false); }

// ---- the side panels

void SettingsMenu::TogglePanel(SidePanel panel) {
    GameUtils::PlaySound("click");
    // The city and notification pages use the same side of the screen and have to go before a
    // panel comes in.
    window_->ClosePage(PartnerHeadPageType::PartnerCity);
    window_->DropNotificationPage();
    // A second tap on the same button closes its panel, while the other button swaps the panels.
    SlidePanels(shownPanel_ == panel ? SidePanel::none : panel);
}

void SettingsMenu::SlidePanels(SidePanel shown) {
    // ListTitles goes by the title that the team holds, which may still be the old one while a
    // change is under way. Listing then would throw away the choice that was just sent.
    if (shown != SidePanel::title && !IsUnderWay<NFMsg::ChangeTitleReq>()) ListTitles();  // what isn't saved is dropped
    shownPanel_ = shown;
    // Both panels get a target on each call, so one leaves as the other arrives.
    SlideX(LanguagePanel, shown == SidePanel::language ? sidePanelShownX : sidePanelHiddenX);
    SlideX(trPanTitle, shown == SidePanel::title ? sidePanelShownX : sidePanelHiddenX);
}

void SettingsMenu::DropPanels() {
    // Jumps without a slide and, unlike SlidePanels, doesn't reset the title choice.
    shownPanel_ = SidePanel::none;
    PlaceX(LanguagePanel, sidePanelHiddenX);
    PlaceX(trPanTitle, sidePanelHiddenX);
}

// ---- language

void SettingsMenu::OnClickShowLanguagePanel() { TogglePanel(SidePanel::language); }

void SettingsMenu::MarkLanguage(LanguageType language) {
    // Just the choice: the game keeps its language until OnClickLanguageSwitchBtn.
    languageIndex = language;
    for (std::size_t i = 0; i < toggleList.size(); ++i) toggleList[i]->setActive(LanguageType(i + 1) == language);
}

void SettingsMenu::PickLanguage(LanguageType language) {
    GameUtils::PlaySound("click");
    MarkLanguage(language);
}
void SettingsMenu::OnChineseSelected() { PickLanguage(LanguageType::Chinese); }
void SettingsMenu::OnChineseTraditionalSelected() { PickLanguage(LanguageType::ChineseTraditional); }
void SettingsMenu::OnEnglishSelected() { PickLanguage(LanguageType::English); }
void SettingsMenu::OnJapaneseSelected() { PickLanguage(LanguageType::Japanese); }
void SettingsMenu::OnKoreanSelected() { PickLanguage(LanguageType::Korean); }
void SettingsMenu::OnGermanSelected() { PickLanguage(LanguageType::German); }

void SettingsMenu::OnClickLanguageSwitchBtn() {
    GameUtils::PlaySound("click");
    const LanguageType picked = languageIndex;  // the way to the login destroys this menu
    // Picking the language in use must not send the player to the login.
    if (picked == GameSetting::LanguagePackage) return;
    GameUtils::GotoLogin();
    GameSetting::LanguagePackage = picked;
    GameSetting::SetSubVersion(0);  // of its texts nothing newer than the application's was downloaded
}

// ---- the chat title

void SettingsMenu::ListTitles() {
    const TeamManager& team = *TeamManager::Instance;
    // Entry 0 stands for wearing no title. It also keeps the list from being empty, so front()
    // below is valid.
    AllTitles = {{0, PlayerFacts::None()}};
    for (const TitleData& title : LoaderManager::Instance->GetAllConfigData<TitleData>())
        if (team.HasChatTitle(title.id)) AllTitles.push_back({title.id, LanguageManager::GetLanguage(title.nameLid)});
    // With titles 3 and 7 owned and 7 worn, this finds the third entry. A worn title that isn't
    // listed falls back to entry 0.
    const auto worn = std::ranges::find(AllTitles, team.Title(), &Title::id);
    const Title& shown = worn == AllTitles.end() ? AllTitles.front() : *worn;
    curTitleID = shown.id;
    curTitle = shown.text;
    labCurTitle->setText(curTitle);
}

void SettingsMenu::OnClickShowTitlePanel() {
    TogglePanel(SidePanel::title);
    // Runs after a closing tap too, so that the cells match the choice that SlidePanels may have
    // reset.
    RefreshTitlePanel();
}

void SettingsMenu::RefreshTitlePanel() {
    labCurTitle->setText(curTitle);
    // Cells are added but not destroyed. One cell and four entries make three copies; if the list
    // shrinks later, the loop below hides the surplus.
    while (titleToggles.size() < AllTitles.size()) {
        Node& cell = engine::copy(titleToggle->object());
        engine::ui::setParent(&cell, &gridTitle->object());
        titleToggles.push_back(cell.get<SettingPanelToggleUI>());
    }
    for (std::size_t i = 0; i < titleToggles.size(); ++i) {
        titleToggles[i]->object().setActive(i < AllTitles.size());
        if (i < AllTitles.size())
            titleToggles[i]->SetUI(AllTitles[i].text, AllTitles[i].id == curTitleID,
                                   [this](const std::string& text) { OnClickedTitleUIToggle(text); });
    }
    // Comes last, once it is settled which cells are active.
    gridTitle->layout();
}

void SettingsMenu::OnClickedTitleUIToggle(const std::string& text) {
    // A cell reports its text and not an id, so of two titles with the same text the first is
    // taken.
    const auto picked = std::ranges::find(AllTitles, text, &Title::text);
    if (text == curTitle || picked == AllTitles.end()) return;
    curTitle = text;
    curTitleID = picked->id;
    RefreshTitlePanel();
}

void SettingsMenu::OnClickedSaveTitle() {
    GameUtils::PlaySound("click");
    // Nothing is confirmed here; the notice waits until the team's title has really changed.
    TeamManager::Instance->requests->ChangeChatTitle(curTitleID);
}

// PartnerHeadWindow subscribes this function without an instance, so it can't use the menu's
// fields. Other properties, and a title set to its old value, pass without a notice.
void SettingsMenu::OnTeamPropertyChange(AttributeName name, int old, int now) {
    constexpr int noticeSaved = 3164;
    if (name == AttributeName::title && old != now) GameNotice::ShowNotcie(noticeSaved);
}

// ---- ways out

void SettingsMenu::OnClickExitGame() {
    constexpr int askBackToLogin = 46;
    GameUtils::PlaySound("click");
    // GotoLogin is handed over for the confirm window to call, and leads back to the login rather
    // than out of the application.
    GameNotice::ShowConfrimWindow(askBackToLogin, GameUtils::GotoLogin);
}

void SettingsMenu::OnClickExchange() {
    GameUtils::PlaySound("click");
    Door::OpenCdKey();
}

void SettingsMenu::OnClickGames() {
    GameUtils::PlaySound("click");
    Door::OpenGames();
}

}  // namespace game
