#include "engine/base/clock.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "engine/ui/unseen.h"
#include "sample/walks/support/interlude.h"
#include "sample/walks/support/play_inside.h"
#include "ui/notice/confirm_window.h"
#include "wire/message.h"
#include "wire/requests.h"

namespace sample {

std::optional<engine::Vec2> Play::restingPlace(const Target& target) {
    constexpr int patience = 300, restless = 30;  // frames; what moves for longer never rests
    std::optional<Vec2> before;
    for (int waited = 0, moving = 0; waited < patience; ++waited) {
        const std::optional<Vec2> now = target.pixel();
        if (now && before && (glm::distance(*now, *before) < 0.5f || ++moving > restless)) return now;
        before = now;
        frames();
    }
    return {};
}

engine::Vec2 Play::aim(const Target& target, Where where) {
    if (const auto at = restingPlace(target)) return *at;
    // In a disturbed walk a menu may have closed meanwhile. Who wants something in it opens it again.
    std::vector<Target> steps = std::exchange(inside_->openers, {});
    const auto last = std::find_if(steps.rbegin(), steps.rend(), [](const Target& step) { return step.pixel(); });
    if (afterStation && last != steps.rend()) {
        steps.erase(steps.begin(), std::prev(last.base()));
        for (const Target& step : steps) tap(step, where);
        if (const auto at = restingPlace(target)) return *at;
    }
    std::string others;
    for (const engine::Object* node : reachableNodes()) others += "\n    " + node->path();
    fail(engine::join("no finger can reach ", target.name(), ", only:", others), where);
}

void Play::press(const Target& target, Where where) {
    const Vec2 at = aim(target, where);
    // Two taps are not meant as a double one.
    while (glm::distance(at, inside_->lastRelease) < 5 &&
           engine::clock().realtime() - inside_->lastReleaseTime <= ui::doubleClickTime)
        frames();
    ui::lookFirst();
    ui::touchDown(Inside::finger, at.x, at.y);
    frames();
}

void Play::moveFinger(Vec2 to) {
    constexpr int steps = 8;
    const ui::Touch* touch = ui::touch(Inside::finger);
    if (!touch) fail("no finger is down");
    const Vec2 from = touch->position;
    for (int step = 1; step <= steps; ++step) {
        const Vec2 at = glm::mix(from, to, float(step) / steps);
        ui::touchMove(Inside::finger, at.x, at.y);
        frames();
    }
}

void Play::moveTo(const Target& target, Where where) { moveFinger(aim(target, where)); }

void Play::release() {
    if (const ui::Touch* touch = ui::touch(Inside::finger)) {
        const Vec2 at = inside_->lastRelease = touch->position;
        inside_->lastReleaseTime = engine::clock().realtime();
        ui::touchUp(Inside::finger, at.x, at.y);
    }
    frames(2);  // a request goes out, its answer is shown
    awaitAnswers();
}

void Play::tap(const Target& target, Where where) {
    press(target, where);
    const std::size_t heard = inside_->requests.size();
    release();
    const bool changes =
        std::any_of(inside_->requests.begin() + std::ptrdiff_t(heard), inside_->requests.end(),
                    [](const std::string& request) { return !wire::findRequest(wire::MessageText(request).id); });
    changes ? inside_->openers.clear() : inside_->openers.push_back(target);
}

void Play::hold(const Target& target, double time, Where where) {
    press(target, where);
    seconds(time);
    release();
}

void Play::drag(const Target& from, const Target& to, Where where) {
    press(from, where);
    moveTo(to, where);
    release();
}

void Play::swipe(const Target& from, Vec2 by, Where where) {
    press(from, where);
    if (const ui::Touch* touch = ui::touch(Inside::finger))
        moveFinger(touch->position + by * ui::screen().pixelsPerUnit());
    release();
}

void Play::type(const Target& input, std::string_view text, Where where) {
    tap(input, where);
    ui::text(text);
    frames();
}

void Play::confirm(Where where) { tap(window<game::ConfirmWindow>(where).mTrOk, where); }

}  // namespace sample
