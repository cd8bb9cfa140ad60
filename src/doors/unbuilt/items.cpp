/*
 * Nothing opens here; a call to either door logs an error with that door's name.
 */
#include "doors/items.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PopShowType::Prize")

void Door::OpenItem(const ItemPtr&) { Unbuilt::Called(); }
void Door::OpenPropertyTips(std::function<void()>) { Unbuilt::Called(); }

}  // namespace game
