#include "player/player_gifts.h"

#include "core/game_time.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/bits.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/player.wire.h"
#include "schema/tables/shop_rows.wire.h"

namespace game {

void PlayerGifts::Init() {
    messages_.Register(this, &PlayerGifts::OnLevelGiftBuyAck, &PlayerGifts::OnRechargeGiftAck,
                       &PlayerGifts::OnLotteryAck);
    signedIn_ += team.actionAttributeWritten.add([this](AttributeName name, int, int) {
        if (name == AttributeName::free_gift_flag) OnFreeGiftFlag();
    });
    signedIn_ += team.actionUseGift.add([](const std::vector<NFMsg::MsgRewardItem>& given) {
        if (!given.empty()) ShowPrize(given);
    });
}
void PlayerGifts::Clear() {
    messages_.UnRegisterAll();
    signedIn_.clear();
    freeGiftsAsked_.clear();
}

// Are the bits of all rows of this table set? `first` is that of the first row.
template <class Row> static bool allTaken(int flags, int first) {
    const auto count = unsigned(LoaderManager::Instance->GetConfigDataCount<Row>());
    return std::int64_t(flags) == ((std::int64_t(1) << count) - 1) << first;
}

bool PlayerGifts::BuyAllLevelGift() const { return allTaken<LevelGiftData>(team.LevelGiftFlag(), 0); }

bool PlayerGifts::HasFreeGiftFlag(int gift) const {
    return HasBit(team.GetTeamAttribute(AttributeName::free_gift_flag), gift);
}
bool PlayerGifts::HasFreeGift() const {
    for (const auto& gift : LoaderManager::Instance->GetAllConfigData<LevelFreeGiftData>())
        if (gift.needLevel <= team.Level() && !HasFreeGiftFlag(gift.id)) return true;
    return false;
}
bool PlayerGifts::BuyAllFreeGift() const {
    return allTaken<LevelFreeGiftData>(team.GetTeamAttribute(AttributeName::free_gift_flag), 1);
}

bool PlayerGifts::CanBuyWeekGift() const {
    const int day = GameTime::dayOfWeek(GameTime::ServerDataTime());
    const bool weekend = day == 0 || day == 6;
    return weekend && !(team.HasTeamFlag(TeamFlag::weekFreeGift) && team.HasTeamFlag(TeamFlag::weekMoneyGift));
}
std::int64_t PlayerGifts::GetWeekGiftTime() {
    return (GameTime::CurrentTime() / GameTime::daySecond + 1) * GameTime::daySecond;
}

int PlayerGifts::RechargeMoney() const { return team.GetTeamAttribute(AttributeName::recharge_money) * 10; }
bool PlayerGifts::RechargeGiftReceived(int gift) const {
    return HasBit(team.GetTeamAttribute(AttributeName::recharge_reward_flag), gift - 1);
}
bool PlayerGifts::CanReceiveRechargeGift(int gift) const {
    constexpr int open = 2;
    const auto* data = row<RechargeGiftData>(gift);
    return data && team.FirstRechargeFlag() == open && RechargeMoney() >= data->needMoney &&
           !RechargeGiftReceived(gift);
}
bool PlayerGifts::CanReceiveRechargeGift() const {
    for (const auto& gift : LoaderManager::Instance->GetAllConfigData<RechargeGiftData>())
        if (CanReceiveRechargeGift(gift.id)) return true;
    return false;
}
bool PlayerGifts::BuyAllRechargeGift() const {
    return allTaken<RechargeGiftData>(team.GetTeamAttribute(AttributeName::recharge_reward_flag), 0);
}

// ---- requests

void PlayerGifts::LevelGiftBuy(int gift) { Send(NFMsg::LevelGiftBuyReq{.config = gift}); }
void PlayerGifts::FreeGiftBuy(int gift) {
    freeGiftsAsked_.insert(gift);
    Send(NFMsg::FreeGiftBuyReq{.config = gift});
}
void PlayerGifts::WeekGift(bool free) { Send(NFMsg::WeekGiftBuyReq{.free = free ? 1 : 2}); }
void PlayerGifts::RechargeGift(int gift) { Send(NFMsg::RechargeGiftReq{.config = gift}); }
void PlayerGifts::NewbieReward() { Send(NFMsg::NewbieRewardReq{}); }
void PlayerGifts::TurntableGift(bool fateShield) { Send(NFMsg::LotteryReq{.flag = fateShield}); }

// ---- answers. They show what was given: its page may have been closed.

void PlayerGifts::OnFreeGiftFlag() {
    std::erase_if(freeGiftsAsked_, [this](int asked) {
        const auto* gift = HasFreeGiftFlag(asked) ? expectedRow<LevelFreeGiftData>(asked) : nullptr;
        if (gift) ShowPrize(Prizes{.rewards = {gift->reward}});
        return HasFreeGiftFlag(asked);
    });
}
void PlayerGifts::OnLevelGiftBuyAck(const NFMsg::LevelGiftBuyAck& ack) {
    team.SetLevelGiftFlag(ack.flag);
    if (const auto* gift = expectedRow<LevelGiftData>(ack.config)) ShowPrize(Prizes{.rewards = {gift->reward}});
    actionLevelGiftSuccess(ack.config);
}
void PlayerGifts::OnRechargeGiftAck(const NFMsg::RechargeGiftAck& ack) {
    team.SetTeamAttribute(AttributeName::recharge_reward_flag, ack.flag);
    if (const auto* tier = expectedRow<RechargeGiftData>(ack.config)) ShowPrize(Prizes{.rewards = {tier->reward}});
    actionRechargeGiftSuccess(ack.config);
}
void PlayerGifts::OnLotteryAck(const NFMsg::LotteryAck& ack) { updateConfigAndFate(ack.config, ack.fate); }

}  // namespace game
