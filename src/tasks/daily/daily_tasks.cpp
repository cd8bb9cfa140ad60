#include "tasks/daily/daily_tasks.h"

#include "content/language_manager.h"
#include "doors/trials.h"
#include "kit/entrances.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/solo_dungeon_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"
#include "tasks/task_looks.h"

namespace game {

static std::string trialNameOf(const TaskData& task) {
    const auto* trial = row<BraveData>(task.conditionParamB);
    return trial ? LanguageManager::GetLanguage(trial->nameLid) : "";
}

std::optional<TaskInfo> TaskInfo::NewTaskInfo(const NFMsg::MsgTask& msg) {
    if (const auto* data = row<TaskData>(msg.config))
        return TaskInfo{msg.id, data, msg.finishTime, msg.finish, msg.isReward, msg.value};
    engine::error("Can not find the TaskData = ", msg.config);
    return std::nullopt;
}

void TaskInfo::SetAttr(TaskAttr attr, int value) {
    if (attr == TaskAttr::finish) finish = value;
    if (attr == TaskAttr::value) NowValue = value;
    if (attr != TaskAttr::reward) return;
    if (reward == 0 && value == 1) ShowClaimedReward(data->rewardID);
    reward = value;
}

bool TaskInfo::Is(TaskConditionType condition) const { return data->conditionType == int(condition); }

std::string TaskInfo::Name() const {
    constexpr int trialOf = 10021;
    if (!Is(TaskConditionType::FinishBraveCount)) return LanguageManager::GetLanguage(data->nameLid);
    return row<BraveData>(data->conditionParamB) ? LanguageManager::GetLanguage(trialOf, trialNameOf(*data)) : "";
}

std::string TaskInfo::Des() const {
    if (Is(TaskConditionType::FinishBraveCount))
        return LanguageManager::GetLanguage(data->desLid, data->conditionParamA, trialNameOf(*data));
    return LanguageManager::GetLanguage(data->desLid, data->conditionParamA);
}

std::string TaskInfo::Progress() const { return engine::join(NowValue, "/", data->conditionParamA); }

int TaskInfo::LinkType() const {
    constexpr int tonics[] = {15, 16, 17};
    const auto owned = [](int item) { return TeamManager::Instance->GetItemCountByConfigID(item) > 0; };
    if (GameSetting::ChannelShowAds && Is(TaskConditionType::useEXPForPartner) && std::ranges::none_of(tonics, owned))
        return int(game::LinkType::video);
    return data->linkType;
}

// ---- the list

void DailyTasks::Init() {
    messages_.Register(this, &DailyTasks::OnTaskListAck, &DailyTasks::OnTaskAck, &DailyTasks::OnTaskAttrAck);
}

void DailyTasks::Clear() { messages_.UnRegisterAll(); }

void DailyTasks::QueryTask(bool connect) {
    if (!connect && isKnown_) return actionRefreshTask(GetTaskList());
    if (asked_.IsFresh(1)) return;
    asked_.Now();
    Send(NFMsg::QueryTaskReq{});
}

void DailyTasks::SendRewardTask(std::int64_t id) { Send(NFMsg::RewardTaskReq{id}); }

const TaskInfo* DailyTasks::GetTask(std::int64_t id) const {
    const auto found = mDicTaskInfo.find(id);
    return found == mDicTaskInfo.end() ? nullptr : &found->second;
}

std::vector<TaskInfo> DailyTasks::GetTaskList() const {
    std::vector<TaskInfo> tasks;
    for (const auto& [id, task] : mDicTaskInfo) tasks.push_back(task);
    std::ranges::stable_sort(tasks, {}, [](const TaskInfo& task) {
        return std::tuple(task.isReward(), !task.isFinished(), -task.data->isExtra, task.data->id);
    });
    return tasks;
}

const TaskInfo* DailyTasks::store(const NFMsg::MsgTask& msg) {
    const auto task = TaskInfo::NewTaskInfo(msg);
    if (!task) return nullptr;
    if (task->Is(TaskConditionType::FinishBraveCount)) Door::RefreshTrials();
    return &(mDicTaskInfo[msg.id] = *task);
}

// Only the page turns the dot off.
static void markIfClaimable(const TaskInfo* task) {
    if (task && task->CanClaim()) TeamManager::Instance->OperaNewMsg(CityEventType::EverydayTask, true);
}

void DailyTasks::OnTaskListAck(const NFMsg::TaskListAck& ack) {
    mDicTaskInfo.clear();
    isKnown_ = true;
    for (const NFMsg::MsgTask& msg : ack.mListTask) markIfClaimable(store(msg));
    actionRefreshTask(GetTaskList());
}

void DailyTasks::OnTaskAck(const NFMsg::TaskAck& ack) {
    if (!ack.mTask) return;
    mDicTaskInfo.erase(ack.mTask->id);
    store(*ack.mTask);
    actionRefreshTask(GetTaskList());
}

void DailyTasks::OnTaskAttrAck(const NFMsg::TaskAttrAck& ack) {
    if (!isKnown_) QueryTask(false);
    if (const auto found = mDicTaskInfo.find(ack.id); found != mDicTaskInfo.end()) {
        found->second.SetAttr(TaskAttr(ack.mTaskAttr), ack.value);
        markIfClaimable(GetTask(ack.id));
    }
    actionRefreshTask(GetTaskList());
}

}  // namespace game
