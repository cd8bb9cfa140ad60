#include "modes/silent/silent_window.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/silent.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "modes/silent/silent_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int towerTitle = 410620, shopTitle = 410621, heavenTitle = 65253;

void openSilentWindow(SilentPageType page) { UIManager::Instance()->OpenWindowByParam<SilentWindow>(page, true); }

std::string titleOf(SilentPageType page) {
    using LanguageManager::GetLanguage;
    switch (page) {
        case SilentPageType::SilentStart: break;
        case SilentPageType::SilentHeaven: return GetLanguage(heavenTitle);
        case SilentPageType::SilentShop: return GetLanguage(shopTitle);
        case SilentPageType::SilentRank: return JoinTitle(towerTitle, 120);
    }
    return GetLanguage(towerTitle);
}

std::string towerRules() {
    const auto fill = [](std::string_view field) {
        if (field == "startFloor") return std::to_string(SilentParamData::Instance.startFloor);
        if (field == "maxFloor") return std::to_string(SilentParamData::Instance.maxFloor);
        return std::string(field);
    };
    return Utils::GetFormatStr(LanguageManager::GetLanguage(410622) + "\n" + LanguageManager::GetLanguage(410623), fill,
                               "");
}

}  // namespace

DEFINE_VIEW(SilentWindow)

void Door::OpenSilent() { openSilentWindow(SilentPageType(SilentManager::Instance->LastEnteredPageType)); }
void Door::OpenSilentStart() { openSilentWindow(SilentPageType::SilentStart); }
void Door::OpenSilentShop() { openSilentWindow(SilentPageType::SilentShop); }
static const Entrance silentEntrances[] = {
    {CityUIType::teamcopy,
     [] {
         if (CheckUnlocked(FunType::silent)) Door::OpenSilent();
     }},
    {LinkType::EndlessRoad, [] {
         constexpr int notOpenYet = 42;
         FunManager::IsOpen(FunType::silent) ? Door::OpenSilentStart() : GameNotice::ShowNotcie(notOpenYet);
     }}};

void SilentWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void SilentWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::WillAndMoney); }

void SilentWindow::OnRegisterEvent() {
    whileOpen += SilentManager::Instance->OnEndlessMapReward.add([this] { RefreshHeavenDot(); });
}

// The shop and the ranking aren't remembered.
void SilentWindow::OnRefreshPage() {
    const bool heaven = GetCurrPage() == SilentPageType::SilentHeaven;
    SilentManager::Instance->LastEnteredPageType =
        int(heaven ? SilentPageType::SilentHeaven : SilentPageType::SilentStart);
    RefreshHeavenDot();
    RefreshTitle();
}

void SilentWindow::RefreshHeavenDot() {
    trHeavenDot->setActive(TeamManager::Instance->GetDotShow(CityEventType::EndlessJourneyMsg));
}

void SilentWindow::RefreshTitle() {
    mTrTip->setActive(GetCurrPage() == SilentPageType::SilentStart || GetCurrPage() == SilentPageType::SilentHeaven);
    mLabName->setText(titleOf(GetCurrPage()));
    PlaceX(mTrTip, float(mLabName->width() + 126));
}

void SilentWindow::OnClickTip() {
    constexpr int heavenRules = 65258;
    GameUtils::PlaySound("click");
    const bool heaven = GetCurrPage() == SilentPageType::SilentHeaven;
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(
        titleOf(GetCurrPage()), heaven ? LanguageManager::GetLanguage(heavenRules) : towerRules());
}

void SilentWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
