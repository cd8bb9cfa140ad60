#include "doors/tasks.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("TaskManager")
UNBUILT("AchievementManager")
UNBUILT("NewbieTaskManager")
UNBUILT("PopShowType::Achieve")
UNBUILT("PopShowType::VersionGiftPage")
UNBUILT("PopShowType::Sign")

bool Door::ShowsNewbieTasks() { return false; }
int Door::NewbieCareer() { return 0; }
void Door::CareerSelect(int) { Unbuilt::Called(); }
engine::Subscription Door::OnSelectCareer(std::function<void()>) { return {}; }

}  // namespace game
