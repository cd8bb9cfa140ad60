// Before and after a forge that runs by itself: the choice of its target, and what it has done.
#pragma once
#include "kit/gear/gear_looks.h"
#include "ui/my_window.h"

namespace game {

class ForgeConfirmWindow : public MyWindow {
public:
    DECLARE_VIEW(ForgeConfirmWindow)
    struct Param {
        EquipPtr mEquip;
        std::function<void(int level)> AutoForge;
    };
    UI_LIST(Sprite, mListLevel, {5})  // their nodes are named by their levels
    UI(Node, mTrSelect)
    UI(Toggle, mTogNotice)
    UI_ON(OnClickLevel, Node&)
    UI_EVENT(change, OnShowBoardChange)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void RefreshUI(bool reset);
    int reached() const;

    Param param_;
    int level = 0;
};

class ForgeFinishUI : public engine::ui::View {
public:
    DECLARE_VIEW(ForgeFinishUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprUp)
    UI(Label, mLabForge)
    UI(Label, mLabName)
    UI(Label, mLabType)
    UI(Label, mLabProperty)
    UI(Node, mTrUpCaption)
    UI(Label, mLabUpProperty)
    void RefreshEquip(const EquipItemInfo& equip);
};

class ForgeFinishWindow : public MyWindow {
public:
    DECLARE_VIEW(ForgeFinishWindow)
    struct Param {
        EquipPtr mEquip1, mEquip2;  // before, after
    };
    UI(Label, mLabTitle)
    UI(ForgeFinishUI, mBefore)
    UI(ForgeFinishUI, mAfter)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param param_;
    KeptEffect effect_;
};

}  // namespace game
