// All groups of contracts that a shop offers in turn, and which of them it offers now.
#pragma once
#include "doors/tavern.h"
#include "ui/my_window.h"

namespace game {

class PubContractTipWindow : public MyWindow {
public:
    DECLARE_VIEW(PubContractTipWindow)
    using Param = ContractTipType;
    UI_LIST(Label, mLabTitle, {3})
    UI_LIST(Sprite, mListIcon, {15})  // five a group
    UI_LIST(Sprite, mListRare, {15})
    UI_LIST(Sprite, mListBk, {3})
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { mType = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mType; }
    void OnOpenWindow() override;

private:
    void showOffer(std::size_t place);
    ContractTipType mType = ContractTipType::PubSelect;
};

}  // namespace game
