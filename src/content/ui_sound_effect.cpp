#include "content/ui_sound_effect.h"

#include "content/audio_source_manager.h"

namespace game {

DEFINE_COMPONENT(UISoundEffect)

void UISoundEffect::onCreated() {
    // A copy of a living widget brings its bindings along.
    if (const auto* bindings = object().get<engine::ui::Bindings>())
        for (const auto& one : bindings->list)
            if (one.to == this) return;
    engine::ui::Bindings::add(object(), "click", *this, *schema().find("OnClick"));
    engine::ui::Bindings::add(object(), "press", *this, *schema().find("OnPress"));
}
void UISoundEffect::Play() {
    if (AudioSourceManager::Instance && !clipName().empty()) AudioSourceManager::Instance->PlaySound(clipName);
}
bool UISoundEffect::canPlay() const {
    const auto* button = object().get<engine::ui::Button>();
    return enabled() && (!button || button->enabled());
}
void UISoundEffect::OnClick() {
    if (canPlay()) when(Trigger::OnClick);
}
void UISoundEffect::OnPress(bool pressed) {
    if (std::exchange(mIsOver, pressed) != pressed && canPlay()) when(pressed ? Trigger::OnPress : Trigger::OnRelease);
}

}  // namespace game
