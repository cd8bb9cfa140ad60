// For pages at the side of the screen, which fold when the player taps elsewhere.
#pragma once

namespace engine {
class Object;
}

namespace game {

class MyWindow;

// Neither in the page or another of the chat, nor in a pop-up that has come above it: that is answered first.
bool IsElsewhere(const engine::Object& tapped, const MyWindow& page);

}  // namespace game
