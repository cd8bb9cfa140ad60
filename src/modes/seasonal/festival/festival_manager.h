// The festival: a hero to summon, gifts for money spent, and a shop that stays open a while after the rest.
#pragma once
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "modes/seasonal/event_period.h"
#include "net/msg_listener.h"
#include "schema/seasonal.wire.h"
#include "shops/shop_goods.h"

namespace game {

struct FestivalGiftData;

class FestivalManager final : public IGameData {
public:
    static inline FestivalManager* Instance = nullptr;
    ~FestivalManager() override;
    void Init() override;
    void Clear() override;

    int FestivalConfig = 0;  // its team dungeon, and the hundreds of its gifts' ids
    int FestivalPartner = 0;
    int FestivalType = 0;  // as avatar frames name it

    // The server's message calls the two ends by each other's names.
    std::int64_t start_time = 0;
    std::int64_t event_end_time = 0;  // of the activities
    std::int64_t end_time = 0;        // of the shop
    EventPeriod Activities() const { return {start_time, event_end_time}; }
    bool IsInTime() const { return Activities().Runs(); }
    bool IsInEventTime() const { return EventPeriod{start_time, end_time}.Runs(); }

    void FestivalSummon();

    // ---- gifts
    std::vector<const FestivalGiftData*> Gifts() const;  // the claimed ones last
    static bool IsClaimed(const FestivalGiftData& gift);
    static bool IsEarned(const FestivalGiftData& gift);
    bool CanReceiveGift() const;
    void FestivalGift(int config);

    // ---- the shop
    void QueryShop();
    void ShopBuy(int config, int count);
    GoodsList ShopList;
    engine::Action<> actionLoadShop;

private:
    void OnFestivalServerAck(const NFMsg::FestivalServerAck& ack);
    void OnLoadShopAck(const NFMsg::LoadFestivalShopAck& ack);
    void OnShopBuyAck(const NFMsg::FestivalShopBuyAck& ack);
    void CheckShopItem() const;

    MsgListener messages_;
    engine::Subscription gold_;
};

}  // namespace game
