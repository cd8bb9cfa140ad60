// The week's activity. Its tasks aren't claimed: their points add up, and tiers of that sum are.
#pragma once
#include <map>

#include "core/asked.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct WeekTaskAttrAck;
struct WeekTaskQueryAck;
struct WeekTaskRewardAck;
}  // namespace NFMsg

namespace game {

struct ActivetyData;

struct WeekTaskInfo {
    const ActivetyData* data = nullptr;
    int mNowValue = 0;  // completions

    bool isFinished() const;
    int NowLiveness() const, MaxLiveness() const;  // activity points
    std::string NowPrograssStr() const, NowLivenessStr() const, GetDes() const;
};

class WeekTasks {
public:
    void Init();
    void Clear() { messages_.UnRegisterAll(); }

    void WeekTaskQuery();
    std::vector<WeekTaskInfo> GetWeekTaskList() const;  // the finished ones last
    int WeekTaskTotalActiveCount() const;
    float WeekTaskPercent() const;
    std::int64_t WeekTaskRetime() const { return WeekReTime; }  // when the week begins anew
    engine::Action<> actionRefreshWeekTask;

    // ---- tiers, by their id
    static int GetWeekMaxActive();
    static int GetWeekRewarActive(int tier);
    static float GetWeekRewardPercent(int tier);
    bool IsWeekReward(int tier) const { return unsigned(WeekRewardFlag) >> (unsigned(tier) % 32) & 1; }  // claimed
    bool CanRewardWeekTask(int tier) const;
    bool IsShowDot() const;
    void RefreshDot() const;
    void WeekTaskReward(int tier);
    engine::Action<int> actionWeekTaskReward;

private:
    void OnWeekTaskQueryAck(const NFMsg::WeekTaskQueryAck& ack);
    void OnWeekTaskAttrAck(const NFMsg::WeekTaskAttrAck& ack);
    void OnWeekTaskRewardAck(const NFMsg::WeekTaskRewardAck& ack);

    std::map<std::int64_t, WeekTaskInfo> mDicWeekTaskInfo;  // none is ever removed
    int WeekRewardFlag = 0;
    std::int64_t WeekReTime = 0;
    Asked asked_;
    MsgListener messages_;
};

}  // namespace game
