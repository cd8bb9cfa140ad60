// The cards of a pop-up, side by side. When one goes, the others close up.
#pragma once
#include <map>
#include <vector>

#include "engine/ui/fwd.h"

namespace game {

class SlidingRow {
public:
    static constexpr int step = 320, inView = 3;  // what is beyond those stands to the right

    void Reset() { goals_.clear(); }
    void Arrange(const std::vector<engine::ui::Node*>& cards);  // for every frame
    void MoveTo(engine::ui::Node* node, float x);               // starts a slide only to a new place

private:
    std::map<const engine::ui::Node*, float> goals_;
};

}  // namespace game
