#include "tasks/daily/week_tasks.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"
#include "tasks/task_looks.h"

namespace game {

bool WeekTaskInfo::isFinished() const { return mNowValue >= data->times; }
int WeekTaskInfo::NowLiveness() const { return mNowValue * data->everyActive; }
int WeekTaskInfo::MaxLiveness() const { return data->times * data->everyActive; }
std::string WeekTaskInfo::NowPrograssStr() const { return engine::join(mNowValue, "/", data->times); }
std::string WeekTaskInfo::NowLivenessStr() const { return engine::join(NowLiveness(), "/", MaxLiveness()); }

std::string WeekTaskInfo::GetDes() const {
    const auto field = [this](std::string_view name) {
        return name == "times" ? std::to_string(data->times) : std::string(name);
    };
    return Utils::GetFormatStr(LanguageManager::GetLanguage(data->desLid), field, "");
}

void WeekTasks::Init() {
    messages_.Register(this, &WeekTasks::OnWeekTaskQueryAck, &WeekTasks::OnWeekTaskAttrAck,
                       &WeekTasks::OnWeekTaskRewardAck);
}

void WeekTasks::WeekTaskQuery() {
    if (asked_.IsFresh(1)) return;
    asked_.Now();
    Send(NFMsg::WeekTaskQueryReq{});
}

std::vector<WeekTaskInfo> WeekTasks::GetWeekTaskList() const {
    std::vector<WeekTaskInfo> tasks;
    for (const auto& [id, task] : mDicWeekTaskInfo) tasks.push_back(task);
    std::ranges::stable_sort(tasks, {},
                             [](const WeekTaskInfo& task) { return std::pair(task.isFinished(), task.data->id); });
    return tasks;
}

int WeekTasks::WeekTaskTotalActiveCount() const {
    int total = 0;
    for (const auto& [id, task] : mDicWeekTaskInfo) total += task.NowLiveness();
    return total;
}

float WeekTasks::WeekTaskPercent() const { return BarShare(WeekTaskTotalActiveCount(), GetWeekMaxActive()); }

// ---- tiers

int WeekTasks::GetWeekMaxActive() {
    int most = 0;
    for (const auto& tier : LoaderManager::Instance->GetAllConfigData<ActivetyRewardData>())
        most = std::max(most, tier.active);
    return most;
}

int WeekTasks::GetWeekRewarActive(int tier) {
    const auto* data = row<ActivetyRewardData>(tier);
    return data ? data->active : 0;
}

float WeekTasks::GetWeekRewardPercent(int tier) { return BarShare(GetWeekRewarActive(tier), GetWeekMaxActive()); }

bool WeekTasks::CanRewardWeekTask(int tier) const {
    const auto* data = row<ActivetyRewardData>(tier);
    return data && WeekTaskTotalActiveCount() >= data->active && !IsWeekReward(tier);
}

bool WeekTasks::IsShowDot() const {
    for (const auto& tier : LoaderManager::Instance->GetAllConfigData<ActivetyRewardData>())
        if (CanRewardWeekTask(tier.id)) return true;
    return false;
}

void WeekTasks::RefreshDot() const { TeamManager::Instance->OperaNewMsg(CityEventType::WeekTask, IsShowDot()); }
void WeekTasks::WeekTaskReward(int tier) { Send(NFMsg::WeekTaskRewardReq{tier}); }

// ---- answers

void WeekTasks::OnWeekTaskQueryAck(const NFMsg::WeekTaskQueryAck& ack) {
    for (const NFMsg::MsgWeekTask& msg : ack.weektasks) {
        if (const auto known = mDicWeekTaskInfo.find(msg.id); known != mDicWeekTaskInfo.end())
            known->second.mNowValue = msg.value;
        else if (const auto* data = row<ActivetyData>(msg.config))
            mDicWeekTaskInfo[msg.id] = {data, msg.value};
        else
            engine::error("Can not find the ActivetyData = ", msg.config);
    }
    WeekReTime = ack.retime;
    WeekRewardFlag = ack.rewardFlag;
    RefreshDot();
    actionRefreshWeekTask();
}

void WeekTasks::OnWeekTaskAttrAck(const NFMsg::WeekTaskAttrAck& ack) {
    if (const auto known = mDicWeekTaskInfo.find(ack.id); known != mDicWeekTaskInfo.end())
        known->second.mNowValue = ack.value;
    else
        WeekTaskQuery();
    RefreshDot();
    actionRefreshWeekTask();
}

void WeekTasks::OnWeekTaskRewardAck(const NFMsg::WeekTaskRewardAck& ack) {
    const int old = std::exchange(WeekRewardFlag, ack.rewardFlag);
    const int tier = TeamManager::getRewardIndex(old, ack.rewardFlag);
    if (const auto* data = row<ActivetyRewardData>(tier)) ShowClaimedReward(data->reward);
    RefreshDot();
    actionWeekTaskReward(tier);
}

}  // namespace game
