#include "engine/device/keyboard.h"

#include <SDL2/SDL.h>

namespace engine {

void showKeyboard(bool shown) {
    if (!SDL_WasInit(SDL_INIT_VIDEO) || !SDL_HasScreenKeyboardSupport()) return;
    shown ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace engine
