/*
 * Requests go out as messages, and the two Ack handlers that Init registers take the answers.
 * Level and ownership of the advanced track are read from the team's attributes and flags at each
 * call; only the end time and the reward beyond the last level are stored here.
 */
#include "player/battle_pass.h"

#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/tables/task_rows.wire.h"

namespace game {

void BattlePass::Init() {
    messages_.Register(this, &BattlePass::AckQueryBattlePass, &BattlePass::AckReceiveAllBattlePassReward);
}

int BattlePass::BattlePassLevel() const { return team.GetTeamAttribute(AttributeName::battle_pass_level); }
bool BattlePass::IsLegendBattlePass() const { return team.HasTeamFlag(TeamFlag::battlePass); }
// Looked up on first use, then kept. While the lookup yields no item the result is a null pointer,
// and the next call tries again.
const ItemInfoPtr& BattlePass::exBattlePassReward() {
    if (!exceedReward_)
        if (const RewardPtr reward = RewardInfo::NewRewardInfo(BattlePassParamData::Instance.exceedReward))
            if (const auto items = reward->GetAwardItems(); !items.empty()) exceedReward_ = items.front();
    return exceedReward_;
}

void BattlePass::QueryBattlePass() { Send(NFMsg::QueryBattlePassReq{}); }
void BattlePass::ReqBuyBattlePass() { Send(NFMsg::BuyBattlePassReq{}); }
void BattlePass::ReqBuyBattlePassLevel(int levels) { Send(NFMsg::BuyBattlePassLevelReq{.targetLv = levels}); }
void BattlePass::ReqReceiveBattlePassReward(Receive what) {
    Send(NFMsg::ReceiveBattlePassReq{.receiveType = int(what)});
}

void BattlePass::AckQueryBattlePass(const NFMsg::QueryBattlePassAck& ack) { BattlePassEndTime = ack.endtime; }
void BattlePass::AckReceiveAllBattlePassReward(const NFMsg::ReceiveBattlePassAck& ack) {
    if (ack.receiveType == int(Receive::all)) actionReceiveAllBattlePass();
}

}  // namespace game
