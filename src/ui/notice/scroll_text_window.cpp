/*
 * Lays copies of one text side by side on a strip and slides the strip left until they have
 * passed, then closes the window. Opening works out the strip's target in totalXPos and sets
 * scrollMove; from then on OnUpdate moves the strip each frame until scroll reports arrival.
 * Labels copied for one opening stay in mListLabel, so a later one reuses them.
 */
#include "ui/notice/scroll_text_window.h"

#include "engine/base/clock.h"

namespace game {

DEFINE_VIEW(ScrollTextWindow)

namespace {
constexpr int atMost = 100;  // the server names the count
constexpr float gap = 100;
}  // namespace

void ScrollTextWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent, UIFlagType::ProhibitClose, UIFlagType::LoadingWnd);
    mListLabel.push_back(mLabText);
}

// The target lies as far left of the middle as the start lies right of it, plus one step for each
// copy. A panel 1000 wide and two copies of a text 300 wide: start 500, step 400, target -500 -
// 800 = -1300.
void ScrollTextWindow::OnOpenWindow() {
    const int count = std::min(param_.count, atMost);
    const float startpos = mPanel->width() * 0.5f;
    totalXPos = -startpos;
    // Runs over the larger of the two numbers, so labels left from a longer announcement are
    // switched off too.
    for (int i = 0; i < std::max(count, int(mListLabel.size())); ++i) {
        if (i == int(mListLabel.size())) {
            Node& made = engine::copy(mLabText->object());
            engine::ui::setParent(&made, mTrStr);
            mListLabel.emplace_back(made.get<Label>());
        }
        Label& label = *mListLabel[std::size_t(i)];
        label.object().setActive(i < count);
        if (i >= count) continue;
        label.setText(param_.text);
        const float step = float(label.width()) + gap;
        label.object().setLocalPosition({step * float(i), 0, 0});
        totalXPos -= step;
    }
    mTrStr->setLocalPosition({startpos, 0, 0});
    scrollMove = true;
}

bool ScrollTextWindow::scroll(Node& strip, float target) {
    const float x = strip.localPosition().x, way = target - x;
    if (std::abs(way) <= 1) return true;
    // The step is capped by the way that is left, so a long frame can't carry the strip past its
    // target.
    const float step = std::min(speed * engine::clock().realDeltaTime(), std::abs(way));
    strip.setLocalPosition({x + (way < 0 ? -step : step), 0, 0});
    return false;
}

void ScrollTextWindow::OnUpdate() {
    if (!scrollMove || !scroll(*mTrStr, totalXPos)) return;
    scrollMove = false;
    Close();
}

}  // namespace game
