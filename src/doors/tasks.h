// Tasks, achievements and growth rewards.
#pragma once
#include "doors/fwd.h"

namespace game {
enum class FreeGiftPageType { SevenGift = 0, FreeGift = 1, ShareGift = 2, VersionGift = 3 };
}  // namespace game

namespace game::Door {

bool ShowsNewbieTasks();
int NewbieCareer();  // 0: not chosen yet
void CareerSelect(int career);
engine::Subscription OnSelectCareer(std::function<void()> then);

void OpenIntroduction();  // the guide

// ---- for the city
void OpenTasks();
void OpenSign();
void OpenAchievements();
void OpenEarlyTasks();
void OpenCareerTasks();
void OpenProgressReward();  // of the growth tasks
void OpenFreeGift(FreeGiftPageType page);
bool EarlyTaskRewardWaits();  // on any of its days
bool CareerTaskRewardWaits();
engine::Subscription OnNewbieTaskUpdate(std::function<void()> then);  // an early task or a career task

}  // namespace game::Door
