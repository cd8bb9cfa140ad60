// The event of a trader, who sells one of a few pieces of equipment.
#pragma once
#include "model/fwd.h"
#include "schema/mercenary.wire.h"
#include "ui/my_window.h"

namespace game {

// One piece on offer. It remembers the id and price it was last given, and calls actionClickBuy
// with the id once the coins suffice.
class MercenaryEventEquipUI : public engine::ui::View {
public:
    DECLARE_VIEW(MercenaryEventEquipUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabType)
    UI(Label, mLabEquipProperty)
    UI(Label, mLabEquipSkill)
    UI(Label, mLabEquipDes)
    UI(Label, mLabCost)
    UI_ON(OnClickBuy)

    engine::ui::Callback<int> actionClickBuy;
    void SetEquip(const EquipItemInfo& piece, int price);

private:
    // Both are 0 until SetEquip runs; OnClickBuy sends nothing while config is 0.
    int config = 0, cost = 0;
};

// Its cells share one answer: the window sends either the id of a piece or 0 for none.
class MercenaryEventEWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryEventEWindow)
    using Param = NFMsg::MercenaryEventAck;
    UI(Label, mLabName)
    UI_LIST(MercenaryEventEquipUI, mEquipList, {3})
    UI_ON(OnClickSkip)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    // Gives back the same type that OnSetWndParamList takes, so the window can be opened again
    // from it.
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    Param msg;
};

}  // namespace game
