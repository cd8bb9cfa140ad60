// What devices tell the interface; tests use it too. Positions are pixels from the lower left corner of the screen.
#pragma once
#include <string_view>

#include "engine/ui/controls.h"

namespace engine {
struct WindowInput;
}

namespace engine::ui {

void listenTo(WindowInput& window);  // from now on the interface hears what its window hears

void touchDown(int id, float x, float y);  // 0 and above; the mouse is 0
void touchMove(int id, float x, float y);
void touchUp(int id, float x, float y);
void cancelTouches();  // the screen is lost, or changes: all end, and none is let go
bool isCancelled();    // the current touch: its node hears that it isn't pressed any more, and nothing else
// Said at the press, by nodes that repeat or show a tip while the finger rests: after a long press no click follows.
void holdIsNoClick();
// Said at the press, by a list that it stops: nothing in it was meant.
void stopIsNoClick();
void wheel(float x, float y, float delta);
void text(std::string_view typed);
void key(Input::Key key);

}  // namespace engine::ui
