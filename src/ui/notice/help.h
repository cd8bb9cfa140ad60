// What a "?" answers: a title and a text, with the sound of the button.
#pragma once
#include <string>

namespace game {

void ShowHelp(int titleText, int bodyText);
void ShowHelp(const std::string& title, const std::string& body);

}  // namespace game
