#include "doors/hero.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PartnerMsgManager")
UNBUILT("PopShowType::PartnerGet")
UNBUILT("PopShowType::ClothGet")
UNBUILT("PopShowType::PartnerTexture")
UNBUILT("PopShowType::PartnerFate")

void Door::OpenPartnerBook() { Unbuilt::Called(); }
void Door::OpenSelectRace(std::function<void()>) { Unbuilt::Called(); }
void Door::OpenPartnerShop(int) { Unbuilt::Called(); }
void Door::OpenCardShop(int) { Unbuilt::Called(); }

}  // namespace game
