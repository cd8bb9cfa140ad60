// Announces a new avatar frame: comes down from the top edge, and leaves by itself.
#pragma once
#include "ui/my_window.h"

namespace game {

class IconFrameTipWindow : public MyWindow {
public:
    DECLARE_VIEW(IconFrameTipWindow)
    using Param = int;  // the frame's bit: its id less one
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Node, mTrRoot)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { id = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override { timers_.StopAll(); }

private:
    void Move(float from, float to, std::function<void()> done = {});
    std::int64_t mCurve = 0;
    int id = 0;
};

}  // namespace game
