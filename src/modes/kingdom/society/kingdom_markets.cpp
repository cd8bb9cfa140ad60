#include "modes/kingdom/society/kingdom_markets.h"

#include <algorithm>
#include <map>

#include "modes/kingdom/kingdom_manager.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/kingdom.wire.h"
#include "schema/stronghold.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {

// Of two entries for one place the later counts.
template <class Info, class Row>
static void loadMarket(GoodsList& market, const std::vector<NFMsg::MsgShopItem>& items) {
    std::map<int, NFMsg::MsgShopItem> byPlace;
    for (const NFMsg::MsgShopItem& one : items) byPlace[one.shopPos] = one;
    market.Clear();
    for (const auto& [place, one] : byPlace)
        if (GoodsPtr goods = MakeGoods<Info, Row>(one)) market.Add(std::move(goods));
}

KingdomMarketInfo::KingdomMarketInfo(const KingdomShopData& row, int count)
    : ShopGoods({row.id, row.itemid, row.price, AttributeName::kingdom_gold}, count), NeedLevel(row.needLevel) {}

bool KingdomMarketInfo::IsLocked() const { return NeedLevel > KingdomManager::Instance->Limits().shopLevel; }

StrongholdMarketInfo::StrongholdMarketInfo(const StrongholdShopData& row, int count)
    : ShopGoods({row.id, row.itemid, row.price, AttributeName::stronghold_point}, count),
      NeedLevel(row.needLevel),
      NeedRank(row.needRank),
      ShowOrder(row.showOrder) {}

bool StrongholdMarketInfo::LevelAllows() const { return NeedLevel <= TeamManager::Instance->Level(); }
bool StrongholdMarketInfo::RankAllows() const { return NeedRank >= KingdomManager::Instance->markets->StrongholdRank; }

void KingdomMarkets::Init() {
    messages_.Register(this, &KingdomMarkets::OnLoadKingdomMarketAck, &KingdomMarkets::OnKingdomMarketAck,
                       &KingdomMarkets::OnLoadStrongholdMarketAck, &KingdomMarkets::OnStrongholdMarketBuyAck);
}

void KingdomMarkets::Clear() {
    mDicKingdomMarketInfo.Clear();
    messages_.UnRegisterAll();
}

// ---- for kingdom gold

void KingdomMarkets::QueryMarket() { Send(NFMsg::KingdomMarketQueryReq{}); }
void KingdomMarkets::BuyMarket(int id, int count) {
    Send(NFMsg::KingdomMarketBuyReq{.shopPos = id, .buyCount = count});
}

std::vector<GoodsPtr> KingdomMarkets::MarketList() const {
    auto all = mDicKingdomMarketInfo.Entries();
    std::ranges::sort(all, {}, [](const auto& one) {
        const bool locked = one->IsLocked();
        return std::tuple(locked, locked ? one->NeedLevel : 0, one->Quality(), one->NeedLevel, one->ConfigID());
    });
    return {all.begin(), all.end()};
}

void KingdomMarkets::OnLoadKingdomMarketAck(const NFMsg::LoadKingdomMarketAck& ack) {
    loadMarket<KingdomMarketInfo, KingdomShopData>(mDicKingdomMarketInfo, ack.shopitems);
    market_refresh_time = ack.refreshTime;
    actionLoadMarket();
}

void KingdomMarkets::OnKingdomMarketAck(const NFMsg::KingdomMarketAck& ack) {
    if (mDicKingdomMarketInfo.SetLeft(ack.shoppos, ack.leftcount)) actionLoadMarket();
}

// ---- for stronghold points

void KingdomMarkets::StrongholdMarketQuery() { Send(NFMsg::StrongholdWarShopQueryReq{}); }
void KingdomMarkets::StrongholdMarketBuyReq(int id, int count) {
    Send(NFMsg::StrongholdWarShopBuyReq{.config = id, .count = count});
}

std::vector<GoodsPtr> KingdomMarkets::StrongholdMarketList() const {
    auto all = mDicStrongholdMarketInfo.Entries();
    std::ranges::stable_sort(
        all, {}, [](const auto& one) { return std::tuple(one->SoldOut(), !one->RankAllows(), one->ShowOrder); });
    return {all.begin(), all.end()};
}

bool KingdomMarkets::ShowStrongholdShopDot() {
    TeamManager& team = *TeamManager::Instance;
    if (mDicStrongholdMarketInfo.All().empty()) return team.GetDotShow(CityEventType::StrongholdWarShop);
    const bool some = std::ranges::any_of(mDicStrongholdMarketInfo.Entries(), [&team](const auto& one) {
        return one->LevelAllows() && one->RankAllows() && !one->SoldOut() && one->Price() <= team.StrongholdPoint();
    });
    team.OperaNewMsg(CityEventType::StrongholdWarShop, some);
    return some;
}

void KingdomMarkets::OnLoadStrongholdMarketAck(const NFMsg::StrongholdWarShopQueryAck& ack) {
    StrongholdRank = ack.rank;
    loadMarket<StrongholdMarketInfo, StrongholdShopData>(mDicStrongholdMarketInfo, ack.items);
    TeamManager::Instance->SetStrongholdPoint(ack.point);
    ShowStrongholdShopDot();
    actionQueryStrongholdMarket();
}

void KingdomMarkets::OnStrongholdMarketBuyAck(const NFMsg::StrongholdWarShopBuyAck& ack) {
    mDicStrongholdMarketInfo.SetLeft(ack.item->shopPos, ack.item->count);
    TeamManager::Instance->SetStrongholdPoint(ack.point);
    actionQueryStrongholdMarket();
}

}  // namespace game
