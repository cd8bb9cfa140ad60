// The bag, where an item comes from, and the windows that show rewards and stats.
#include "hero/detail/partner_window.h"
#include "items/bag/bag_window.h"
#include "items/cards/search_card_window.h"
#include "items/sources/item_window.h"
#include "items/use/item_use_window.h"
#include "items/use/use_selectable_item_window.h"
#include "kit/currency/currency_window.h"
#include "kit/items/item_confirm_window.h"
#include "kit/rewards/prize_window.h"
#include "kit/rewards/reward_item_show_window.h"
#include "kit/rewards/reward_window.h"
#include "kit/rewards/treasure_window.h"
#include "kit/stats/property_tips_window.h"
#include "model/item/rune_item_info.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/walk.h"
#include "schema/gear.wire.h"
#include "shops/market/market_window.h"

namespace game {

namespace {

void tapStack(sample::Play& play, int config) {
    const auto& entries = play.window<BagWindow>().mScrollItem->items();
    const auto place = std::ranges::find_if(entries, [config](const ScrollItem& entry) {
        const ItemInfoPtr& item = entry.as<BagEntry>()->item;
        return item && item->ConfigId() == config;
    });
    play.must(place != entries.end(), engine::join("the tab lists item ", config));
    const ItemInfoPtr selected = play.window<BagWindow>().Selected().item;
    if (!selected || selected->ConfigId() != config) play.tap(engine::join("BagItemUI#", place - entries.begin()));
}

void dismissPrizes(sample::Play& play) {
    play.seconds(0.6);
    play.tap(engine::Vec2(40, 40));
    play.until([&] { return !play.opened<PrizeWindow>(); });
}

int inBag(int config) { return TeamManager::Instance->GetItemCountByConfigID(config); }

}  // namespace

WALK(Bag) {
    const TeamManager& team = *TeamManager::Instance;
    tap("MainWindow/bag");
    BagWindow& bag = station<BagWindow>("items");

    const int gold = team.Gold(), gifts = inBag(7004);
    tapStack(*this, 7004);
    tap("tip/use");
    tap("ItemUseWindow/min");
    station<ItemUseWindow>("how-many");
    tap("ItemUseWindow/ok");
    MUST_EQ(station<PrizeWindow>("gift").Entries().size(), 5);
    MUST_EQ(team.Gold(), gold + 5000);
    MUST_EQ(inBag(7004), gifts - 1);
    dismissPrizes(*this);
    tap("ItemUseWindow/cancel");

    const int contracts = inBag(2003);
    tapStack(*this, 7012);
    tap("tip/use");
    tap("SelectableItemUI#2/mItemUI");
    tap("UseSelectableItemWindow/more");
    station<UseSelectableItemWindow>("choice");
    tap("UseSelectableItemWindow/ok");
    UNTIL(inBag(2003) == contracts + 2);

    tap("BagWindow/mat");
    tapStack(*this, 3005);
    const ItemInfoPtr material = bag.Selected().item;
    const int owned = material->count;
    station("materials");
    tap("tip/sell");
    type("ItemUseWindow/count", "3");
    tap("ItemUseWindow/ok");
    UNTIL(!opened<ItemUseWindow>());
    MUST_EQ(material->count, owned - 3);
    MUST_EQ(team.Gold(), gold + 5000 + 3 * material->MatPrice());

    tap("BagWindow/partner");
    tapStack(*this, 2010);
    station("contracts");

    tap("BagWindow/partnercard");
    tapStack(*this, 6013);
    tap("tip/search");
    station<SearchCardWindow>("who-needs-it");
    tap("SearchCardWindow/close");
    tap("cards/decompose");
    tap("cards/qualities");
    tap("cards/toggles/3");
    station("ticked");
    tap("cards/ok");
    MUST_EQ(station<PrizeWindow>("decomposed").Entries().size(), 2);
    MUST(inBag(6013) == 0 && inBag(6051) == 0 && inBag(6014) > 0 && inBag(6028) > 0);
    dismissPrizes(*this);

    tap("BagWindow/rune");
    tap("tip/lock");
    UNTIL(bag.Selected().rune->IsLock);
    tap("runes/decompose");
    tap("BagItemUI#1");
    tap("BagItemUI#0");
    MUST(seesNotice(3280));
    MUST_EQ(bag.Ticks()->Ticked().size(), 1);
    station("runes");
    tap("runes/ok");
    station("precious");
    tap("SellConfirmWindow/trOKBtn");
    station<PrizeWindow>("rune-material");
    dismissPrizes(*this);

    tap("BagWindow/close");
    UNTIL(opened("MainWindow") && !opened<BagWindow>());
    tap("MainWindow/bag");
    MUST_EQ(station<BagWindow>("again").Tab(), BagItemType::rune);
}

WALK_FROM_START(ItemSources) {
    constexpr int contract = 2002, hero = 1002;
    auto& state = player().of<sample::PlayerState>();
    state.stack(contract).num = 1;
    state.user.exp = 0;
    state.user.level = 9;  // the market is open, the contract shops are not
    signIn();
    OpenHero(TeamManager::Instance->GetPartnerByConfigID(hero));
    tap("PartnerWindow/starUp");
    station<ItemWindow>("sources");
    tap("text:Hero shop (Contracts)");
    MUST(seesNotice(1030));
    station("locked");
    tap("ItemEventUI#0");
    station("level");
    tap("AdventurePageUI/sweep");
    UNTIL(sees("Sweep 1") && sees("9/10"));
    station("swept");
    tap("text:Market");
    station<MarketWindow>("market");
    tap("MarketWindow/close");
    station<ItemWindow>("back");
    tap("ItemWindow/close");
    UNTIL(!opened<ItemWindow>());
    MUST(opened<PartnerWindow>());
}

WALK(RewardViews) {
    UIManager& windows = *UIManager::Instance();
    const std::vector<ItemInfoPtr> found{ItemInfo::NewItemInfo(3004, 2), ItemInfo::NewItemInfo(6013, 1),
                                         ItemInfo::NewItemInfo(3004, 3)};
    windows.OpenWindowByParam<TreasureWindow>({found});
    station<TreasureWindow>("chest");
    tap("TreasureWindow/open");
    station("first-item");
    tap("TreasureWindow/skip");
    MUST_EQ(station<PrizeWindow>("all").Entries().size(), 2);
    dismissPrizes(*this);

    ShowPrize(Prizes{.rewards = {512, 511, 504}});
    station<PrizeWindow>("many");
    dismissPrizes(*this);

    windows.OpenWindow<RewardWindow>()->ShowTips("Gift", 504, 5050358, true);
    station<RewardWindow>("preview");
    tap("RewardWindow/close");

    windows.OpenWindowByParam<RewardItemShowWindow>({found});
    station<RewardItemShowWindow>("gathered");
    MUST_EQ(found[0]->count, 2);
    tap("RewardItemShowWindow/close");

    GameNotice::ShowItemConfrimWindow({.item = found[0], .currency = AttributeName::gold, .price = 120});
    station<ItemConfirmWindow>("purchase");
    tap("ItemConfirmWindow/cancel");

    windows.OpenWindow<PropertyTipsWindow>();
    station<PropertyTipsWindow>("stats");
    tap("PropertyTipsWindow/sheding");
    station("effects");
}

}  // namespace game
