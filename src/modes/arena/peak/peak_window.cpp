#include "modes/arena/peak/peak_window.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "kit/currency/currency_window.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/peak/peak_games.h"
#include "modes/arena/peak/peak_manager.h"
#include "ui/await_answer.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

using LanguageManager::GetLanguage;

DEFINE_VIEW(PeakWindow)

void PeakWindow::Await(PeakPageType page) {
    AwaitAnswer(PeakManager::Instance->actionLoadPeak,
                [page] { UIManager::Instance()->OpenWindowByParam<PeakWindow>(page, true); });
}

void PeakWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    PageWindowBase::OnInitWindow();
}

void PeakWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }

void PeakWindow::OnRegisterEvent() {
    whileOpen += PeakManager::Instance->actionLoadPeak.add([this] { mLabName->setText(title()); });
}

std::string PeakWindow::title() const {
    switch (GetCurrPage()) {
        case PeakPageType::PeakHistory: return GetLanguage(180);
        case PeakPageType::PeakShop: return GetLanguage(178);
        case PeakPageType::PeakChampion: return GetLanguage(177) + GetLanguage(179);
        case PeakPageType::PeakMatch: break;
    }
    return PeakSeasonTitle(PeakManager::Instance->PeakIndex());
}

void PeakWindow::OnRefreshPage() {
    const ArenaManager& arena = *ArenaManager::Instance;
    const bool beforeOpening = arena.peak_flag && GameTime::CurrentTime() < arena.peak_time;
    mLabName->setText(title());
    mTrShop->setActive(!beforeOpening);
    mTrChampion->setActive(beforeOpening || PeakManager::Instance->PeakIndex() >= 2);
    mGridTabs->layout();
}

void PeakWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    mNowPage = int(PeakPageType::PeakMatch);
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
