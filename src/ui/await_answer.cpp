#include "ui/await_answer.h"

#include "core/sign_in_reset.h"
#include "engine/base/clock.h"
#include "engine/ui/event.h"
#include "engine/ui/touch.h"

namespace game::Awaited {

namespace {

struct {
    engine::Subscriptions answers;
    engine::Subscription taps;
    std::int64_t since = 0;  // the frame
} awaited;

const SignInReset forgetsTheLastPlayer([] { End(); });

bool isButton(const engine::ui::Node& node) {
    const auto* listener = node.get<engine::ui::TouchListener>();
    return (listener && listener->click) || engine::ui::Bindings::has(node, "click");
}

}  // namespace

void Begin(engine::Subscription answer) {
    const std::int64_t now = engine::clock().frameCount();
    if (std::exchange(awaited.since, now) != now) End();
    awaited.answers += std::move(answer);
    awaited.taps = engine::ui::touchEvents().click.add([](engine::ui::Node* node) {
        if (isButton(*node)) End();
    });
}

void End() {
    awaited.answers.clear();
    awaited.taps.end();
}

void OnWindowOpens() {
    if (engine::ui::currentTouch() && engine::clock().frameCount() != awaited.since) End();
}

}  // namespace game::Awaited
