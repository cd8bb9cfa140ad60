#include "doors/city.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PopShowType::EventAdd")

engine::Camera* Door::CityCamera() { return nullptr; }
void Door::OpenMarket() { Unbuilt::Called(); }

}  // namespace game
