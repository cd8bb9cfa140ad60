/*
 * Hands setup and clearing on to the four task lists and publishes the manager as Instance.
 */
#include "tasks/task_manager.h"

#include "core/generator_type.h"
#include "kit/entrances.h"

namespace game {

static const GameDataEntry<TaskManager> taskManagerEntry{"TaskManager"};

TaskManager::~TaskManager() {
    // A manager that has already been replaced must not reset its successor's pointer.
    if (Instance == this) Instance = nullptr;
}

void TaskManager::Init() {
    Instance = this;
    daily.Init();
    week.Init();
    journeys.Init();
    lessons.Init();
}

void TaskManager::Clear() {
    daily.Clear();
    week.Clear();
    journeys.Clear();
    lessons.Clear();
}

void TaskManager::ToLink(int type, int param) { Entrance::Follow(LinkType(type), param); }

}  // namespace game
