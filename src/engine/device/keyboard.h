#pragma once
#include <string>

#include "engine/base/math.h"

namespace engine {

// The one on the screen, where there is one. The system keeps the field in sight: pixels from the upper left.
void showKeyboard(const Rect& field);
void hideKeyboard();

// Keys by their names: "W", "Left"... The window tells which are down.
bool keyHeld(const std::string& key);
void setKeyHeld(const std::string& key, bool held);

}  // namespace engine
