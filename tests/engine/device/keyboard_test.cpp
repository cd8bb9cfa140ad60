// The keyboard on a phone's screen: the library's own functions are replaced for the whole program.
#include <SDL2/SDL.h>

#include "engine/device/window.h"
#include "engine/ui/controls.h"
#include "tests/engine/ui/interface.h"

static bool shown = false;
static SDL_Rect place{};
extern "C" {
SDL_bool SDL_HasScreenKeyboardSupport() { return SDL_TRUE; }
void SDL_StartTextInput() { shown = true; }
void SDL_StopTextInput() { shown = false; }
void SDL_SetTextInputRect(const SDL_Rect* field) { place = *field; }
}

namespace engine::ui {
namespace {

using ScreenKeyboard = Interface;

TEST_F(ScreenKeyboard, ComesForTheFieldAndAgainWhenThePlayerHasPutItAway) {
    const Window phone("", 64, 36, true);
    Node& field = area("chat", root, {100, -200, 0}, {200, 40});
    field.add<Sprite>().setSize(200, 40);
    field.add<Input>();
    frames(1);
    for (int time = 0; time < 2; ++time) {
        click({100, -200});
        EXPECT_TRUE(shown);
        // Stands for the player putting the keyboard away. The field is not told, so a click on it
        // must ask for the keyboard again.
        shown = false;
        frames(30);
    }
    // The field's left edge, 100 - 200 / 2 = 0, is the middle of the screen, here 960. Sizes grow
    // by 1.5, so 200 x 40 becomes 300 x 60, and the top edge, 180 below the middle, comes to 270
    // below 540.
    EXPECT_EQ(place.x, 960);
    EXPECT_EQ(place.y, 540 + 270);
    EXPECT_EQ(place.w, 300);
    EXPECT_EQ(place.h, 60);
    click({-300, 100});
    EXPECT_FALSE(shown);
}

}  // namespace
}  // namespace engine::ui
