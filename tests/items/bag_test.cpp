// The bag's lists, its dialogs, and the rules of decomposing.
#include "doors/items.h"
#include "items/bag/bag_window.h"
#include "items/cards/card_needs.h"
#include "items/use/item_use_window.h"
#include "items/use/use_selectable_item_window.h"
#include "kit/rewards/prize_window.h"
#include "model/hero/partner_info.h"
#include "model/item/rune_item_info.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "sample/server/items/runes.h"
#include "sample/server/player_state.h"
#include "schema/bag.wire.h"
#include "schema/hero.wire.h"
#include "support/game.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

struct ItemsBag : GameAtStart {
    ItemsBag() {
        player().of<sample::PlayerState>().items.clear();
        runes().all.clear();
    }
    sample::Runes& runes() { return player().of<sample::Runes>(); }
    void own(std::initializer_list<int> items, int count = 1) {
        for (const int item : items) player().of<sample::PlayerState>().own(item, count);
    }
    BagWindow& open(BagItemType tab) {
        Door::OpenBag(tab);
        seconds(0.5);
        return window<BagWindow>();
    }
    static std::vector<int> configs(const std::vector<BagEntry>& entries) {
        std::vector<int> all;
        for (const BagEntry& one : entries) all.push_back(one.item ? one.item->ConfigId() : one.rune->ItemConfig());
        return all;
    }
    static TeamManager& team() { return *TeamManager::Instance; }
    static BagEntry stack(int config) { return {team().GetItemByConfigID(config)}; }
};

TEST_F(ItemsBag, ListsTheBestFirst) {
    constexpr int spring = 99, kingdomItem = 1529;
    own({15, spring, 8, 5, 17, 7012, kingdomItem, 3001});
    runes().make(5002, 1, 2);
    runes().make(5001, 2, 2);
    runes().make(5003, 1, 5);
    runes().make(5004, 1, 6).partner = 1001001;
    signIn();
    EXPECT_THAT(configs(ListStacks(BagItemType::item)), testing::ElementsAre(7012, 17, 8, 5, spring, 15));
    EXPECT_THAT(configs(ListStacks(BagItemType::mat)), testing::ElementsAre(3001));
    EXPECT_THAT(configs(ListRunes({})), testing::ElementsAre(5003, 5001, 5002));
    EXPECT_THAT(configs(ListRunes({5002, 5004})), testing::ElementsAre(5002));
}

TEST_F(ItemsBag, TheSelectionFollowsTabsAndStore) {
    own({6013, 15, 3001});
    signIn();
    BagWindow& bag = open(BagItemType::partnercard);
    EXPECT_FALSE(bag.Selected());
    EXPECT_EQ(bag.mScrollItem->items().size(), 1u);
    tap("BagWindow/item");
    EXPECT_EQ(bag.mScrollItem->items().size(), 35u);
    tap("BagItemUI#34");  // an empty place
    tap("BagWindow/partner");
    EXPECT_EQ(bag.Selected(), stack(15));
    receive(NFMsg::ItemAck{.item = NFMsg::MsgItem{.id = stack(15).item->id, .configID = 15, .num = 0}});
    EXPECT_FALSE(bag.Selected());

    tap("BagWindow/mat");
    tap("BagItemUI#0");
    seconds(0.5);
    EXPECT_FALSE(bag.Selected() || bag.mTrMark->active() || canTap("tip/sell"));
}

TEST_F(ItemsBag, ComesBackFromAnotherStageWithOneRowOfButtons) {
    signIn();
    open(BagItemType::rune);
    for (const StageType stage : {StageType::PubStage, StageType::TownStage}) {
        team().ChangeStage(stage);
        UNTIL(GetCurStageType() == stage);
    }
    UNTIL(canTap("runes/decompose"));
    EXPECT_FALSE(canTap("runes/ok"));
    EXPECT_FALSE(window<BagWindow>().mTrRune->mGoQualitys[0]->IsSelect());
}

TEST_F(ItemsBag, ASingleGiftIsUsedOnceHoweverOftenItIsTapped) {
    own({7004});
    signIn();
    BagWindow& bag = open(BagItemType::item);
    bag.trItemTip->OnClickUseItem();
    bag.trItemTip->OnClickUseItem();
    EXPECT_TRUE(GameNotice::StopItemNotice());
    window<PrizeWindow>();
    EXPECT_EQ(sent<NFMsg::ItemUseReq>().size(), 1u);
}

TEST_F(ItemsBag, SellsTheStackThatWasCounted) {
    own({3002, 3001}, 7);
    signIn();
    BagWindow& bag = open(BagItemType::mat);
    tap("tip/sell");
    tap("ItemUseWindow/max");
    bag.OnClickItem(stack(3001));
    tap("ItemUseWindow/ok");
    UNTIL(!opened<ItemUseWindow>());
    EXPECT_FALSE(stack(3002));
    EXPECT_EQ(stack(3001).item->count, 7);
}

TEST_F(ItemsBag, TheCounterStaysWithinWhatOneRequestMayUse) {
    own({7001}, 120);
    own({7012}, 3);
    signIn();
    UIManager::Instance()->OpenWindowByParam<ItemUseWindow>({stack(7001).item->id});
    frames(2);
    ItemCounter& counter = *window<ItemUseWindow>().mCounter;
    EXPECT_EQ(counter.Count(), 99);
    for (const auto& [typed, count] : {std::pair("0", 1), {"500", 99}, {"7", 7}, {"", 7}, {"7x", 7}, {"-4", 1}}) {
        counter.mInputNum->setText(typed);
        EXPECT_EQ(counter.Count(), count) << typed;
    }
    hold("ItemUseWindow/more", 3);
    tap("ItemUseWindow/ok");
    UNTIL(counter.Count() == 21);
    tap("ItemUseWindow/ok");
    UNTIL(!opened<ItemUseWindow>());

    auto* choice = UIManager::Instance()->OpenWindowByParam<UseSelectableItemWindow>(stack(7012).item);
    frames(2);
    for (const auto& [typed, count] : {std::pair("5", 3), {"0", 3}, {"-2", -2}}) {
        choice->mCounter->mInputNum->setText(typed);
        EXPECT_EQ(choice->mCounter->Count(), count) << typed;
    }
    choice->OnClickConfirm();
    frames(2);
    EXPECT_TRUE(!choice->HasOpen() && sent<NFMsg::SelectableItemUseReq>().empty());
}

TEST_F(ItemsBag, QualityTogglesTickMoreThanTheyUntick) {
    constexpr int green = 6051, blue = 6013, blueTwoStars = 6014, purple = 6028;
    own({green, blue, blueTwoStars, purple, 2001, 2004, 2010});
    const auto rune = [&](int item, int quality) { return runes().make(item, 1, quality).id; };
    const std::int64_t white = rune(5001, 1), other = rune(5002, 3), violet = rune(5001, 4), orange = rune(5001, 5);
    runes().make(5001, 1, 2).islock = true;
    signIn();

    const struct {
        BagItemType tab;
        int quality;
        RuneKinds kinds;
        int marks;  // of five toggles
        Decomposition::Keys ticked, afterOff;
    } cases[] = {{BagItemType::partnercard, 3, {}, 3, {green, blue}, {green}},
                 {BagItemType::partner, 3, {}, 4, {2001, 2004}, {2001}},
                 {BagItemType::partner, 4, {}, 0, {2010}, {}},
                 {BagItemType::partner, Decomposition::maxedHeroes, {}, 0, {}, {}},
                 {BagItemType::rune, 4, {}, 4, {white, other, violet}, {white, other}},
                 {BagItemType::rune, 3, {5001}, 3, {white}, {white}},
                 {BagItemType::rune, 5, {}, 0, {orange}, {}}};
    for (const auto& one : cases) {
        SCOPED_TRACE(engine::join("tab ", int(one.tab), " quality ", one.quality));
        Decomposition ticks(one.tab);
        EXPECT_EQ(ticks.TickQuality(one.quality, 5, one.kinds), one.marks);
        EXPECT_THAT(ticks.Ticked(), testing::UnorderedElementsAreArray(one.ticked));
        ticks.UntickQuality(one.quality);
        EXPECT_THAT(ticks.Ticked(), testing::UnorderedElementsAreArray(one.afterOff));
    }
}

TEST_F(ItemsBag, AsksBeforeWhatIsPrecious) {
    own({2001, 2004, 2011, 6028, 6031}, 2);
    signIn();
    for (const int config : {1001, 1011}) {
        team().GetPartnerByConfigID(config)->SetStar(5);
        team().GetPartnerByConfigID(config)->SetPartnerProgress(1);
    }
    for (const auto& [config, question] : {std::pair(2001, 0), {2004, 3102}, {6028, 0}, {6031, 3101}}) {
        Decomposition ticks(stack(config).item->BagItemType());
        ticks.Flip(stack(config));
        EXPECT_EQ(ticks.Question(), question) << config;
    }

    open(BagItemType::partner).OnClickItem(stack(2011));
    tap("contracts/decompose");
    tap("BagItemUI#0");
    tap("tip/resolve");
    tap("ItemUseWindow/ok");
    UNTIL(seesNotice(131));
    EXPECT_TRUE(sent<NFMsg::PartnerResolveOneReq>().empty());
    confirm();
    seconds(0.5);
    EXPECT_EQ(window<PrizeWindow>().Entries().at(0).count, 30);
    EXPECT_EQ(stack(2011).item->count, 1);
    EXPECT_THAT(window<BagWindow>().Ticks()->Ticked(), testing::IsEmpty()) << "the rest is to stay";
}

TEST_F(ItemsBag, AWindowThatCoversTheBagLeadsBackToIt) {
    constexpr int transferScroll = 8;
    own({transferScroll});
    signIn();
    open(BagItemType::item);
    tap("tip/use");
    tap("PartnerDivertWindow/close");
    tap("BagWindow/close");
    tap("MainWindow/bag");
}

TEST_F(ItemsBag, ARuneWithoutItsRowStillGetsItsPanel) {
    own({15});
    runes().make(15, 1, 4);  // no kind of rune has this item's value
    signIn();
    BagWindow& bag = open(BagItemType::item);
    tap("BagWindow/rune");
    tap("tip/lock");
    EXPECT_FALSE(bag.trItemTip->mLabRune1->object().active() || bag.trItemTip->trSellBtn->active());
}

TEST_F(ItemsBag, CountsWhatHeroesLackOfACard) {
    constexpr int wanted = 6013, twoStars = 6014, threeStars = 6015,
                  grid = 3;  // hero 1001's second group begins with it
    own({wanted, twoStars}, 2);
    signIn();
    const PartnerPtr hero = team().GetPartnerByConfigID(1001);
    const auto need = [&] {
        const std::vector<CardNeed> all = CardNeeds(*stack(wanted).item);
        const auto own = std::ranges::find(all, hero, &CardNeed::hero);
        return own == all.end() ? std::pair(0, 0) : std::pair(own->owned, own->lacking);
    };
    hero->SetStar(2);
    EXPECT_EQ(need(), std::pair(0, 0));
    hero->SetStar(3);
    EXPECT_EQ(need(), std::pair(8, 9));
    hero->SetPartnerCard(grid, twoStars);
    EXPECT_EQ(need(), std::pair(8, 6));
    hero->SetPartnerCard(grid, threeStars);
    EXPECT_EQ(need(), std::pair(0, 0));
}

}  // namespace
}  // namespace game
