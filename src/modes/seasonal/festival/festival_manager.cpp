/*
 * Keeps the festival's state as the server reports it, sends the player's requests and answers
 * other modules through the Door functions. Totals such as gold, money spent and claimed gifts
 * live in TeamManager; the periods, ids and shop list live here. Shop answers update ShopList,
 * then the city's new-message mark, then signal open pages. Init must run before messages can
 * arrive.
 */
#include "modes/seasonal/festival/festival_manager.h"

#include "content/loader_manager.h"
#include "doors/seasonal.h"
#include "modes/seasonal/event_shop_infos.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/profile_rows.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"

namespace game {
namespace {

const GameDataEntry<FestivalManager> festivalEntry{"FestivalManager"};
// Gift 1203 belongs to festival 12 and uses claim flag 3.
constexpr int giftIdsPerFestival = 100;

}  // namespace

FestivalManager::~FestivalManager() {
    // Only the current instance clears the pointer, so destroying an old one leaves its successor
    // in place.
    if (Instance == this) Instance = nullptr;
}

void FestivalManager::Init() {
    Instance = this;
    messages_.Register(this, &FestivalManager::OnFestivalServerAck, &FestivalManager::OnLoadShopAck,
                       &FestivalManager::OnShopBuyAck);
    // Gold can change outside the shop, and what is affordable changes with it.
    gold_ = TeamManager::Instance->actionAttributeWritten.add([this](AttributeName name, int, int) {
        if (name == AttributeName::festival_gold) CheckShopItem();
    });
}

// Ends the subscriptions first, so no message or gold change reaches the emptied state.
void FestivalManager::Clear() {
    messages_.UnRegisterAll();
    gold_.end();
    FestivalConfig = 0;
    ShopList.Clear();
}

void FestivalManager::OnFestivalServerAck(const NFMsg::FestivalServerAck& ack) {
    start_time = ack.start_time;
    // The crossed names are intended: the activities' end comes first, then the shop's.
    event_end_time = ack.end_time;
    end_time = ack.event_end_time;
    FestivalConfig = ack.festival_config;
    // If the table has no such row, the previous partner stays.
    if (const auto* dungeon = row<TeamCopyData>(FestivalConfig)) FestivalPartner = dungeon->partnerId;
    if (const auto* frame = row<HeadIconFrameData>(ack.festival_type)) FestivalType = frame->festivalType;
    TeamManager& team = *TeamManager::Instance;
    team.SetFestivalGift(ack.gift_flag);
    team.SetFestivalCostMoney(ack.cost_money);
    team.SetFestivalGold(ack.festival_gold);
    // The city is given the shop's end, not that of the activities.
    team.SetCityEvent(CityEventType::Festival, 0, int(end_time), false);
}

void FestivalManager::FestivalSummon() { Send(NFMsg::FestivalSummonReq{}); }

// ---- gifts

std::vector<const FestivalGiftData*> FestivalManager::Gifts() const {
    std::vector<const FestivalGiftData*> gifts;
    for (const FestivalGiftData& gift : LoaderManager::Instance->GetAllConfigData<FestivalGiftData>())
        if (gift.id / giftIdsPerFestival == FestivalConfig) gifts.push_back(&gift);
    // Sorts by a pair of claimed flag and id. As false sorts before true, 1201 claimed and 1202
    // unclaimed come out as 1202, 1201.
    std::ranges::sort(gifts, {}, [](const FestivalGiftData* gift) { return std::pair(IsClaimed(*gift), gift->id); });
    return gifts;
}

bool FestivalManager::IsClaimed(const FestivalGiftData& gift) {
    return TeamManager::Instance->FestivalGiftFlag(gift.id % giftIdsPerFestival);
}

bool FestivalManager::IsEarned(const FestivalGiftData& gift) {
    // Spending exactly the cost is enough.
    return gift.cost <= TeamManager::Instance->FestivalCostMoney();
}

bool FestivalManager::CanReceiveGift() const {
    return std::ranges::any_of(Gifts(),
                               [](const FestivalGiftData* gift) { return IsEarned(*gift) && !IsClaimed(*gift); });
}

void FestivalManager::FestivalGift(int config) { Send(NFMsg::FestivalGiftReq{.config = config}); }

// ---- the shop

void FestivalManager::QueryShop() { Send(NFMsg::QueryFestivalShopReq{}); }

void FestivalManager::ShopBuy(int config, int count) {
    // The field is called shopPos, but it carries the offer's config id.
    Send(NFMsg::FestivalShopBuyReq{.shopPos = config, .count = count});
}

void FestivalManager::OnLoadShopAck(const NFMsg::LoadFestivalShopAck& ack) {
    ShopList.Load(ack.shopitems, FestivalShopInfo::NewFestivalShopInfo);
    CheckShopItem();
    actionLoadShop();
}

void FestivalManager::OnShopBuyAck(const NFMsg::FestivalShopBuyAck& ack) {
    // The answer brings only the count left, so the rest of the offer stays as loaded.
    ShopList.SetLeft(ack.shoppos, ack.leftcount);
    CheckShopItem();
    actionLoadShop();
}

void FestivalManager::CheckShopItem() const {
    // Before the shop is loaded nothing is known, so the mark is left as it is.
    if (ShopList.All().empty()) return;
    const auto affordable = [](const GoodsPtr& offer) {
        // Offers for money don't raise the mark; only unsold ones within reach of the festival
        // gold do.
        return offer->Currency() == AttributeName::festival_gold && !offer->SoldOut() &&
               offer->Cost() <= offer->Balance();
    };
    TeamManager::Instance->OperaNewMsg(CityEventType::Festival, std::ranges::any_of(ShopList.All(), affordable));
}

// ---- doors

static const FestivalManager* festival() { return FestivalManager::Instance; }

// This one lasts until the shop's end, while IsFestivalActive stops with the activities. Without a
// manager, the doors answer false or 0.
bool Door::IsFestivalTime() { return festival() && festival()->IsInEventTime(); }
bool Door::IsFestivalActive() { return festival() && festival()->IsInTime(); }
std::int64_t Door::FestivalStart() { return festival() ? festival()->start_time : 0; }
std::int64_t Door::FestivalEventEnd() { return festival() ? festival()->event_end_time : 0; }
bool Door::FestivalGiftWaits() { return festival() && festival()->CanReceiveGift(); }
int Door::FestivalType() { return festival() ? festival()->FestivalType : 0; }
int Door::FestivalPartner() { return festival() ? festival()->FestivalPartner : 0; }

}  // namespace game
