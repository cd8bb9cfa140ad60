// A sprite that plays a sheet of equal frames: emoticons of the chat. Frame 0 is at the lower left, rows go up.
#pragma once
#include "engine/ui/sprite.h"

namespace game {

class UIGif : public engine::ui::Sprite {
public:
    DECLARE_COMPONENT(UIGif)
    enum class WrapMode { Default = 0, Once = 1, Loop = 2, PingPong = 4, ClampForever = 8 };
    VALUE(int, horizontalCount, 2)
    VALUE(int, verticalCount, 2)
    VALUE(float, frameTime, 1)  // seconds
    VALUE(WrapMode, wrapMode, WrapMode::Loop)
    void SetFrames(int across, int down, float seconds, WrapMode mode);

    int maxFrame() const { return horizontalCount * verticalCount - 1; }
    int frame() const { return mCurFrame; }
    void Play(std::function<void()> complete = {});  // from the first frame; told at the end of a single run
    void StopFirst() { stopAt(0); }
    void StopFinally() { stopAt(maxFrame()); }

    void onUpdate() override;
    void setNaturalSize() override;
    void fill(engine::ui::Geometry&) override;

private:
    void stopAt(int frame);
    void show(int frame);
    int mCurFrame = 0;
    float mdeltaTime = 0;
    bool pingpongUp = true, stop_ = false;
    engine::ui::Callback<> complete_;
};

}  // namespace game
