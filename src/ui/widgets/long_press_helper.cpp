#include "ui/widgets/long_press_helper.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/ui/touch.h"

namespace game {

DEFINE_COMPONENT(LongPressHelper)

using engine::Object;

LongPressHelper* LongPressHelper::Get(Object* button, Fun fun, float minSpace, float maxSpace, int addStep) {
    if (!button) return nullptr;
    auto& helper = button->getOrAdd<LongPressHelper>();
    helper.mFun = std::move(fun);
    helper.mMinSpace = minSpace;
    helper.mMaxSpace = maxSpace;
    helper.mAddStep = addStep;
    helper.reset();
    auto& listener = engine::ui::TouchListener::of(*button);
    listener.click = [&helper](Object&) {
        if (helper.mCallCount == 0) helper.call();
        helper.reset();
    };
    // The repeats belong to this very press: they end with it.
    listener.press = [&helper](Object&, bool pressed) {
        helper.stopRoutines();
        if (pressed) {
            helper.reset();
            helper.start(helper.repeat());
        }
    };
    return &helper;
}

void LongPressHelper::reset() {
    mNowCount = 1;
    mCallCount = 0;
}

void LongPressHelper::call() {
    ++mCallCount;
    const int count = mNowCount;
    mNowCount += mAddStep;
    const Fun fun = mFun;  // it may close the window
    fun(object(), count);
}

engine::Routine LongPressHelper::repeat() {
    const engine::Vec3 place = object().position();
    co_await engine::RealSeconds{0.5f};
    float space = mMaxSpace, waited = 0;
    while (object().position() == place) {  // a list may carry the button away
        const float step = engine::clock().deltaTime();
        waited += step;
        if (waited > space) {
            space = std::clamp(space - step, mMinSpace, mMaxSpace);
            waited = 0;
            call();
        }
        co_await engine::NextFrame{};
    }
}

}  // namespace game
