#include "modes/eternal/results/eternal_animation_window.h"

#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalAnimationWindow)

void EternalAnimationWindow::OnOpenWindow() {
    timers_.StopAll();
    play(0, "ui_boxreward", [this] {
        play(1, "ui_reward", [this] {
            const auto ended = std::exchange(param_.ended, {});
            Close();
            if (ended) ended();
        });
    });
}

void EternalAnimationWindow::play(std::size_t part, const char* sound, std::function<void()> then) {
    for (std::size_t i = 0; i < mListAnis.size(); ++i) mListAnis[i]->object().setActive(i == part);
    engine::ClipPlayer& box = *mListAnis[part];
    const engine::ClipState* clip = box.state(box.defaultClip);
    GameUtils::PlaySound(sound);
    box.play();
    timers_.StartTimer(clip ? clip->length() : 0, TimeMode::Once, std::move(then));
}

}  // namespace game
