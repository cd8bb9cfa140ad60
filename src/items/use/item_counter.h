// How many of a stack: a number to type, minus and plus, least and most.
#pragma once
#include "ui/view_base.h"

namespace game {

class ItemCounter : public engine::ui::View {
public:
    DECLARE_VIEW(ItemCounter)
    UI(Input, mInputNum)
    UI(Node, mGoAdd)
    UI(Node, mGoSub)
    UI_EVENT(change, OnInputChange)
    UI_ON(OnClickMin)
    UI_ON(OnClickMax)

    std::function<void()> changed;
    bool raisesTyped = true;  // a typed number below 1 becomes 1; else 0 is refused and a negative one stays

    int Count() const { return count_; }
    void Set(int count, int max);  // at least 1, at most `max`

    void onCreated() override;

private:
    void step(int to);
    void show(int count);
    int count_ = 1, max_ = 1;
};

}  // namespace game
