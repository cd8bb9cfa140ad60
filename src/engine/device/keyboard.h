#pragma once
#include <string>

namespace engine {

void showKeyboard(bool shown);  // the one on the screen, where there is one

// Keys by their names: "W", "Left"... The window tells which are down.
bool keyHeld(const std::string& key);
void setKeyHeld(const std::string& key, bool held);

}  // namespace engine
