// A box shakes and opens; then the window closes by itself.
#pragma once
#include "engine/scene/clips.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class EternalAnimationWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(EternalAnimationWindow)
    struct Param {
        std::function<void()> ended;
    };
    UI_LIST(engine::ClipPlayer, mListAnis, {2})  // on the closed box, and on the open one

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override { timers_.StopAll(); }

private:
    void play(std::size_t part, const char* sound, std::function<void()> then);
    Param param_;
};

}  // namespace game
