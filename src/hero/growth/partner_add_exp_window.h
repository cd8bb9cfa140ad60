// Feeds a hero with experience items, and shows beforehand how far they take it.
#pragma once
#include <optional>

#include "figures/preview_ctrl.h"
#include "model/fwd.h"
#include "model/hero/level_up_choice.h"
#include "ui/my_window.h"

namespace game {

// True: a hero of this level can go no higher for now, and the player is told why.
bool TellIfAtCap(const PartnerInfo& hero, int level);

// One kind of item: a tap chooses some, holding chooses more and more.
class AddExpItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(AddExpItemUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, totalCount)  // in the bag
    UI(Label, useCount)    // chosen
    UI(Node, trCutBtn)
    UI_ON(OnClickAdd)
    UI_ON(OnClickCut)
    UI_EVENT(press, OnPressAdd, bool)
    UI_EVENT(press, OnPressCut, bool)

    int itemID = 0;
    std::function<void(int item, int step)> change, hold;  // a step of 1 adds, of -1 takes back; 0 ends the hold

private:
    void press(int step);
};

class PartnerAddExpWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerAddExpWindow)
    using Param = PartnerPtr;
    UI(Label, mLabName)
    UI(PreviewCtrl, mPreviewCtrl)
    UI_LIST(Label, mLastProperty, {4})
    UI_LIST(Label, mNowProperty, {4})
    UI(Label, mLabNowLevel)
    UI(Label, mLabNextLevel)
    UI(Label, mLabAddExp)
    UI(Bar, mSliExp)
    UI(Label, mLabNeedExp)
    UI(Node, mTrOK)
    UI(Node, mTrCannel)
    UI(Node, mTrHint)     // how to choose; in its place:
    UI(Node, mTrTooMuch)  // the choice is more than the hero can take for now
    UI_LIST(AddExpItemUI, mItemUIList, {3})
    UI_ON(OnClickOK)
    UI_ON(OnClickCannel)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return mPartner; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    void Refresh(), RefreshItems(), RefreshPreview(), Clear();
    void Change(int item, int step), Hold(int item, int step);

    PartnerPtr mPartner;
    std::optional<LevelUpChoice> choice;
    int itemId = 0, additem = 0;   // under the finger: what, and whether to add or take back
    float speed = 0, useTime = 0;  // seconds between two steps, and since the last one
};

}  // namespace game
