// Gifts that the player can take or buy once: by level, at the weekend, for what was recharged. And the ticket wheel.
#pragma once
#include <cstdint>
#include <set>

#include "core/game_data.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct LevelGiftBuyAck;
struct LotteryAck;
struct RechargeGiftAck;
}  // namespace NFMsg

namespace game {

class TeamManager;

class PlayerGifts final : public IGameData {
public:
    explicit PlayerGifts(TeamManager& team) : team(team) {}

    bool BuyAllLevelGift() const;
    bool HasFreeGiftFlag(int gift) const;  // taken
    bool HasFreeGift() const;              // one can be taken
    bool BuyAllFreeGift() const;
    bool CanBuyWeekGift() const;
    static std::int64_t GetWeekGiftTime();  // server seconds: the end of today
    int RechargeMoney() const;
    bool RechargeGiftReceived(int gift) const;
    bool CanReceiveRechargeGift() const;
    bool CanReceiveRechargeGift(int gift) const;
    bool BuyAllRechargeGift() const;

    void LevelGiftBuy(int gift);
    void FreeGiftBuy(int gift);
    void WeekGift(bool free);
    void RechargeGift(int gift);
    void NewbieReward();
    void TurntableGift(bool fateShield);

    engine::Action<int> actionLevelGiftSuccess, actionRechargeGiftSuccess;
    engine::Action<int, int> updateConfigAndFate;  // where the wheel stops, and the bond won there

    void Init() override;
    void Clear() override;

private:
    void OnFreeGiftFlag();
    void OnLevelGiftBuyAck(const NFMsg::LevelGiftBuyAck& ack);
    void OnRechargeGiftAck(const NFMsg::RechargeGiftAck& ack);
    void OnLotteryAck(const NFMsg::LotteryAck& ack);

    TeamManager& team;
    MsgListener messages_;
    engine::Subscriptions signedIn_;
    std::set<int> freeGiftsAsked_;  // their only answer is the flag
};

}  // namespace game
