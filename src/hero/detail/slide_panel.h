// A panel that slides in from a side, and knows whether it is open.
#pragma once
#include "engine/ui/view.h"
#include "ui/motion/slide.h"

namespace game {

class SlidePanel {
public:
    SlidePanel(float openX, float closedX) : openX_(openX), closedX_(closedX) {}
    void Init(engine::ui::Node* root) {
        root_ = root;
        Park();
    }
    bool IsOpen() const { return open_; }  // or on its way there
    void Show(bool show, std::function<void()> done = {}) {
        open_ = show;
        SlideX(root_.get(), show ? openX_ : closedX_, std::move(done));
    }
    void Park() { Park(closedX_); }
    void Park(float x) {  // closed at once
        open_ = false;
        PlaceX(root_.get(), x);
    }

private:
    engine::Handle<engine::ui::Node> root_;
    float openX_, closedX_;
    bool open_ = false;
};

}  // namespace game
