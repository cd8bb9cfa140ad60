// A small wheel at the top: the server takes its time with what it was asked. It lets every touch through.
#pragma once
#include "ui/my_window.h"

namespace game {

class UnderWayWindow : public MyWindow {
public:
    DECLARE_VIEW(UnderWayWindow)
    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override { SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth); }
};

}  // namespace game
