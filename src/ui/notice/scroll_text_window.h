// A server announcement that passes over the screen, as often as it says.
#pragma once
#include "ui/my_window.h"

namespace game {

class ScrollTextWindow : public MyWindow {
public:
    DECLARE_VIEW(ScrollTextWindow)
    struct Param {
        std::string text;
        int count = 1;
    };
    UI(Panel, mPanel)
    UI(Node, mTrStr)
    UI(Label, mLabText)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnUpdate() override;

    static constexpr float speed = 50;  // units a second, whatever the game's speed
    // Moves the strip towards its target; true once it is there.
    static bool scroll(Node& strip, float target);

private:
    Param param_;
    std::vector<engine::Handle<Label>> mListLabel;
    float totalXPos = 0;
    bool scrollMove = false;
};

}  // namespace game
