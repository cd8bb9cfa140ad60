// Forging, the rules of runes, and hero cards: the panels by themselves, hung into the city's window.
#include "doors/gear.h"
#include "city/hud/main_window.h"
#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "items/cards/partner_card_page.h"
#include "items/cards/up_star_window.h"
#include "items/equipment/equip_mat_ui.h"
#include "items/equipment/forge_windows.h"
#include "items/equipment/partner_forge_tip.h"
#include "items/runes/partner_rune_tip.h"
#include "items/runes/select_rune_window.h"
#include "items/runes/sets/rune_exchange_tip.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "player/partner_returns.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/items/runes.h"
#include "support/game.h"
#include "ui/notice/pop_queue.h"

namespace game {
namespace {

struct Gear : GameAtStart {
    static constexpr std::int64_t liss = sample::heroId(1002), pim = sample::heroId(1003);

    sample::PlayerState& state() { return player().of<sample::PlayerState>(); }
    sample::Runes& runes() { return player().of<sample::Runes>(); }
    static TeamManager& team() { return *TeamManager::Instance; }
    static PartnerPtr hero(std::int64_t id = liss) { return team().GetPartner(id); }

    template <class Panel> Panel& hang() {
        auto& city = window<MainWindow>();
        Panel& panel = *GetNewUI<Panel>(city, &city.object(), Panel::kind);
        city.ReSortPanel();
        return panel;
    }

    PartnerForgeTip& forgeTo(const std::string& level) {
        GameSetting::ShowForgeConfirmWnd = true;
        ForgeRun::fastSpeed = true;
        auto& panel = hang<PartnerForgeTip>();
        answers += team().returns->actionPartnerForge.add(
            [&panel](std::int64_t, int, bool succeeded) { panel.ShowSuccess(succeeded, {}); });
        panel.SetParnter(hero(), 1, {}, {});
        tap("PartnerForgeTip/forge");
        tap("ForgeConfirmWindow/" + level);
        tap("ForgeConfirmWindow/ok");
        return panel;
    }

    engine::Subscriptions answers;
};

TEST_F(Gear, AForgeThatRunsOutOfGoldShowsWhatItHasDone) {
    state().user.gold = 220 + 480 + 100;
    signIn();
    forgeTo("6");
    EXPECT_EQ(engine::clock().timeScale, 2);
    auto& finish = window<ForgeFinishWindow>();
    frames(2);
    EXPECT_EQ(finish.mAfter->mLabForge->text(), "+2");
    EXPECT_FALSE(finish.mBefore->mLabForge->object().active());
    EXPECT_THAT(finish.mAfter->mLabProperty->text(), testing::HasSubstr("[89FF36]+"));
    EXPECT_EQ(sent<NFMsg::PartnerEquipForgeReq>().size(), 2u);
    EXPECT_EQ(engine::clock().timeScale, 1);
}

TEST_F(Gear, AForgeThatIsCutShortLeavesNoHoldNoSpeedAndNoSnapshot) {
    signIn();
    PartnerForgeTip& panel = forgeTo("6");
    UNTIL(GameNotice::StopNotice());
    panel.ResetTargetLevel();
    EXPECT_FALSE(GameNotice::StopNotice());
    EXPECT_EQ(engine::clock().timeScale, 1);

    panel.SetParnter(hero(), 2, {}, {});  // at forge level 0
    seconds(3);
    EXPECT_FALSE(opened<ForgeFinishWindow>());
    EXPECT_EQ(sent<NFMsg::PartnerEquipForgeReq>().size(), 1u);
}

TEST_F(Gear, RuneListsPutTheBestAndTheFreeFirstAndLeaveSetsAlone) {
    runes().all.clear();
    const auto add = [&](int item, int quality) -> NFMsg::MsgRune& { return runes().make(item, 1, quality); };
    const std::int64_t orange = add(5001, 5).id, late = add(5003, 6).id, early = add(5002, 6).id;
    const std::int64_t locked = add(5004, 6).id, worn = add(5001, 6).id, inSet = add(5001, 6).id;
    runes().find(locked)->islock = true;
    runes().find(worn)->partner = pim;
    runes().make(5001, 2, 6);
    signIn();
    receive(NFMsg::QueryRuneSetsAck{.sets = {{.index = 2, .runes = {inSet}}}});

    const auto ids = [](const std::vector<RunePtr>& list) {
        std::vector<std::int64_t> all;
        for (const RunePtr& rune : list) all.push_back(rune->ID);
        return all;
    };
    EXPECT_THAT(ids(RunesForSlot(1, {})), testing::ElementsAre(locked, early, late, worn, orange));
    EXPECT_THAT(ids(RunesForSlot(1, {5001})), testing::ElementsAre(worn, orange));
    EXPECT_THAT(ids(FreeRunes(1, {5002, 5001, 5003})), testing::ElementsAre(early, late, orange));
    EXPECT_EQ(Padded(std::vector<RunePtr>(30), 6).size(), 30u);
    EXPECT_EQ(Padded(std::vector<RunePtr>(31), 6).size(), 36u);
}

TEST_F(Gear, AComparisonSumsEachStatAndListsGainsFirst) {
    signIn();
    constexpr auto hp = PropertyType::MaxHp, attack = PropertyType::PhysicalAttack;
    constexpr auto defence = PropertyType::PhysicalDefense, resistance = PropertyType::MagicDefense;
    const auto rune = [](std::vector<std::pair<PropertyType, int>> stats) {
        NFMsg::MsgRune msg{.config = 5001};
        for (const auto& [stat, value] : stats) msg.property.push_back({.property = int(stat), .value = value});
        return RuneItemInfo::NewRuneItemInfo(msg);
    };
    EXPECT_THAT(CompareRunes(*rune({{hp, 10}, {attack, 5}, {resistance, 2}}),
                             *rune({{hp, 7}, {defence, 3}, {hp, 8}, {resistance, 2}})),
                testing::ElementsAre(StatChange{defence, 3}, StatChange{hp, 5}, StatChange{attack, -5}));
}

TEST_F(Gear, TakingAnotherHerosRuneIsPaidTwice) {
    runes().all.clear();
    runes().make(5001, 1, 3).partner = liss;
    runes().make(5002, 1, 5).partner = pim;
    state().user.gold = 999;
    signIn();
    auto& panel = hang<PartnerRuneTip>();
    panel.SetParnter(hero(), 1, {});
    EXPECT_EQ(panel.mLabCost->text(), "500");
    tap("PartnerRuneUI#0");
    EXPECT_EQ(panel.mLabCost->text(), "1000");
    tap("PartnerRuneTip/on");
    EXPECT_TRUE(seesNotice(3035));
    EXPECT_TRUE(sent<NFMsg::RuneEquipReq>().empty());
}

TEST_F(Gear, ASetGoesOnAGrownHeroWithOrangeEquipment) {
    const std::int64_t fresh = runes().make(5003, 2, 5).id;
    for (NFMsg::MsgPartner& one : state().partners)
        if (one.id != pim) one.level = 65;
    signIn();
    team().runeSets->ReqRuneSetOperate(fresh, 2, true);
    auto& panel = hang<RuneExchangeTip>();
    const auto putOn = [&](std::int64_t receiver) {
        panel.SetPartner(hero(receiver));
        tap("RuneSetExCell#1");
        tap("RuneExchangeTip/equip");
        frames(2);
    };
    putOn(pim);
    EXPECT_TRUE(seesNotice(3351));
    putOn(sample::heroId(1005));
    EXPECT_TRUE(seesNotice(3350));
    EXPECT_TRUE(sent<NFMsg::EquipRuneSetReq>().empty());

    const int gold = team().Gold();
    putOn(liss);
    EXPECT_EQ(panel.mLabSetCost->text(), "1000");  // both of her runes come off
    EXPECT_EQ(team().Gold(), gold - 1000);
    EXPECT_EQ(team().runes->GetRuneByPartner(liss, 2)->ID, fresh);
}

TEST_F(Gear, AGiftTakesOneKindAndAFilterSeveral) {
    signIn();
    RuneKinds told;
    const auto pickTwo = [&] {
        tap("RuneToggleUI#0/pick");
        tap("RuneToggleUI#1/pick");
    };
    Door::ToggleRuneKinds({5003}, [&](const RuneKinds& kinds) { told = kinds; });
    pickTwo();
    EXPECT_THAT(told, testing::ElementsAre(5003, 5001, 5002));
    Door::CloseRuneKinds();
    Door::SelectRuneGift([&](const RuneKinds& kinds) { told = kinds; });
    pickTwo();
    EXPECT_THAT(told, testing::ElementsAre(5002));
}

TEST_F(Gear, ACardIsRaisedOnceForEachOpening) {
    state().own(6057, 6);
    signIn();
    Door::OpenCardUpStar(6057);
    auto& merge = window<UpStarWindow>();
    frames(2);
    merge.ClickUpStar();
    merge.ClickUpStar();
    frames(3);
    merge.ClickCloseWindow();  // not while the cards merge
    EXPECT_TRUE(opened<UpStarWindow>());
    EXPECT_EQ(team().GetItemCountByConfigID(6057), 3);
}

TEST_F(Gear, ARaisedCardIsShownHoweverTheAnswerNamesIt) {
    std::erase_if(state().items, [](const NFMsg::MsgItem& item) { return item.configID == 6057; });
    signIn();
    for (const int named : {6057, 6058}) {
        Door::OpenCardUpStar(6057);
        auto& merge = window<UpStarWindow>();
        frames(2);
        receive(NFMsg::PCUpStarAck{.config = named});
        EXPECT_FALSE(merge.mColBJ->active());  // of an earlier card
        merge.ClickUpStar();                   // the local server has nothing to raise and keeps silent
        receive(NFMsg::PCUpStarAck{.config = named});
        EXPECT_TRUE(merge.mColBJ->active());
        merge.Close();
    }
}

TEST_F(Gear, ACardIsTakenFromTheHeroWhoHoldsIt) {
    std::erase_if(state().items, [](const NFMsg::MsgItem& item) { return item.configID == 6057; });
    state().partners.front().partnercards = {{.grid = 1, .configid = 6058}};
    signIn();
    auto& page = hang<PartnerCardPage>();
    page.InitPage();
    page.RegisterEvent();
    page.OpenPage(PartnerCardPage::Param{hero()});
    tap("group0/0");
    tap("PartnerCardPage/put");
    UNTIL(page.mListPCBtn[0]->active());
    EXPECT_EQ(hero()->PartnerCard().at(0), 6058);
    EXPECT_TRUE(page.mTraPartnerCardNoCard->active());
}

TEST_F(Gear, AnEquipmentEntryKeepsNoLineOfTheItemBefore) {
    signIn();
    auto& cell = hang<EquipMatUI>();
    const auto shownLines = [&](int item) {
        const EquipPtr equip = EquipItemInfo::NewEquipItemInfo(item);
        cell.OnShow(equip);
        EXPECT_EQ(cell.mSprBk1->height(), cell.GetHeight(*equip));
        const auto lines =
            std::ranges::count_if(cell.mTrLines->children(), [](const auto& line) { return line->active(); });
        EXPECT_EQ(lines, equip->GetProperty().Count() + std::ssize(equip->Abilitys()));
        return lines;
    };
    const auto ofBest = shownLines(4055);
    EXPECT_LT(shownLines(4011), ofBest);
}

}  // namespace
}  // namespace game
