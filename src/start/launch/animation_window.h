// The opening story: a clip that stops at numbered points, each with a text that is typed out. A tap shows the whole
// text, the next one goes on.
#pragma once
#include <functional>

#include "engine/scene/clips.h"
#include "ui/my_window.h"

namespace game {

// Hands on what the clips of its object tell.
class AnimationEventReceiver : public engine::Component {
public:
    DECLARE_COMPONENT(AnimationEventReceiver)
    engine::Action<const engine::ClipEvent&> complete, eventTrigger;
    void onClipEvent(const engine::ClipEvent& event) override {
        (event.operation == "AnimComplete" ? complete : eventTrigger)(event);
    }
};

class AnimationUI : public engine::ui::View {
public:
    DECLARE_VIEW(AnimationUI)
    UI(engine::ClipPlayer, mAnima)
    UI(Label, mLabInfo)
    UI_VALUE(int, FINAL_ANIMA_INDEX, 7)  // the tap after this stop ends the story
    UI_ON(OnClickPlay)

    void StartAnima(std::function<void()> callback);

private:
    void OnStageStart(int stage);  // the clip tells it, with the number of the stop
    void holdClip(bool hold);
    void playVoice();
    engine::ui::Typewriter& typewriter();
    std::function<void()> callback_;
    int stage_ = 0, index_ = 0;  // the stop shown, the voice played last
    bool canPlay_ = false;       // a tap counts
    engine::Subscription stops_;
};

class AnimationWindow : public MyWindow {
public:
    DECLARE_VIEW(AnimationWindow)
    struct Param {
        std::function<void()> callback;  // at the end of the story, or when it is skipped
    };
    UI(AnimationUI, ui)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { callback_ = param.as<Param>().callback; }
    void OnOpenWindow() override;
    void OnUnRegisterEvent() override;

private:
    std::function<void()> callback_;
};

class AnimationSkipWindow : public MyWindow {
public:
    DECLARE_VIEW(AnimationSkipWindow)
    using Param = AnimationWindow::Param;
    UI(Node, mWdRightTop)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { callback_ = param.as<Param>().callback; }
    Node* RightTopWidget() const override { return mWdRightTop; }

private:
    std::function<void()> callback_;
};

}  // namespace game
