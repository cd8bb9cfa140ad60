// The season track of rewards: a free one, and an advanced one that the player can buy.
#pragma once
#include <cstdint>

#include "core/game_data.h"
#include "model/fwd.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct QueryBattlePassAck;
struct ReceiveBattlePassAck;
}  // namespace NFMsg

namespace game {

class TeamManager;

class BattlePass final : public IGameData {
public:
    explicit BattlePass(TeamManager& team) : team(team) {}

    std::int64_t BattlePassEndTime = 0;  // server seconds
    int BattlePassLevel() const;
    bool IsLegendBattlePass() const;          // the player has the advanced one
    const ItemInfoPtr& exBattlePassReward();  // for each level beyond the last one

    void QueryBattlePass();
    void ReqBuyBattlePass();
    void ReqBuyBattlePassLevel(int levels);
    enum class Receive { nextFree = 1, nextAdvanced = 2, all = 3 };
    void ReqReceiveBattlePassReward(Receive what);
    engine::Action<> actionReceiveAllBattlePass;

    void Init() override;
    void Clear() override { messages_.UnRegisterAll(); }

private:
    void AckQueryBattlePass(const NFMsg::QueryBattlePassAck& ack);
    void AckReceiveAllBattlePassReward(const NFMsg::ReceiveBattlePassAck& ack);

    TeamManager& team;
    ItemInfoPtr exceedReward_;
    MsgListener messages_;
};

}  // namespace game
