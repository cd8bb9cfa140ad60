// The small windows over the war's map: an enemy tower that can't be fought for, the sign-up, and the result.
#pragma once
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class StrongholdTipWindow : public MyWindow {
public:
    DECLARE_VIEW(StrongholdTipWindow)
    enum class Type { notLinked = 1, isProtected = 2, undefended = 3, ownAreProtected = 4 };
    struct Param {
        int tower = 0;
        Type type = Type::notLinked;
    };
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Sprite, mSprIndex)
    UI(Label, mLabIndex)
    UI(Label, mLabDes)
    UI(Label, mLabTime)
    UI_ON(OnClickOK)  // takes an undefended tower
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    Param param_;
    std::int64_t wait_time = 0;  // the protection ends, and the window with it
};

class StrongholdConfirmWindow : public MyWindow, public ClosesWithAnswer {
public:
    DECLARE_VIEW(StrongholdConfirmWindow)
    UI(Label, mLabMoney)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
};

class StrongholdRewardWindow : public MyWindow {
public:
    DECLARE_VIEW(StrongholdRewardWindow)
    UI(Label, mLabTitle)
    UI(Sprite, mSprBk1)
    UI(Sprite, mSprBk2)
    UI(Sprite, mSprTitle1)
    UI(Sprite, mSprTitle2)
    UI(Label, mLabPoint1)
    UI(Label, mLabPoint2)
    UI(Label, mLabPoint3)
    UI(Grid, mGrid)
    UI_ON(OnClickOK)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void showRank(int rank);
    GameUtils::FinalItemUIs mListItem;
};

}  // namespace game
