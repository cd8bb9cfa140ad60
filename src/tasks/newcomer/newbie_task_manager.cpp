#include "tasks/newcomer/newbie_task_manager.h"

#include "doors/tasks.h"
#include "engine/base/log.h"
#include "player/city_event.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tasks.wire.h"

namespace game {

static const GameDataEntry<NewbieTaskManager> newbieTaskEntry{"NewbieTaskManager"};

NewbieTaskManager::~NewbieTaskManager() {
    if (Instance == this) Instance = nullptr;
}

void NewbieTaskManager::Init() {
    Instance = this;
    listenToEarlyTasks();
    listenToCareerTasks();
}

void NewbieTaskManager::Clear() {
    early.Day = career.Career = 0;
    career.Show = false;
    early.Clear();
    career.Clear();
    messages_.UnRegisterAll();
}

void NewbieTaskManager::listenToEarlyTasks() {
    messages_.Register<NFMsg::NoviceQueryAck>([this](const NFMsg::NoviceQueryAck& ack) {
        early.Load(ack.day_flag, ack.tasks);
        early.Day = ack.day;
        TeamManager::Instance->SetCityEvent(CityEventType::EarlyGoal, 0, 0, false);
    });
    messages_.Register<NFMsg::NoviceAck>([this](const NFMsg::NoviceAck& ack) {
        if (ack.task) early.Update(*ack.task);
        actionTaskUpdate();
    });
    messages_.Register<NFMsg::NoviceProcessAck>([this](const NFMsg::NoviceProcessAck& ack) {
        if (!early.SetFlag(ack.day, ack.day_flag))
            engine::error("earlytask error! day = ", ack.day, " day_flag = ", ack.day_flag);
    });
}

void NewbieTaskManager::listenToCareerTasks() {
    messages_.Register<NFMsg::CareerTaskQueryAck>([this](const NFMsg::CareerTaskQueryAck& ack) {
        career.Load(ack.career_flag, ack.tasks);
        career.Show = ack.show;
        career.Career = ack.select_career;
        TeamManager::Instance->CheckNewbieTask(false);
    });
    messages_.Register<NFMsg::CareerTaskAck>([this](const NFMsg::CareerTaskAck& ack) {
        if (ack.task) career.Update(*ack.task);
        actionTaskUpdate();
    });
    messages_.Register<NFMsg::CareerTaskProcessAck>([this](const NFMsg::CareerTaskProcessAck& ack) {
        if (!career.SetFlag(ack.career_index, ack.index_flag))
            engine::error("CareerTask error! day = ", ack.career_index, " day_flag = ", ack.index_flag);
    });
    messages_.Register<NFMsg::CareerSelectAck>([this](const NFMsg::CareerSelectAck& ack) {
        career.Career = ack.select_career;
        if (!ack.rewarditem.empty()) ShowPrize(ack.rewarditem);
        TeamManager::Instance->CheckNewbieTask(true);
        actionSelectCareer();
    });
}

// ---- doors

static NewbieTaskManager* newbies() { return NewbieTaskManager::Instance; }

bool Door::ShowsNewbieTasks() { return newbies() && newbies()->career.Show; }
int Door::NewbieCareer() { return newbies() ? newbies()->career.Career : 0; }
void Door::CareerSelect(int career) { newbies()->career.CareerSelect(career); }
bool Door::EarlyTaskRewardWaits() { return newbies() && newbies()->early.RewardNotice(0); }
bool Door::CareerTaskRewardWaits() { return newbies() && newbies()->career.RewardNotice(0); }

engine::Subscription Door::OnSelectCareer(std::function<void()> then) {
    return newbies() ? newbies()->actionSelectCareer.add(std::move(then)) : engine::Subscription();
}

engine::Subscription Door::OnNewbieTaskUpdate(std::function<void()> then) {
    return newbies() ? newbies()->actionTaskUpdate.add(std::move(then)) : engine::Subscription();
}

}  // namespace game
