/*
 * Builds the set of services on first use; the plain exit quits the world.
 */
#include "account/outside/outside_services.h"

#include "engine/scene/world.h"

namespace game {

void ChannelService::exit() { engine::world().quit(); }

OutsideServices& outside() {
    static OutsideServices all;
    return all;
}

}  // namespace game
