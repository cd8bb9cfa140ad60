#include "modes/mercenary/lobby/fates/mercenary_fate_window.h"

#include "content/language_manager.h"
#include "doors/mercenary.h"
#include "model/hero/partner_fate_info.h"
#include "modes/mercenary/lobby/fates/fate_cells.h"
#include "modes/mercenary/run/results/closing_windows.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryFateWindow)

void Door::ShowWonFate(int fate) {
    UIManager::Instance()->OpenWindowByParam<MercenaryFateWindow>(
        {.fates = {TeamManager::Instance->GetPartnerFate(fate)}, .turntable = true});
}

void MercenaryFateWindow::OnSetWndParamList(const WndParam& param) {
    param_ = param.as<Param>();
    std::erase(param_.fates, nullptr);
}

void MercenaryFateWindow::OnOpenWindow() {
    constexpr int textOn = 10, textDone = 410109, textRewards = 245;
    const bool unlocks = param_.msg && !(param_.msg->unlock_skill.empty() && param_.msg->unlock_equip.empty());
    btn_ok->setActive(param_.turntable);
    btn_close->setActive(!param_.turntable);
    mLabBtn->setText(LanguageManager::GetLanguage(param_.fates.size() > 1 || unlocks ? textOn : textDone));
    if (param_.fates.empty()) return;
    const PartnerFateInfo& fate = *param_.fates.front();
    mAnimation->stop();
    mAnimation->play();
    mFate->SetInfo(fate);
    ShowFateHeads(mPartnerUIList, fate);
    mGridHeads->layout();
    mLabDes->setText(LanguageManager::GetLanguage(textRewards));
    GameUtils::RefreshFinalItemUI(*this, mGrid, FateRewards(fate, fate.level), mFinalItemList, 1);
}

void MercenaryFateWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (param_.fates.size() > 1) {
        param_.fates.erase(param_.fates.begin());
        return OnOpenWindow();
    }
    Close();
    GoOnAfter(ClosingWindow::Fates, param_.msg.value_or(NFMsg::MercenaryCombatEndAck()));
}

void MercenaryFateWindow::OnClickOk() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
