// The banner of an achievement that was just finished, and the window of one that was just claimed.
#pragma once
#include "tasks/achievements/achieve_data_page.h"
#include "ui/motion/curve.h"
#include "ui/notice/holds.h"

namespace game {

class AchieveFinishTipWindow : public MyWindow {
public:
    DECLARE_VIEW(AchieveFinishTipWindow)
    using Param = AchieveInfo;
    UI(AchieveIntroducePanel, mPanel)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { mInfo = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void Slide(float from, float to, Curve::Done done = {});

    AchieveInfo mInfo;
    CurveCtrl curves_;
};

class AchievementRewardWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(AchievementRewardWindow)
    using Param = AchieveInfo;
    UI(AchieveIntroducePanel, mPanel)
    UI(Node, mGoTitle)
    UI_ON(OnClickBlank)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mInfo = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    AchieveInfo mInfo;
    double openedAt_ = 0;  // real time
    Handle<Node> effect_;
};

}  // namespace game
