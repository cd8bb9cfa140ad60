// The banner at the start of a battle. It closes itself.
#pragma once
#include "engine/scene/clips.h"
#include "ui/my_window.h"

namespace game {

class BattleBeginWindow : public MyWindow {
public:
    DECLARE_VIEW(BattleBeginWindow)
    UI(engine::ClipPlayer, wndAnimation)
    UI(Node, mEffect)

    void SetCallback(std::function<void()> callback) { closeCallback = std::move(callback); }  // when it has played

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override { wndAnimation->playAutomatically = false; }
    void OnOpenWindow() override;

private:
    engine::Routine play();
    std::function<void()> closeCallback;
    Handle<Node> shownEffect_;
};

}  // namespace game
