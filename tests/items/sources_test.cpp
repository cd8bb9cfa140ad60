// Where an item comes from.
#include "doors/items.h"
#include "items/sources/item_window.h"
#include "items/sources/shop_sources.h"
#include "model/item/item_info.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "support/game.h"

namespace game {
namespace {

using ItemsSources = Game;

TEST_F(ItemsSources, WhatCanBeUsedComesFirst) {
    TeamManager::Instance->SetTeamAttribute(AttributeName::mercenary_level, 2);
    const auto level = [](int id, bool open, int fights) {
        return LevelSource{.id = id, .open = open, .dayCount = fights, .dayLimit = 3};
    };
    std::vector<ItemSource> sources{level(101, true, 0),
                                    level(104, false, 0),
                                    level(102, true, 3),
                                    level(103, true, 1),
                                    TrialSource{.id = 201},
                                    TrialSource{.id = 202, .limited = true},
                                    ShopEntry{ShopType::Gift, true},
                                    ShopEntry{ShopType::Market, true},
                                    ShopEntry{ShopType::Peak, false},
                                    ShopEntry{ShopType::Ticket, true},
                                    ShopEntry{ShopType::TeamCopy, true},
                                    MercenarySource{303},
                                    MercenarySource{2}};
    SortSources(sources);
    std::vector<int> order;
    for (const ItemSource& source : sources) {
        if (const auto* one = std::get_if<LevelSource>(&source)) order.push_back(one->id);
        if (const auto* one = std::get_if<TrialSource>(&source)) order.push_back(one->id);
        if (const auto* one = std::get_if<ShopEntry>(&source)) order.push_back(int(one->type));
        if (const auto* one = std::get_if<MercenarySource>(&source)) order.push_back(one->difficulty);
    }
    EXPECT_THAT(order, testing::ElementsAre(102, 103, 101, 202, 14, 17, 3, 50, 2, 104, 201, 6, 303));
}

TEST_F(ItemsSources, ALevelSaysWhyItCannotBeFought) {
    constexpr int tooHigh = 999;
    const std::pair<LevelSource, int> cases[] = {{{.dayLimit = 3}, 3006},
                                                 {{.open = true, .dayCount = 3, .dayLimit = 3}, 3034},
                                                 {{.open = true, .dayLimit = 3, .needLevel = tooHigh}, 1030},
                                                 {{.open = true, .star = 1, .dayLimit = 3, .needLevel = tooHigh}, 0}};
    auto& cell = *ui::openView("ItemEventUI", ui::root())->get<ItemEventUI>();
    for (const auto& [level, notice] : cases) {
        EXPECT_EQ(RefusalOf(level), notice);
        cell.SetSource(level);
        EXPECT_EQ(cell.mTrBlack->active(), notice != 0);
    }
    EXPECT_EQ(cell.mLabName->text(), "[82e12d](3/3)[-]");
    cell.SetSource(ShopEntry{ShopType::AdventureBoss});
    cell.RefreshLevel();
    EXPECT_EQ(cell.mLabName->text(), "") << "nothing stays of what it showed before";
}

TEST_F(ItemsSources, ShopsTellTheirGate) {
    const ItemInfoPtr item = ItemInfo::NewItemInfo(3001, 1);
    const struct {
        ShopType shop;
        int level;
        std::string text;
        bool dimmed;
        int notice;  // 0: not tapped
    } cases[] = {{ShopType::Market, 90, "Market", false},
                 {ShopType::Market, 1,
                  engine::join("Market (unlocks at level ", FunManager::GetOpenLevel(FunType::market), ")"), true, 42},
                 {ShopType::PubShop, 1, "Tavern", false},
                 {ShopType::RuneShop, 1, "Rune Shop", true, 1030},
                 {ShopType::CardContract, 90, "Hero Card Shop", true, 3325},
                 {ShopType::KingdomSpoil, 90, "Kingdom War Spoils", true},
                 {ShopType::Endless, 90, "Mercenary Run Endless Mode", true},
                 {ShopType(77), 90, "", false}};
    for (const auto& one : cases) {
        TeamManager::Instance->SetLevel(one.level);
        const ShopCaption caption = CaptionOfShop(one.shop, IsShopAvailable(one.shop, *item));
        EXPECT_EQ(std::pair(caption.text, caption.dimmed), std::pair(one.text, one.dimmed));
        if (!one.notice) continue;
        GoToShop(one.shop, *item);
        UNTIL(seesNotice(one.notice));
    }
}

TEST_F(ItemsSources, AShopHasChosenWhatThePlayerCameFor) {
    for (const ShopType shop : {ShopType::GShop, ShopType::ArenaShop}) {
        const ItemInfoPtr wanted = ItemInfo::NewItemInfo(3002, 1);
        GoToShop(shop, *wanted);
        UNTIL(sees(wanted->Name()) && sees("Unit price"));
    }
    tap("SportsWindow/SportsCombat");
    tap("SportsWindow/SportsShop");  // by himself
    UNTIL(sees("Unit price"));
    EXPECT_FALSE(sees("Clean Page"));
}

TEST_F(ItemsSources, ABoxIsUsedFromItsWindow) {
    constexpr int box = 7001;
    const int owned = TeamManager::Instance->GetItemCountByConfigID(box);
    Door::OpenItem(ItemInfo::NewItemInfo(box, 1));
    tap("ItemWindow/use");
    UNTIL(window<ItemWindow>().mLabCount->text() == engine::join("Owned: ", owned - 1));
    Door::OpenItem(ItemInfo::NewItemInfo(3001, 1));
    EXPECT_FALSE(window<ItemWindow>().mTrUse->active());
}

}  // namespace
}  // namespace game
