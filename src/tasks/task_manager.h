// What stands behind the task window: daily and weekly tasks, journeys and practice fights.
#pragma once
#include "core/game_data.h"
#include "tasks/daily/daily_tasks.h"
#include "tasks/daily/week_tasks.h"
#include "tasks/journeys/journeys.h"
#include "tasks/lessons/lessons.h"

namespace game {

class TaskManager final : public IGameData {
public:
    static inline TaskManager* Instance = nullptr;
    ~TaskManager() override;
    void Init() override;
    void Clear() override;

    DailyTasks daily;
    WeekTasks week;
    Journeys journeys;
    Lessons lessons;

    static void ToLink(int type, int param);  // see kit/entrances.h
};

}  // namespace game
