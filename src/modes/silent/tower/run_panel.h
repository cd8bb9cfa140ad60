// How a run stands: its floor, items, bonuses and heroes. The floor map and the formation stand on it.
#pragma once
#include "formation/grid/formation_ui_ctrl.h"
#include "model/hero/stat_kinds.h"
#include "modes/silent/tower/run_models.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace NFMsg {
struct SilentPartnerHP;
struct SilentUseItemAck;
}  // namespace NFMsg

namespace game {

std::string SilentFloorTitle();
void ShowSilentItems(std::span<const Handle<FinalItemUI>> cells);  // each kind has its cell

class SilentPartnerUI : public engine::ui::View, public IPartnerProvider {
public:
    DECLARE_VIEW(SilentPartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabLevel)
    UI(Bar, mSliHP)
    UI(Label, mLabDie)
    UI(Node, mTrPos)  // it stands in the formation
    UI_ON(OnClickPartner)

    void SetPartner(const SilentPartnerInfo& hero);  // without a Partner the cell is empty
    PartnerPtr GetPartner() const override { return mPartner; }

private:
    PartnerPtr mPartner;
};

class SilentRunWindow : public MyWindow {
public:
    using Self = SilentRunWindow;
    UI(Label, mLabName)
    UI_LIST(FinalItemUI, mFinalItemUIList, {6})
    UI_LIST(Label, mPorpertyList, {4})
    UI_LIST(SilentPartnerUI, mParnterList, {10})
    UI_ON(OnClickHp)
    UI_ON(OnClickAtk)
    UI_ON(OnClickDef)
    UI_ON(OnClickSpeed)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

protected:
    virtual void OnBossOpened() = 0;  // by the item
    void RefreshPartnerUI();
    void BlinkProperty(PropertyType stat);  // the new value shows afterwards
    static void ShowHealing(const std::vector<NFMsg::SilentPartnerHP>& changes);

private:
    void RefreshProperty();
    void blink(std::size_t label, int step);
    void OnUseItem(const NFMsg::SilentUseItemAck& ack);
};

}  // namespace game
