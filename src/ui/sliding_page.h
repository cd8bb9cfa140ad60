// A page whose two halves slide in from the sides.
#pragma once
#include "ui/motion/slide.h"
#include "ui/my_page.h"

namespace game {

class SlidingPage : public MyPage {
public:
    using Self = SlidingPage;
    UI(Node, mTrLeft)
    UI(Node, mTrRight)

    void OnInitPage() override {
        PlaceX(mTrLeft, -hidden_);
        PlaceX(mTrRight, hidden_);
    }
    void OnOpenPage() override {
        SlideX(mTrLeft, 0);
        SlideX(mTrRight, 0);
    }
    void OnClosePage() override {
        SlideX(mTrLeft, -hidden_);
        SlideX(mTrRight, hidden_);
    }

private:
    static constexpr float hidden_ = 1000;
};

}  // namespace game
