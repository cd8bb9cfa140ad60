// The logistics player's shop of equipment. A piece costs by its quality.
#pragma once
#include "modes/mercenary/lobby/equip_details.h"
#include "schema/pair_run.wire.h"
#include "ui/my_window.h"

namespace game {

class PmShopItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(PmShopItemUI)
    UI(EquipDetails, details)
    UI(Sprite, mSprCareer)
    UI(Label, mLabCost)
    UI(Label, mLabCount)  // of the same piece that the pair has
    UI_ON(OnClickItem)
    void SetEquip(const NFMsg::PmShopItem& offer);  // one that is sold is hidden

private:
    int Pos = 0, price_ = 0;
};

class PmShopWindow : public MyWindow {
public:
    DECLARE_VIEW(PmShopWindow)
    UI_LIST(PmShopItemUI, mShopItemList, {4})
    UI(Node, mTrRefresh)
    UI(Label, mLabRefreshCost)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::FullScreen); }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void OnQueryShop();
};

}  // namespace game
