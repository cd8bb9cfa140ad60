#include "doors/eternal.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("EternalManager")
UNBUILT("ECityMapManager")
UNBUILT("EternalStage")
UNBUILT("BattleType::eternal")

void Door::OpenEternal() { Unbuilt::Called(); }
int Door::EternalAttribute(AttributeName) { return 0; }
engine::Subscription Door::OnEternalAttributeChange(std::function<void()>) { return {}; }
void Door::EndEternalRun() { Unbuilt::Called(); }

}  // namespace game
