// The settings in the profile: switches, quality, and two panels at the side for the language and the chat title.
#pragma once
#include "core/attribute_name.h"
#include "core/game_setting.h"
#include "ui/view_base.h"

namespace game {

// The name alone is enough here, since this header holds the window only by reference and by
// pointer.
class PartnerHeadWindow;

// One line of a list to choose from. The callback takes a text and no id, which fits
// SettingsMenu::OnClickedTitleUIToggle, so whoever listens has to tell the lines apart by their
// text.
class SettingPanelToggleUI : public engine::ui::View {
public:
    DECLARE_VIEW(SettingPanelToggleUI)
    UI(Label, labName)
    UI(Sprite, sprMark)
    UI_ON(OnClickedToggle)
    void SetUI(const std::string& text, bool marked, std::function<void(const std::string&)> clicked);

private:
    std::string content;
    std::function<void(const std::string&)> onClicked;
};

class SettingsMenu : public engine::ui::View {
public:
    DECLARE_VIEW(SettingsMenu)
    // Two marks a switch. "Open" turns on what the setting is named after: it mutes, and it skips effects.
    UI_LIST(Sprite, mListSprMusic, {2})
    UI_LIST(Sprite, mListSprSoundEffect, {2})
    UI_LIST(Sprite, mListSprMainWindow, {2})
    UI_LIST(Sprite, mListSprEffect, {2})
    UI_LIST(Sprite, mListSprNotification, {2})
    UI_LIST(Sprite, mListSprShowTaptapBtn, {2})
    UI_LIST(Sprite, mListSprLockScreen, {2})
    UI_LIST(Sprite, mListSprQuality, {3})
    UI(Node, trShowTaptapBtnGroup)
    UI(Node, mTrParticular)  // leads to the kinds of notifications
    UI(Label, mLabCity)
    UI(Node, mTrExit)
    UI(Node, mTrExChange)
    UI(Node, mTrGame)
    UI(Node, LanguagePanel)
    UI_LIST(Label, languageList, {6})
    UI_LIST(Node, toggleList, {6})
    UI(Label, mLabLanguage)
    UI(Node, trPanTitle)
    UI(Grid, gridTitle)
    UI(SettingPanelToggleUI, titleToggle)
    UI(Node, trChatTitle)
    UI(Label, labCurTitle)
    UI(Node, trOffsetOptions)  // moves up when there is no row for the title
    UI_VALUE(float, rawOffsetOptionsPosY, 0)
    UI_ON(OnClickMusicOpen)
    UI_ON(OnClickMusicClose)
    UI_ON(OnClickSoundEffectOpen)
    UI_ON(OnClickSoundEffectClose)
    UI_ON(OnClickMainWindowOpen)
    UI_ON(OnClickMainWindowClose)
    UI_ON(OnClickEffectOpen)
    UI_ON(OnClickEffectClose)
    UI_ON(OnClickNotificationOpen)
    UI_ON(OnClickNotificationClose)
    UI_ON(OnClickTaptapBtnShow)
    UI_ON(OnClickTaptapBtnNotShow)
    UI_ON(OnClickLockScreenOpen)
    UI_ON(OnClickLockScreenClose)
    UI_ON(OnClickQualityLow)
    UI_ON(OnClickQualityNormal)
    UI_ON(OnClickQualityHigh)
    UI_ON(OnClickShowLanguagePanel)
    UI_ON(OnChineseSelected)
    UI_ON(OnChineseTraditionalSelected)
    UI_ON(OnEnglishSelected)
    UI_ON(OnJapaneseSelected)
    UI_ON(OnKoreanSelected)
    UI_ON(OnGermanSelected)
    UI_ON(OnClickLanguageSwitchBtn)
    UI_ON(OnClickShowTitlePanel)
    UI_ON(OnClickedSaveTitle)
    UI_ON(OnClickExitGame)
    UI_ON(OnClickExchange)
    UI_ON(OnClickGames)

    void Init(PartnerHeadWindow& window);
    void Open();  // with the window
    void RefeshSettingMenu();
    void SlidePanelsOut() { SlidePanels(SidePanel::none); }
    void DropPanels();  // at once
    // Static, so it has no menu at hand: it must find one itself before it can touch any row or
    // panel.
    static void OnTeamPropertyChange(AttributeName name, int old, int now);

private:
    // One value stands for both side panels, so the state can't name the language and the title as
    // shown together. "none" is also what SlidePanelsOut passes to send away whichever is out.
    enum class SidePanel { none, language, title };
    // Pairs the id of a title with the text on its toggle, as a click brings back only the text.
    struct Title {
        int id;
        std::string text;
    };
    // T is deduced from both arguments, and they must agree: a Preference<bool> takes true, but an
    // int 1 beside it doesn't compile.
    template <class T> void Store(const GameSetting::Preference<T>& setting, T value);
    void LetScreenLock(bool lock);
    void RefreshOffsetOptions();
    void TogglePanel(SidePanel panel);
    void SlidePanels(SidePanel shown);
    void PickLanguage(LanguageType language);
    void MarkLanguage(LanguageType language);
    void ListTitles();
    void RefreshTitlePanel();
    void OnClickedTitleUIToggle(const std::string& text);

    // Null until it is set, while Init takes a reference, so a window has to exist before the menu
    // is set up.
    PartnerHeadWindow* window_ = nullptr;
    // Starts at none, in step with panels that nobody has opened yet.
    SidePanel shownPanel_ = SidePanel::none;
    LanguageType languageIndex = LanguageType::Chinese;
    std::vector<Handle<SettingPanelToggleUI>> titleToggles;
    std::vector<Title> AllTitles;  // "none", then those owned
    // The text and the id below describe the same title and have to change together.
    std::string curTitle;
    int curTitleID = 0;
};

}  // namespace game
