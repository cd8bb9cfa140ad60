/*
 * Newbie tasks are hidden and no early or career reward waits, while opening a page or querying
 * achievements logs an error. The three subscriptions drop their callbacks, so neither a chosen
 * career nor loaded achievements are ever announced.
 */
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
// 0 for as long as this stands, since CareerSelect() stores nothing.
int Door::NewbieCareer() { return 0; }
void Door::CareerSelect(int) { Unbuilt::Called(); }
engine::Subscription Door::OnSelectCareer(std::function<void()>) { return {}; }

void Door::OpenTasks() { Unbuilt::Called(); }
void Door::OpenSign() { Unbuilt::Called(); }
void Door::QueryAchievements() { Unbuilt::Called(); }
// QueryAchievements() logs instead of asking, so no load would come to report.
engine::Subscription Door::OnAchievementsLoaded(std::function<void()>) { return {}; }
void Door::OpenAchievements() { Unbuilt::Called(); }
void Door::OpenEarlyTasks() { Unbuilt::Called(); }
void Door::OpenCareerTasks() { Unbuilt::Called(); }
void Door::OpenProgressReward() { Unbuilt::Called(); }
void Door::OpenFreeGift(FreeGiftPageType) { Unbuilt::Called(); }
bool Door::EarlyTaskRewardWaits() { return false; }
bool Door::CareerTaskRewardWaits() { return false; }
engine::Subscription Door::OnNewbieTaskUpdate(std::function<void()>) { return {}; }

}  // namespace game
