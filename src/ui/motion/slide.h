// Slides panels in and out. A node has one slide an axis: a new one replaces the one that runs, without its callback.
#pragma once
#include <functional>

#include "engine/ui/fwd.h"

namespace game {

// From where it stands, in GameUtils::slideTime. Without a node nothing happens.
void SlideX(engine::ui::Node* node, float x, std::function<void()> done = {});
void SlideY(engine::ui::Node* node, float y, std::function<void()> done = {});
// At once.
void PlaceX(engine::ui::Node* node, float x);
void PlaceY(engine::ui::Node* node, float y);

}  // namespace game
