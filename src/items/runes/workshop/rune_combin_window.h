// Makes a rune from a drawing: of the kind and for the slot that the player chooses.
#pragma once
#include "items/runes/workshop/rune_decompose_tip.h"
#include "ui/items/icon_grid.h"

namespace game {

class RuneCombinWindow : public MyWindow {
public:
    DECLARE_VIEW(RuneCombinWindow)
    using Param = ItemPtr;  // the drawing
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrRight)
    UI(RuneDecomposeTip, leftPage)
    UI(SlotTabs, mTabs)
    UI(RuneIconUI, mIcon)
    UI(Node, mTrPrompt)
    UI(Label, mLabName)
    UI(Label, mLabType)
    UI(Grid, mGrid)
    UI(Label, mLabCost)
    UI_ON(OnClickSelectRune1)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { mItemInfo = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mItemInfo; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void ResetCombin(const RuneKinds& kinds);
    void RefreshRight();
    std::vector<ItemPtr> materials() const;  // the kind's own is the last
    void OnClickRune(const ItemPtr& material);
    void OnItemUpdate(int item);
    void chooseKind(), showMaterialPage(bool show), slideOut();

    ItemPtr mItemInfo;
    const RuneData* mRuneData = nullptr;
    const RuneCombinData* mCombinData = nullptr;  // none until a kind is chosen
    int nowItemType = 1;
    GameUtils::FinalItemUIs mMatList;
};

}  // namespace game
