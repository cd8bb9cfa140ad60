#pragma once

namespace engine {

void showKeyboard(bool shown);  // the one on the screen, where there is one

}  // namespace engine
