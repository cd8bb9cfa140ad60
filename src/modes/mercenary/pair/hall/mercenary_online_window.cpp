#include "modes/mercenary/pair/hall/mercenary_online_window.h"

#include "content/language_manager.h"
#include "kit/currency/currency_window.h"
#include "modes/mercenary/lobby/mercenary_select_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryOnlineWindow)
DEFINE_VIEW(MercenaryOnlineCombatPage)

void MercenaryOnlineWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void MercenaryOnlineWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::PmGcoin); }

void MercenaryOnlineWindow::OnRegisterEvent() {
    whileOpen += PairMercenaryManager::Instance->actionEnterHall.add([](bool entered) {
        if (entered) TeamManager::Instance->ChangeStage(StageType::PmStage);
    });
}

void MercenaryOnlineWindow::OnRefreshPage() {
    constexpr int title = 410107;
    mLabName->setText(LanguageManager::GetLanguage(title));
}

void MercenaryOnlineWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
    UIManager::Instance()->CloseWindow<MercenarySelectWindow>(true);
}

void MercenaryOnlineCombatPage::OnClickChallenge() {
    GameUtils::PlaySound("click");
    PairMercenaryManager::Instance->PmEnter(1);
}

void MercenaryOnlineCombatPage::OnClickSelectType() {
    if (auto* window = object().getInParents<MercenaryOnlineWindow>()) MercenarySelectWindow::ReturnFrom(*window);
}

}  // namespace game
