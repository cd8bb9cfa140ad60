#include "modes/arena/hub/sports_window.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/rules_texts.h"
#include "ui/motion/slide.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

using LanguageManager::GetLanguage;

DEFINE_VIEW(SportsWindow)

std::string SportsName(SportsType type, bool legendBegun) {
    constexpr int sunday = 0;
    switch (type) {
        case SportsType::Arena: return GetLanguage(166);
        case SportsType::VortalWar: return GetLanguage(410265);
        case SportsType::Competition: return GetLanguage(410524);
        case SportsType::Peak: return GetLanguage(410451);
        case SportsType::Legend: break;
    }
    return GetLanguage(legendBegun && GameTime::dayOfWeek(GameTime::ServerDataTime()) == sunday ? 65230 : 65220);
}

WndParam SportsWindow::GetPageParams() {
    return ModeCentered([this](SportsType centered) {
        type = centered;
        RefreshName();
    });
}

void SportsWindow::RefreshName() {
    constexpr int shopTitle = 410523, tipBehindTitle = 134;
    const bool inShop = GetCurrPage() == SportsPageType::SportsShop;
    const bool legendBegun = GameTime::CurrentTime() > ArenaManager::Instance->legend_time;
    mLabName->setText(inShop ? GetLanguage(shopTitle) : SportsName(type, legendBegun));
    mTrTip->setActive(!inShop);
    PlaceX(mTrTip, float(mLabName->width() + tipBehindTitle));
}

void SportsWindow::OnClickTips() {
    GameUtils::PlaySound("click");
    switch (type) {
        case SportsType::Arena: return ShowArenaRules();
        case SportsType::Competition: return ShowCompetitionRules();
        case SportsType::Peak: return ShowPeakRules();
        case SportsType::VortalWar: return UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(410258, 410255);
        case SportsType::Legend: return UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(410820, 410821);
    }
}

void SportsWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    mNowPage = int(SportsPageType::SportsCombat);
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
