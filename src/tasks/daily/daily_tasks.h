// Today's tasks. Only the server moves one from running to finished to claimed.
#pragma once
#include <map>

#include "core/asked.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct MsgTask;
struct TaskAck;
struct TaskAttrAck;
struct TaskListAck;
}  // namespace NFMsg

namespace game {

struct TaskData;

enum class TaskType { everyDayTask = 0, extraTask = 1 };
enum class TaskAttr { finish = 0, reward = 1, value = 2, liveness = 3 };
// Those that the client acts on; the server knows more.
enum class TaskConditionType { finishAllTask = 1, useEXPForPartner = 8, FinishBraveCount = 12 };

struct TaskInfo {
    static std::optional<TaskInfo> NewTaskInfo(const NFMsg::MsgTask& msg);  // none: it has no row

    std::int64_t id = 0;
    const TaskData* data = nullptr;
    std::int64_t mFinishTime = 0;  // server seconds; 0: none
    int finish = 0, reward = 0, NowValue = 0;

    void SetAttr(TaskAttr attr, int value);  // a claim brings its pop-up
    bool isFinished() const { return finish == 1; }
    bool isReward() const { return reward == 1; }  // claimed
    bool CanClaim() const { return isFinished() && !isReward(); }
    bool Is(TaskConditionType condition) const;
    std::string Name() const, Des() const, Progress() const;
    int LinkType() const;
};

class DailyTasks {
public:
    void Init();
    void Clear();

    void QueryTask(bool connect);  // without `connect`, a known list is told again
    const TaskInfo* GetTask(std::int64_t id) const;
    std::vector<TaskInfo> GetTaskList() const;  // claimable, running, claimed
    void ClearTaskInfo() { isKnown_ = false; }  // to be asked for anew; a claim under way still finds its task
    void SendRewardTask(std::int64_t id);
    engine::Action<const std::vector<TaskInfo>&> actionRefreshTask;

private:
    void OnTaskListAck(const NFMsg::TaskListAck& ack);
    void OnTaskAck(const NFMsg::TaskAck& ack);
    void OnTaskAttrAck(const NFMsg::TaskAttrAck& ack);
    const TaskInfo* store(const NFMsg::MsgTask& msg);

    std::map<std::int64_t, TaskInfo> mDicTaskInfo;
    bool isKnown_ = false;
    Asked asked_;
    MsgListener messages_;
};

}  // namespace game
