/*
 * Centres up to three cards, puts further ones to their right, and remembers each node's goal so
 * that calls in every frame don't restart its slide.
 */
#include "modes/eternal/science/sliding_row.h"

#include <algorithm>
#include <utility>

#include "ui/motion/slide.h"

namespace game {

void SlidingRow::Arrange(const std::vector<engine::ui::Node*>& cards) {
    // Two cards start at -160, three or more at -320; a fourth stands at 640.
    int x = (1 - std::min(int(cards.size()), inView)) * step / 2;
    for (engine::ui::Node* card : cards) {
        MoveTo(card, float(x));
        x += step;
    }
}

void SlidingRow::MoveTo(engine::ui::Node* node, float x) {
    const auto [goal, isNew] = goals_.try_emplace(node, x);
    // The exchange stores the new goal and compares the old one in a single step.
    if (isNew || std::exchange(goal->second, x) != x) SlideX(node, x);
}

}  // namespace game
