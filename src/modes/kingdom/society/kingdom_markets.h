// The kingdom's market and that of the stronghold war: KingdomManager::Instance->markets.
#pragma once
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "shops/shop_goods.h"

namespace NFMsg {
struct KingdomMarketAck;
struct LoadKingdomMarketAck;
struct StrongholdWarShopBuyAck;
struct StrongholdWarShopQueryAck;
}  // namespace NFMsg

namespace game {

struct KingdomShopData;
struct StrongholdShopData;

struct KingdomMarketInfo : ShopGoods {
    KingdomMarketInfo(const KingdomShopData& row, int count);
    const int NeedLevel;  // of the kingdom's market
    bool IsLocked() const;
};

struct StrongholdMarketInfo : ShopGoods {
    StrongholdMarketInfo(const StrongholdShopData& row, int count);
    const int NeedLevel;  // of the player
    const int NeedRank;   // of the kingdom in the last war: this, or better
    const int ShowOrder;
    bool LevelAllows() const, RankAllows() const;
};

class KingdomMarkets final : public IGameData {
public:
    void Init() override;
    void Clear() override;

    // ---- for kingdom gold
    void QueryMarket();
    void BuyMarket(int id, int count);
    std::vector<GoodsPtr> MarketList() const;  // as it is shown: what is locked comes last
    std::int64_t MarketTime() const { return market_refresh_time; }
    engine::Action<> actionLoadMarket;

    // ---- for stronghold points
    void StrongholdMarketQuery();
    void StrongholdMarketBuyReq(int id, int count);
    std::vector<GoodsPtr> StrongholdMarketList() const;  // as it is shown: what can be had comes first
    bool ShowStrongholdShopDot();                        // something can be bought; the city's dot follows
    int StrongholdRank = 0;
    engine::Action<> actionQueryStrongholdMarket;

private:
    void OnLoadKingdomMarketAck(const NFMsg::LoadKingdomMarketAck& ack);
    void OnKingdomMarketAck(const NFMsg::KingdomMarketAck& ack);
    void OnLoadStrongholdMarketAck(const NFMsg::StrongholdWarShopQueryAck& ack);
    void OnStrongholdMarketBuyAck(const NFMsg::StrongholdWarShopBuyAck& ack);

    GoodsOf<KingdomMarketInfo> mDicKingdomMarketInfo;
    GoodsOf<StrongholdMarketInfo> mDicStrongholdMarketInfo;
    std::int64_t market_refresh_time = 0;
    MsgListener messages_;
};

}  // namespace game
