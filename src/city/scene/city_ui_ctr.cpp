#include "city/scene/city_ui_ctr.h"

#include "doors/city.h"

namespace game {

DEFINE_COMPONENT(CityUINode)
DEFINE_COMPONENT(CityUICtr)

engine::Camera* Door::CityCamera() { return CityUICtr::Instance ? CityUICtr::Instance->mainCamera.get() : nullptr; }

}  // namespace game
