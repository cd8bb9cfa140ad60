/*
 * Steps through the frames of a sheet in real time and draws the current one by cutting its
 * rectangle out of the picture. onUpdate picks the next frame, show stores it and asks for a
 * redraw, and fill turns the number into a column and a row.
 */
#include "ui/widgets/ui_gif.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/ui/atlas.h"

namespace game {

DEFINE_COMPONENT(UIGif)

using engine::Vec4;

void UIGif::SetFrames(int across, int down, float seconds, WrapMode mode) {
    horizontalCount = across;
    verticalCount = down;
    frameTime = seconds;
    wrapMode = mode;
    markChanged();
}

void UIGif::Play(std::function<void()> complete) {
    stop_ = false;
    complete_ = std::move(complete);
    show(0);
}

void UIGif::stopAt(int frame) {
    stop_ = true;
    mCurFrame = frame;
    markChanged();
}

void UIGif::show(int frame) {
    mCurFrame = frame;
    // Outside the panel's view the frame still moves on; only the redraw is spared.
    if (const engine::ui::Panel* view = panel(); !view || view->contains(object().position())) markChanged();
}

void UIGif::onUpdate() {
    const WrapMode mode = wrapMode;
    const int last = maxFrame();
    if (stop_ || mode == WrapMode::ClampForever) return;
    // Stands before the test for a single frame, so a sheet of one frame played Once still tells
    // its end.
    if (mode == WrapMode::Once && mCurFrame >= last) {
        stop_ = true;
        return complete_();
    }
    if (last < 1) return;
    mdeltaTime += engine::clock().realDeltaTime();
    if (mdeltaTime < frameTime) return;
    mdeltaTime = 0;
    if (mode == WrapMode::PingPong) {
        // Turns at both ends: three frames run 0, 1, 2, 1, 0, 1.
        if (mCurFrame >= last) pingpongUp = false;
        if (mCurFrame <= 0) pingpongUp = true;
        show(mCurFrame + (pingpongUp ? 1 : -1));
    } else {
        show(mCurFrame >= last ? 0 : mCurFrame + 1);
    }
}

void UIGif::setNaturalSize() {
    Sprite::setNaturalSize();
    setSize(width() / std::max(1, int(horizontalCount)), height() / std::max(1, int(verticalCount)));
}

void UIGif::fill(engine::ui::Geometry& into) {
    const engine::ui::SpriteImage* sheet = image();
    if (!sheet || type() == Type::Sliced) return Sprite::fill(into);
    const Vec4 all = engine::ui::uvOf(*sheet, isBlack());
    const int across = std::max(1, int(horizontalCount)), down = std::max(1, int(verticalCount));
    const float width = (all.z - all.x) / float(across), height = (all.w - all.y) / float(down);
    // With 4 across, frame 5 is column 1 of row 1, both counted from 0.
    const float left = all.x + width * float(mCurFrame % across), low = all.y + height * float(mCurFrame / across);
    const engine::Color tint = isBlack() ? engine::Color() : color();
    fillWith(into, *sheet, {left, low, left + width, low + height}, {tint.r, tint.g, tint.b, 1});
}

}  // namespace game
