// Plus and minus buttons: a tap counts one, holding repeats with a growing step.
//     LongPressHelper::Get(mBtnAdd, [this](Node&, int count) { buy(count); });
#pragma once
#include "engine/scene/component.h"
#include "engine/ui/fwd.h"

namespace game {

class LongPressHelper : public engine::Component {
public:
    DECLARE_COMPONENT(LongPressHelper)
    using Fun = std::function<void(engine::Object& button, int count)>;
    // Replaces the click and press handlers that code has set. Intervals are seconds.
    static LongPressHelper* Get(engine::Object* button, Fun fun, float minSpace = 0.1f, float maxSpace = 0.1f,
                                int addStep = 1);

private:
    engine::Routine repeat();
    void call();
    void reset();
    Fun mFun;
    float mMinSpace = 0.1f, mMaxSpace = 0.1f;
    int mAddStep = 1, mNowCount = 1, mCallCount = 0;
};

}  // namespace game
