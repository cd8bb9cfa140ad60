// The web and store services of the game.
#pragma once

namespace engine {
class Object;
}

namespace game {

// Puts them on the application object, and tells the modules below how to reach them.
void StartServices(engine::Object& application);

}  // namespace game
