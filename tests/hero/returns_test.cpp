// What comes back from heroes: transfers, dismissals, and rewards for their growth.
#include "doors/hero.h"
#include "hero/detail/partner_window.h"
#include "hero/growth/partner_grow_reward_window.h"
#include "hero/heroes.h"
#include "hero/returns/growth_transfer.h"
#include "hero/returns/partner_ddd_window.h"
#include "hero/returns/partner_divert_window.h"
#include "hero/returns/partner_fire_window.h"
#include "kit/rewards/prize_window.h"
#include "model/item/equip_item_info.h"
#include "player/player_requests.h"
#include "schema/hero.wire.h"

namespace game {
namespace {

using engine::ui::tap;

TEST_F(Heroes, TransfersGrowthTwice) {
    OpenHero(hero(grown));
    client.frames(2);
    Door::OpenPartnerDivert();
    PartnerDivertWindow& window = shown<PartnerDivertWindow>();
    const auto choose = [&](std::int64_t id) {
        std::vector<PartnerDivertUI*> cells;
        window.mScrollPartner->object().collect(cells);
        for (PartnerDivertUI* cell : cells)
            if (cell->CurIndex() >= 0 && cell->Data()->id == id) return tap(cell->object().find("card"));
        return false;
    };
    ASSERT_TRUE(choose(young));
    ASSERT_TRUE(choose(due));
    window.OnClickOK();
    EXPECT_EQ(said(), "Bram needs equipment in all six places first.");
    window.OnClickPartner1();
    ASSERT_TRUE(choose(grown));
    // The target takes what its advancement allows, and the better equipment.
    EXPECT_EQ(window.Partner3->Level->text() + " " + window.Partner4->Level->text(), "60 60");
    const int better = hero(grown)->GetEquip(1)->ConfigId(), worse = hero(due)->GetEquip(1)->ConfigId();
    ASSERT_NE(better, worse);

    for (int count = 1; count >= 0; --count) {
        window.OnClickOK();
        ASSERT_TRUE(tap(shown<PartnerDDDWindow>().object().find("window/ok")));
        EXPECT_TRUE(GameNotice::StopItemNotice());
        ASSERT_TRUE(client.until([&] { return owned(PartnerDivertWindow::transfer) == count; }));
        ASSERT_TRUE(client.until([&] { return !window.Partner1->Name->object().active(); }));
        if (open<PrizeWindow>()) dismiss<PrizeWindow>();
        ASSERT_TRUE(client.until([] { return !GameNotice::StopItemNotice(); }));
        if (count == 0) break;
        EXPECT_EQ(hero(grown)->Level(), 60);
        EXPECT_EQ(hero(due)->GetEquip(1)->ConfigId(), better);
        EXPECT_EQ(hero(due)->GetEquip(1)->ForgeLevel(), 3);
        EXPECT_EQ(hero(grown)->GetEquip(1)->ConfigId(), worse);
        seconds(0.5);
        ASSERT_TRUE(choose(due));
        ASSERT_TRUE(choose(grown));
    }
    EXPECT_EQ(hero(grown)->GetEquip(1)->ConfigId(), better) << "and back again";
    EXPECT_FALSE(open<PartnerWindow>());
    window.OnClickClose();
    EXPECT_TRUE(open<PartnerWindow>());
}

TEST_F(Heroes, TransferRaisesOnlyWithinTheCap) {
    struct Case {
        int from, to;  // levels, with the advancement in the thousands
        int fromAfter, toAfter;
        bool returns;
    };
    for (const Case& one : {Case{2075, 1040, 40, 70, true},
                            {50, 55, 50, 55, false},
                            {2075, 2040, 40, 75, false},
                            {1065, 20, 20, 60, true},
                            {3085, 2030, 30, 80, true}}) {
        const auto make = [](int config, int level) {
            PartnerPtr made = PartnerInfo::NewPartnerInfo(0, config);
            made->SetPartnerProgress(level / 1000);
            made->SetLevel(level);
            return made;
        };
        const PartnerPtr from = make(1001, one.from), to = make(1002, one.to);
        const GrowthTransfer after(*from, *to);
        EXPECT_EQ(after.from.hero->Level(), one.fromAfter) << one.from << " to " << one.to;
        EXPECT_EQ(after.to.hero->Level(), one.toAfter) << one.from << " to " << one.to;
        EXPECT_EQ(!GrowthTransfer::Returns(*from, *to).empty(), one.returns) << one.from << " to " << one.to;
    }
}

TEST_F(Heroes, DismissesAHeroForWhatItCost) {
    OpenHero(hero(grown));
    ASSERT_TRUE(tap(shown<PartnerWindow>().mTrPartnerFire));
    PartnerFireWindow& window = shown<PartnerFireWindow>();
    std::vector<FinalItemUI*> icons;
    window.mGrid->object().collect(icons);
    std::map<int, int> promised;
    int gold = team.Gold();
    for (const FinalItemUI* icon : icons)
        if (const auto* item = dynamic_cast<const IItemInfo*>(icon->info().get()))
            promised[item->ConfigId()] += item->Count() + owned(item->ConfigId());
        else
            gold += icon->info()->Count();
    ASSERT_FALSE(promised.empty());
    ASSERT_GT(gold, team.Gold());

    // A refusal has no answer, and holds nothing back for long.
    const auto confirm = [&] {
        EXPECT_TRUE(tap(window.object().find("window/ok")));
        agree();
    };
    client.server().run([this] {
        for (auto& item : client.server().players[account].of<sample::PlayerState>().items)
            if (item.configID == PartnerFireWindow::dismissal) item.num = 0;
    });
    confirm();
    // Answers keep the order of their requests.
    team.requests->PartnerStarUp(young);
    ASSERT_TRUE(client.until([this] { return hero(young)->Star() == 4; }));
    EXPECT_FALSE(GameNotice::StopItemNotice());
    window.Close();

    client.server().run([this] {
        for (auto& item : client.server().players[account].of<sample::PlayerState>().items)
            if (item.configID == PartnerFireWindow::dismissal) item.num = 1;
    });
    ASSERT_TRUE(tap(open<PartnerWindow>()->mTrPartnerFire));
    seconds(0.5);
    confirm();
    ASSERT_TRUE(client.until([&] { return !window.HasOpen() && hero(grown)->Level() == 1; }));
    for (const auto& [item, count] : promised) EXPECT_EQ(owned(item), count) << item;
    EXPECT_EQ(team.Gold(), gold);
    EXPECT_TRUE(hero(grown)->GetEquips().empty());
    client.frames(2);
    EXPECT_FALSE(open<PartnerWindow>()->mTrPartnerFire->active()) << "only from level 10 on";
}

TEST_F(Heroes, ClaimsRewardsForGrowth) {
    ui().OpenWindowByParam<PartnerGrowRewardWindow>({PartnerGrowRewardPageType::level, young});
    PartnerGrowRewardWindow& window = shown<PartnerGrowRewardWindow>();
    const auto titles = [&] {
        std::string all;
        std::vector<PartnerGrowRewardUI*> rows;
        window.GetCurPage()->object().collect(rows);
        for (const PartnerGrowRewardUI* row : rows)
            all += row->labTitle->text() + (row->trTaken->active() ? "! " : " ");
        return all;
    };
    EXPECT_EQ(titles(), "Lv. 10 Lv. 20 Lv. 30 Lv. 40 Lv. 50 Lv. 60 ");
    auto* first = window.GetCurPage()->object().getInChildren<PartnerGrowRewardUI>();
    const int gold = team.Gold();
    ASSERT_TRUE(tap(first->trAdopt));
    ASSERT_TRUE(client.until([&] { return first->trTaken->active(); }));
    dismiss<PrizeWindow>();
    EXPECT_GT(team.Gold(), gold);
    EXPECT_FALSE(hero(young)->CanGetCertainGrowReward(PartnerGrowRewardPageType::level, 0));

    std::vector<RewardPageBtnUI*> tabs;
    window.object().collect(tabs);
    ASSERT_EQ(tabs.size(), 2u);
    EXPECT_TRUE(tabs[1]->trDot->active());
    ASSERT_TRUE(tap(engine::ui::nodeOf(tabs[1])));
    seconds(0.1);
    EXPECT_FALSE(tabs[1]->trDot->active());
    EXPECT_TRUE(tabs[0]->trDot->active());
    EXPECT_EQ(titles(), "Star 2 Star 3 Star 4 Star 5 ");
    ASSERT_TRUE(tap(engine::ui::nodeOf(tabs[0])));
    EXPECT_EQ(titles(), "Lv. 20 Lv. 30 Lv. 40 Lv. 50 Lv. 60 Lv. 10! ");
}

}  // namespace
}  // namespace game
