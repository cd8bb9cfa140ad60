// A page of two halves that slide in from the sides.
#pragma once
#include "ui/motion/slide.h"
#include "ui/my_page.h"

namespace game {

class SlidingPage : public MyPage {
public:
    using Self = SlidingPage;
    UI(Node, trLeft)
    UI(Node, trRight)

    void OnInitPage() override {
        PlaceX(trLeft, leftAway);
        PlaceX(trRight, rightAway);
    }
    void OnOpenPage() override {
        SlideX(trLeft, 0);
        SlideX(trRight, 0);
    }
    void OnClosePage() override {
        SlideX(trLeft, leftAway);
        SlideX(trRight, rightAway);
    }

private:
    static constexpr float leftAway = -960, rightAway = 920;
};

}  // namespace game
