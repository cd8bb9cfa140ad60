// A widget's own sound, for something that happens to it.
#pragma once
#include "engine/ui/view.h"

namespace game {

class UISoundEffect : public engine::Component {
public:
    DECLARE_COMPONENT(UISoundEffect)
    // The numbers stand in templates. Fingers don't hover, so the two of the mouse never come.
    enum class Trigger { OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, Custom, OnShown, OnHidden };
    VALUE(int, trigger, int(Trigger::OnClick))
    VALUE(std::string, clipName, "")

    void Play();  // whatever the trigger
    UI_ON(OnClick)
    UI_EVENT(press, OnPress, bool)
    void onCreated() override;
    void onEnabled() override { when(Trigger::OnShown); }
    void onDisabled() override { when(Trigger::OnHidden); }

private:
    bool canPlay() const;
    void when(Trigger happened) {
        if (trigger == int(happened)) Play();
    }
    bool mIsOver = false;
};

}  // namespace game
