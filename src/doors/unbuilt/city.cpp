#include "doors/city.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PopShowType::EventAdd")

engine::Camera* Door::CityCamera() { return nullptr; }
std::vector<int> Door::CityModels() { return {}; }
void Door::OpenMarket() { Unbuilt::Called(); }

void Door::OpenPlayPreview() { Unbuilt::Called(); }
void Door::OpenTestFights() { Unbuilt::Called(); }

}  // namespace game
