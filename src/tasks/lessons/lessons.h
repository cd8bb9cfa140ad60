// The ladder of practice fights: each that is won opens the next.
#pragma once
#include "engine/base/signal.h"
#include "model/fwd.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct LoadTeachAck;
struct TeachCombatAck;
struct TeachResultAck;
}  // namespace NFMsg

namespace game {

struct TeachData;

struct TeachTaskInfo {
    const TeachData* data = nullptr;
    bool canGo = false;
    bool IsFinish = false;        // won
    bool IsCanShowVideo = false;  // tried

    std::string Name() const, Des() const;
    RewardPtr TaskReward() const;  // of the first win; none: its row is missing
    void PlayVideo() const;        // the demonstration
};

class Lessons {
public:
    void Init();
    void Clear() { messages_.UnRegisterAll(); }

    void QueryTeach();
    std::vector<TeachTaskInfo> GetTeachInfo(int level);
    TeachTaskInfo* GetTeachInfoByID(int id);  // none too before the list was first needed
    TeachTaskInfo* OfFight(int combat);
    void StartTeachCombat(int combat);

    bool isFirstQuertTeach = true;  // the server hasn't told of them yet
    int levelToShow = 1;            // when the page opens next: that of the fight that the player comes from
    engine::Action<> actionRefreshTeach;

private:
    void GetTeachInfos();
    void OnLoadTeachAck(const NFMsg::LoadTeachAck& ack);
    void OnTeachCombatAck(const NFMsg::TeachCombatAck& ack);
    void OnTeachResultAck(const NFMsg::TeachResultAck& ack);

    std::vector<TeachTaskInfo> mListTeachInfo;  // by id
    MsgListener messages_;
};

}  // namespace game
