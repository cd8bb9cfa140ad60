/*
 * Shows the outcome that the server sent for a fight of the roaming map. Opening splits on
 * msg.win: a victory fills in experience, gold, items and heroes, while a defeat just places its
 * own parts in a smaller panel. Closing leads back to the roaming stage.
 */
#include "campaign/roam/roam_map_end_window.h"

#include "battle/play/results/result_widgets.h"
#include "model/formation/formation_info.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RoamMapEndWindow)

void RoamMapEndWindow::OnOpenWindow() {
    ShowOutcome(msg.win == 1);
    if (msg.win == 1) return showVictory();
    PlaceY(mTrFail, -120);
    FitPanel(200, -150);
}

void RoamMapEndWindow::showVictory() {
    mLabExp->setText(msg.exp);
    mLabGold->setText(msg.gold);
    std::vector<ItemPtr> items;
    // A reward whose config yields no ItemInfo is left out of the grid.
    for (const NFMsg::MsgRewardItem& won : msg.reward)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(won.config, 1)) items.push_back(std::move(item));
    GameUtils::RefreshFinalItemUI(*this, mGrid, items, finalItemList, 0.95f);
    // If there is no adventure formation, an empty one stands in, so the victory can still be
    // shown.
    const FormationInfo fought =
        TeamManager::Instance->GetFormation(FormationType::adventure).value_or(FormationInfo());
    ShowExpHeroes(mGridPartner, *mPartnerUI, fought.GetPartners(), msg.exp);
    FitPanel(486, -4);
}

void RoamMapEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::RoamStage);
}

}  // namespace game
