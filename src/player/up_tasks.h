// Growth tasks: in each of five lines the player raises one hero, and claims rewards for tasks and for their score.
#pragma once
#include <map>

#include "core/game_data.h"
#include "net/msg_listener.h"
#include "schema/tasks.wire.h"

namespace game {

class TeamManager;

enum class UpTaskType { Copy = 1, Progress = 2, Develop = 3, Rune = 4, Arena = 5 };

class UpTasks final : public IGameData {
public:
    explicit UpTasks(TeamManager& team) : team(team) {}

    // ---- by line; rewards for its score are numbered from 0, and so are its tasks
    int GetUpTaskScore(int type) const { return line(type).score; }
    int GetUpTaskFinishCount(int type) const { return line(type).finishCount; }
    int GetUpTaskSelectedPartner(int type) const { return line(type).partner_config; }
    bool IsReceivedUpTaskScoreReward(int type, int index) const;
    bool IsReceivedSubUpTaskReward(int type, int index) const;
    bool CanReceiveUpTaskReward(int type, int index) const;
    bool CanReceiveSubUpTaskReward(int task) const;  // line * 100 + number from 1
    bool CheckShowUpTaskDot(int type) const;
    bool GetAllShowUpTaskDot() const;

    void QueryUpTaskInfos();
    void SelectUpTaskPartner(int type, int partnerConfig);
    void ReceiveUpTaskScoreReward(int type, int index);
    void ReceiveUpTaskReward(int task);

    engine::Action<> OnQueryUpTasks, OnUpTaskSelectedPartner, OnUpTaskFinished, OnUpTaskReward, OnUpTaskSubReward;

    void Init() override;
    void Clear() override;

private:
    const NFMsg::MsgUpTask& line(int type) const;  // an empty one when the server hasn't told
    void OnQueryUpTaskInfos(const NFMsg::QueryUpTaskInfosAck& ack);
    void OnUpTaskSelectPartner(const NFMsg::UpTaskSelectPartnerAck& ack);
    void OnUpTaskFinish(const NFMsg::UpTaskFinishAck& ack);
    void OnReceiveUpTaskScoreReward(const NFMsg::ReceiveUpTaskScoreRewardAck& ack);
    void OnReceiveUpTaskReward(const NFMsg::ReceiveUpTaskRewardAck& ack);
    void changed(const engine::Action<>& what);

    TeamManager& team;
    std::map<int, NFMsg::MsgUpTask> dicUpTask;
    MsgListener messages_;
};

}  // namespace game
