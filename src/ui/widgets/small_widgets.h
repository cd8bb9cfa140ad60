// A countdown label, a bar whose second fill trails behind, and the switch that shows a password.
#pragma once
#include "core/game_time.h"
#include "engine/ui/controls.h"

namespace game {

// Whole seconds up to a time of the server's clock.
class UICountTime : public engine::Component {
public:
    DECLARE_COMPONENT(UICountTime)
    REF(engine::ui::Label, mLabel)  // none: the one on the node
    DateTime mTargetTime{};
    void SetTargetTime(DateTime time) { mTargetTime = time; }
    void onUpdate() override;
};

class UIProgressBarFade : public engine::ui::Bar {
public:
    DECLARE_COMPONENT(UIProgressBarFade)
    REF(engine::ui::Widget, mFade)
    VALUE(float, FadeSpeed, 1)  // of the whole bar in a second
    float fadeValue() const { return mFadeValue; }
    void onUpdate() override;

private:
    float mFadeValue = -1;  // not shown yet
};

class UIPswInputToggle : public engine::ui::Toggle {
public:
    DECLARE_COMPONENT(UIPswInputToggle)
    REF(engine::ui::Input, ControlInput)
    REF(engine::ui::Sprite, ControlSprite)
    VALUE(std::string, ActiveSprite, "")
    VALUE(std::string, InActiveSprite, "")

protected:
    void onCreated() override;

private:
    void OnToggle(bool shown);
};

// The atlas that holds the pictures with writing in the chosen language.
const char* LanguageAtlasName();

}  // namespace game
