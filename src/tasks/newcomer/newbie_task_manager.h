// The two programmes for newer players. The server sends both unasked.
#pragma once
#include "core/game_data.h"
#include "net/msg_listener.h"
#include "tasks/newcomer/task_programme.h"

namespace game {

class NewbieTaskManager final : public IGameData {
public:
    static inline NewbieTaskManager* Instance = nullptr;
    ~NewbieTaskManager() override;
    void Init() override;
    void Clear() override;

    EarlyTasks early;
    CareerTasks career;
    engine::Action<> actionSelectCareer;
    engine::Action<> actionTaskUpdate;  // of either

private:
    void listenToEarlyTasks(), listenToCareerTasks();
    MsgListener messages_;
};

}  // namespace game
