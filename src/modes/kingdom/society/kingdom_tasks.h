// Things of the bag are handed in for the kingdom: KingdomManager::Instance->tasks.
#pragma once
#include <map>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "model/fwd.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct KingdomTaskAck;
struct LoadKingdomTaskAck;
struct MsgKingdomTask;
}  // namespace NFMsg

namespace game {

class KingdomManager;
struct KingdomTaskData;

struct KingdomTaskInfo {
    const KingdomTaskData* mData = nullptr;
    int count = 0;  // times it was handed in

    bool IsCard() const, IsContract() const;      // what it takes
    std::vector<ItemInfoPtr> Candidates() const;  // the stacks of the bag that it takes
};

class KingdomTasks final : public IGameData {
public:
    explicit KingdomTasks(KingdomManager& kingdom) : kingdom(kingdom) {}
    void Init() override;
    void Clear() override;

    std::vector<KingdomTaskInfo> GetTaskInfoList() const;  // of the highest quality first
    int GetAllTaskCount() const { return taskCount; }      // units that the player has handed in
    int LeftCount() const;                                 // and how many more he may

    void QueryKingdomTask();
    void SubmitKingdomTask(int id, const std::map<int, int>& unitsByItem);
    engine::Action<> actionTaskChange, actionSubmitted;

private:
    void store(const NFMsg::MsgKingdomTask& task);
    void counted(int count);
    void OnLoadKingdomTaskAck(const NFMsg::LoadKingdomTaskAck& ack);
    void OnKingdomTaskAck(const NFMsg::KingdomTaskAck& ack);

    KingdomManager& kingdom;
    std::map<int, KingdomTaskInfo> mDicKingdomTaskInfo;
    int taskCount = 0;
    MsgListener messages_;
};

}  // namespace game
