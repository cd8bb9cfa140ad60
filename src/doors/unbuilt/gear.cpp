#include "doors/gear.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::ShowRune(const IItemInfo&) { Unbuilt::Called(); }

}  // namespace game
