#include "modes/dragons/world_boss_end_window.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "model/item/item_info.h"
#include "modes/dragons/world_boss_window.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(WorldBossEndWindow)

// The dragon's new state may still be on its way when the window opens.
void WorldBossEndWindow::OnRegisterEvent() {
    whileOpen += SinGragonManager::Instance->actionSinDragonQuery.add([this](const DragonPtr&) { ShowHP(); });
}

void WorldBossEndWindow::OnOpenWindow() {
    ShowHP();
    mLabNowPercent->setText(msg.hprate >= 0 ? "-" + DragonPercent(msg.hprate) : "+" + DragonPercent(-msg.hprate));
    std::vector<ItemPtr> items;
    for (const NFMsg::MsgRewardItem& reward : msg.reward)
        if (ItemPtr item = ItemInfo::NewItemInfo(reward)) items.push_back(std::move(item));
    GameUtils::RefreshFinalItemUI(*this, mGrid, items, mitemlist, 0.95f);
}

void WorldBossEndWindow::ShowHP() {
    const DragonPtr dragon = SinGragonManager::Instance->GetSinDragon(msg.id);
    mSliderHP->setValue(dragon ? float(dragon->HP) / SinDragonInfo::fullHP : 0);
}

void WorldBossEndWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<SoldierSettlementWindow>();
}

void WorldBossEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    const DragonPtr dragon = SinGragonManager::Instance->GetSinDragon(msg.id);
    SinGragonManager::Instance->OpenWndID = dragon && !dragon->IsRemove ? msg.id : 0;
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

}  // namespace game
