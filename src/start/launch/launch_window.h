// The first screen: version, and progress of the download and of the tables.
#pragma once
#include "start/main_game.h"
#include "ui/my_window.h"

namespace game {

class LaunchWindow : public MyWindow {
public:
    DECLARE_VIEW(LaunchWindow)
    UI(Node, mWdLeftTop)
    UI(Node, mWdRightBottom)
    UI(Bar, mSliProcess)
    UI(Label, mLabTips)
    UI(Node, mTrProcess)  // bar and tips, once there is progress
    UI(Label, mLabVersion)
    UI(Label, mLab1)
    UI(Label, mLab2)
    UI(Node, mTrBtn1)  // notice board
    UI(Node, mTrBtn2)  // problem report
    UI_ON(OnClickBtn1)
    UI_ON(OnClickBtn2)

    void OnOpenWindow() override;
    void OnRegisterEvent() override;
    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }

private:
    void OnGetVersion(bool success);
    void OnLoadProgress(LoadProgressType type, float progress, std::int64_t size);
    bool awaitsNews_ = false;
};

}  // namespace game
