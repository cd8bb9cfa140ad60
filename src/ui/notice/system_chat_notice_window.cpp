/*
 * Shows queued texts one after another on two labels that take turns. ShowNotice shows a text at
 * once if none waits and the last change is long enough ago; otherwise it queues it, and OnUpdate
 * fetches it later. show writes the new text to the hidden label and lets both rise, or just sets
 * the visible one if the background has gone. bOnTop tells which label is the visible one: B if
 * true.
 */
#include "ui/notice/system_chat_notice_window.h"

#include "engine/base/clock.h"
#include "ui/motion/curve.h"

namespace game {

DEFINE_VIEW(SystemChatNoticeWindow)

namespace {
// RemoveBJTime is longer than ChangeTime, so the background is still up when the next queued text
// comes, and that text rises in.
constexpr float NotiperYSpace = 35, RemoveBJTime = 5, ChangeTime = 3;
constexpr std::size_t linesAtMost = 25;  // waiting texts; the oldest go

void place(engine::ui::Label& label, float x, float y) { label.object().setLocalPosition({x, y, 0}); }
}  // namespace

void SystemChatNoticeWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent);
    mTraBJ->setActive(false);
    moveTimer = Curve::GenerInstanceID();
    leftMoveTimer = Curve::GenerInstanceID();
}

void SystemChatNoticeWindow::ShowNotice(const std::string& text) {
    // The queue must be empty as well, or a new text would overtake those that wait.
    if (mQueueStr.empty() && engine::clock().realtime() - mUpdateLastTime > ChangeTime) return show(text);
    mQueueStr.push_back(text);
    if (mQueueStr.size() > linesAtMost) mQueueStr.pop_front();
}

void SystemChatNoticeWindow::OnUpdate() {
    if (!mQueueStr.empty() && engine::clock().realtime() - mUpdateLastTime > ChangeTime) {
        const std::string text = std::move(mQueueStr.front());
        mQueueStr.pop_front();
        show(text);
    }
    if (removetimer > 0) removetimer -= engine::clock().realDeltaTime();
    mTraBJ->setActive(removetimer > 0);
}

void SystemChatNoticeWindow::show(const std::string& text) {
    mUpdateLastTime = engine::clock().realtime();
    // Has to be read before the timer is set again at the end.
    const bool changes = removetimer > 0;
    const engine::Handle<Label> up = bOnTop ? mLabTextB : mLabTextA, down = bOnTop ? mLabTextA : mLabTextB;
    // An earlier long text may have left its label shifted sideways, so both start again from x 0.
    place(*up, 0, up->object().localPosition().y);
    place(*down, 0, down->object().localPosition().y);
    down->setText(text);
    up->object().setActive(true);
    down->object().setActive(changes);

    Curve::RemoverCurve(leftMoveTimer);
    const int room = int(down->object().getInParents<engine::ui::Panel>()->width()) - 20;
    // Half of what sticks out on both sides. With a room of 380 and a text 500 wide that is 60,
    // and the label slides from 60 to -60. The text is measured on down, which has it in either
    // case; up may still show the previous one.
    if (const int excess = (down->width() - room) / 2; excess > 0) {
        const engine::Handle<Label> moving = changes ? down : up;
        const auto move = [moving](float x) { place(*moving, x, moving->object().localPosition().y); };
        move(float(excess));
        Curve::StartCurve({&object(), leftMoveTimer}, Ease::Type::Linear, float(excess), float(-excess), 2, move, {},
                          0.5f);
    }
    if (changes)
        Curve::StartCurve(
            {&object(), moveTimer}, Ease::Type::Linear, 0, NotiperYSpace, 0.5f,
            [up, down](float y) {
                place(*up, up->object().localPosition().x, y);
                place(*down, down->object().localPosition().x, y - NotiperYSpace);
            },
            [this, up, text] {
                // The labels swap roles only when the rise has ended. The old one is hidden and
                // parked one line lower, ready to bring in the next text.
                bOnTop = !bOnTop;
                up->object().setActive(false);
                up->setText(text);
                place(*up, 0, -NotiperYSpace);
            });
    else
        up->setText(text);
    removetimer = RemoveBJTime;
}

}  // namespace game
