#include "items/use/item_counter.h"

#include "ui/widget_helpers.h"
#include "ui/widgets/long_press_helper.h"
#include "wire/number.h"

namespace game {

DEFINE_VIEW(ItemCounter)

void ItemCounter::onCreated() {
    LongPressHelper::Get(mGoAdd, [this](Node&, int by) { step(count_ + by); });
    LongPressHelper::Get(mGoSub, [this](Node&, int by) { step(count_ - by); });
}

void ItemCounter::show(int count) {
    count_ = count;
    mInputNum->setQuietly(std::to_string(count));
    if (changed) changed();
}

void ItemCounter::Set(int count, int max) {
    max_ = max;
    show(std::min(std::max(count, 1), max));
}

void ItemCounter::step(int to) {
    GameUtils::PlaySound("click");
    Set(to, max_);
}

void ItemCounter::OnClickMin() { step(1); }
void ItemCounter::OnClickMax() { step(max_); }

void ItemCounter::OnInputChange() {
    const std::string& text = mInputNum->text();
    if (text.empty()) return;
    int typed = 0;
    const bool isNumber = wire::readNumber(text, typed);
    if (isNumber && raisesTyped) return Set(typed, max_);
    show(isNumber && typed != 0 ? std::min(typed, max_) : count_);
}

}  // namespace game
