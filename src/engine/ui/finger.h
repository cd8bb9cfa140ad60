// Touches nodes as a player would: only what can be seen and reached reacts. For tests and for the road that plays
// itself.
#pragma once
#include <string_view>

#include "engine/ui/fwd.h"

namespace engine::ui {

// False, with a line in the log that says why: there is no such node, it is hidden, or something lies over it.
bool tap(Node* node);
bool tap(std::string_view path);  // full path, "UIRoot(Clone)/MailWindow(Clone)/close"
bool drag(Node* node, Vec2 by);   // local units, over ten moves
// Where a finger would hit this node itself, in screen pixels.
bool reach(Node* node, Vec2& pixels);

}  // namespace engine::ui
