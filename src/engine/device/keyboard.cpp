#include "engine/device/keyboard.h"

#include <SDL2/SDL.h>

#include <set>

namespace engine {

static std::set<std::string> heldKeys;

static bool hasScreenKeyboard() { return SDL_WasInit(SDL_INIT_VIDEO) && SDL_HasScreenKeyboardSupport(); }

void showKeyboard(const Rect& field) {
    if (!hasScreenKeyboard()) return;
    const SDL_Rect place{int(field.x), int(field.y), int(field.width), int(field.height)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void hideKeyboard() {
    if (hasScreenKeyboard()) SDL_StopTextInput();
}

bool keyHeld(const std::string& key) { return heldKeys.contains(key); }

void setKeyHeld(const std::string& key, bool held) {
    if (held)
        heldKeys.insert(key);
    else
        heldKeys.erase(key);
}

}  // namespace engine
