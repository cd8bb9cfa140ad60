// The new-year event (yuandan: New Year's Day): fights wear a boss down, a few of them free each day.
#pragma once
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "modes/seasonal/event_period.h"
#include "net/msg_listener.h"
#include "schema/seasonal.wire.h"
#include "shops/shop_goods.h"

namespace game {

class YuanDanManager final : public IGameData {
public:
    static inline YuanDanManager* Instance = nullptr;
    ~YuanDanManager() override;
    void Init() override;
    void Clear() override { messages_.UnRegisterAll(); }

    EventPeriod period;
    void OpenYuanDanActivity() const;  // to its stage; outside its dates to the city

    // ---- the boss
    void QueryYuanDan();
    engine::Action<> actionQueryMatch;
    int ELongLevel = 0;          // his row
    int YuanDanBossPercent = 0;  // of his life, 10000 is all
    int YuanDanHurtValue = 0;    // dealt by the player
    int YuanDanFreeCount = 0;    // free fights used
    int BossPercent() const { return YuanDanBossPercent < 1 ? 0 : std::max(YuanDanBossPercent / 100, 1); }
    int FreeFightsLeft() const;
    static std::string ReDateTime();  // when they come back

    void OnClickStartBattle();  // asks for a formation and for the price, as needed
    void RechargePartner();     // summons the event's hero

    // ---- the shop
    void QueryShop();
    void ShopBuy(int config);
    GoodsList ShopList;
    engine::Action<> actionLoadShop;

private:
    void OnYuanDanAck(const NFMsg::YuanDanAck& ack);
    void OnServerAck(const NFMsg::YuanDanServerAck& ack);
    void OnBuyCountAck(const NFMsg::YuanDanBuyCountAck& ack);
    void OnCombatEndAck(const NFMsg::YuanDanCombatEndAck& ack);
    void OnShopAck(const NFMsg::YuanDanShopAck& ack);
    void OnShopBuyAck(const NFMsg::YuanDanShopBuyAck& ack);
    void CheckZS() const;  // zs: diamonds
    static void StartBattle();

    bool knowsBoss_ = false;  // the server has answered the last query
    MsgListener messages_;
};

}  // namespace game
