#include "engine/device/keyboard.h"

#include <SDL2/SDL.h>

#include <set>

namespace engine {

static std::set<std::string> heldKeys;

void showKeyboard(bool shown) {
    if (!SDL_WasInit(SDL_INIT_VIDEO) || !SDL_HasScreenKeyboardSupport()) return;
    shown ? SDL_StartTextInput() : SDL_StopTextInput();
}

bool keyHeld(const std::string& key) { return heldKeys.contains(key); }

void setKeyHeld(const std::string& key, bool held) {
    if (held)
        heldKeys.insert(key);
    else
        heldKeys.erase(key);
}

}  // namespace engine
