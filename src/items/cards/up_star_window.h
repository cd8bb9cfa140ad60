// Three copies of a hero card become one of the next star.
#pragma once
#include "items/cards/partner_card_ui.h"
#include "ui/my_window.h"

namespace game {

class UpStarWindow : public MyWindow {
public:
    DECLARE_VIEW(UpStarWindow)
    using Param = int;  // the card
    UI_LIST(PartnerCardItemUI, mListPartnerCardItemUI, {3})
    UI(Node, mTrTitle)
    UI(Node, mTrStats)
    UI(Label, mLabName)
    UI(Label, mLabOldShuXing)
    UI(Label, mLabNewShuXing)
    UI(Label, mLabNeedMoney)
    UI(Node, mTraBtn)
    UI(Node, mColBJ)  // once the answer is there, a tap anywhere closes
    UI_ON(ClickUpStar)
    UI_ON(ClickCloseWindow)

    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    int owned() const;  // such cards
    void OnLoadPCUpStar();
    void showMerging(bool merging), spread(float x), showResult();

    ItemInfoPtr mOldInfo, mNewInfo;
    int needMoney = 0;
    bool canBack = true;
    bool asked_ = false;   // for this card, since the window opened
    int ownedBefore_ = 0;  // at that time
    KeptEffect mUIEffect, mUIEffect2;
};

}  // namespace game
