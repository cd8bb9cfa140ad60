/*
 * World chat and friends log an error when opened.
 */
#include "doors/social.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::OpenWorldChat() { Unbuilt::Called(); }
void Door::OpenFriends() { Unbuilt::Called(); }

}  // namespace game
