#include "player/up_tasks.h"

#include "engine/base/log.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/bits.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"

namespace game {

static constexpr int lines = int(UpTaskType::Arena);

void UpTasks::Init() {
    messages_.Register(this, &UpTasks::OnQueryUpTaskInfos, &UpTasks::OnUpTaskSelectPartner, &UpTasks::OnUpTaskFinish,
                       &UpTasks::OnReceiveUpTaskScoreReward, &UpTasks::OnReceiveUpTaskReward);
}
void UpTasks::Clear() {
    messages_.UnRegisterAll();
    dicUpTask.clear();
}

const NFMsg::MsgUpTask& UpTasks::line(int type) const {
    static const NFMsg::MsgUpTask none;
    const auto found = dicUpTask.find(type);
    return found == dicUpTask.end() ? none : found->second;
}

bool UpTasks::IsReceivedUpTaskScoreReward(int type, int index) const {
    return HasBit(line(type).receivedScoreRewardIdx, index);
}
bool UpTasks::IsReceivedSubUpTaskReward(int type, int index) const {
    return index >= 0 && HasBit(line(type).receivedSubTasks, index + 1);
}
bool UpTasks::CanReceiveUpTaskReward(int type, int index) const {
    const auto* data = dicUpTask.contains(type) ? row<UpTaskData>(type) : nullptr;
    return data && index < int(data->ScoreAndReward.size()) &&
           line(type).score >= data->ScoreAndReward[std::size_t(index)].first &&
           !IsReceivedUpTaskScoreReward(type, index);
}
bool UpTasks::CanReceiveSubUpTaskReward(int task) const {
    const int type = task / 100;
    const auto* data = dicUpTask.contains(type) ? row<UpTaskSubData>(task) : nullptr;
    return data && line(type).finishCount >= data->paramA && !IsReceivedSubUpTaskReward(type, task % 100 - 1);
}

bool UpTasks::CheckShowUpTaskDot(int type) const {
    const auto* data = row<UpTaskData>(type);
    if (!data) return false;
    for (int index = 0; index < int(data->ScoreAndReward.size()); ++index)
        if (CanReceiveUpTaskReward(type, index)) return true;
    for (int number = 1; number <= data->count; ++number)
        if (CanReceiveSubUpTaskReward(type * 100 + number)) return true;
    return false;
}
bool UpTasks::GetAllShowUpTaskDot() const {
    for (int type = 1; type <= lines; ++type)
        if (CheckShowUpTaskDot(type)) return true;
    return false;
}

// ---- requests

void UpTasks::QueryUpTaskInfos() { Send(NFMsg::QueryUpTaskInfosReq{}); }
void UpTasks::SelectUpTaskPartner(int type, int partnerConfig) {
    Send(NFMsg::UpTaskSelectPartnerReq{.type = type, .partnerConfig = partnerConfig});
}
void UpTasks::ReceiveUpTaskScoreReward(int type, int index) {
    Send(NFMsg::ReceiveUpTaskScoreRewardReq{.type = type, .scoreIdx = index});
}
void UpTasks::ReceiveUpTaskReward(int task) {
    if (task == 0) return engine::error("invalid receivedSubTask config id");
    Send(NFMsg::ReceiveUpTaskRewardReq{.taskConfig = task});
}

// ---- answers

void UpTasks::changed(const engine::Action<>& what) {
    team.OperaNewMsg(CityEventType::UpTask, GetAllShowUpTaskDot());
    what();
}
void UpTasks::OnQueryUpTaskInfos(const NFMsg::QueryUpTaskInfosAck& ack) {
    dicUpTask.clear();
    for (const NFMsg::MsgUpTask& one : ack.upTasks) dicUpTask[one.type] = one;
    changed(OnQueryUpTasks);
}
void UpTasks::OnUpTaskSelectPartner(const NFMsg::UpTaskSelectPartnerAck& ack) {
    dicUpTask[ack.type].partner_config = ack.partner_config;
    changed(OnUpTaskSelectedPartner);
}
void UpTasks::OnUpTaskFinish(const NFMsg::UpTaskFinishAck& ack) {
    dicUpTask[ack.type].finishCount = ack.finishCount;
    changed(OnUpTaskFinished);
}
void UpTasks::OnReceiveUpTaskScoreReward(const NFMsg::ReceiveUpTaskScoreRewardAck& ack) {
    dicUpTask[ack.type].receivedScoreRewardIdx = ack.receivedScoreRewardIdx;
    changed(OnUpTaskReward);
}
void UpTasks::OnReceiveUpTaskReward(const NFMsg::ReceiveUpTaskRewardAck& ack) {
    if (ack.receivedSubTask == 0) return engine::error("invalid receivedSubTask config id");
    dicUpTask[ack.type].receivedSubTasks = ack.receivedSubTask;
    dicUpTask[ack.type].score = ack.score;
    changed(OnUpTaskSubReward);
}

}  // namespace game
