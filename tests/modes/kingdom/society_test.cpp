#include "engine/text/literal.h"
#include "kit/entrances.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/activities/kingdom_market_window.h"
#include "modes/kingdom/society/activities/kingdom_skill_window.h"
#include "modes/kingdom/society/activities/kingdom_taxes_tip.h"
#include "modes/kingdom/society/join/kingdom_join_window.h"
#include "modes/kingdom/society/kingdom_markets.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "modes/kingdom/society/pages/kingdom_glory_tip.h"
#include "modes/kingdom/society/pages/kingdom_member_page.h"
#include "modes/kingdom/society/pages/kingdom_window.h"
#include "modes/kingdom/week.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/rivals.h"
#include "schema/stronghold.wire.h"
#include "support/game.h"
#include "tasks/task_manager.h"
#include "tasks/task_window.h"
#include "tests/app/mishaps.h"

namespace game {
namespace {

struct KingdomOutsider : Game {};

struct KingdomKing : GameAtStart {
    KingdomKing() {
        sample::makeKing(player(), server().clock);
        signIn();
        tap("MainWindow/kingdom");
        window<KingdomWindow>();
    }
    KingdomManager& kingdom() { return *KingdomManager::Instance; }
    TeamManager& team() { return *TeamManager::Instance; }
    KingdomMemberPage& openMembers() {
        tap("KingdomWindow/KingdomMember");
        UNTIL(sees(sample::rival(11).name));
        return dynamic_cast<KingdomMemberPage&>(*window<KingdomWindow>().GetCurPage());
    }
    void openEvent(const std::string& name) {
        tap("KingdomWindow/KingdomEvent");
        tap("KingdomEventPage/" + name);
    }
};

TEST_F(KingdomOutsider, TypedTextsAreCheckedAsTheyWouldBeSent) {
    const struct {
        std::string name, notice;
        int refusal;
        std::string sent;
    } foundings[] = {{" a b\n", "c\nd\x01 e", 0, "a\u3000b|c\nd\u3000e"},
                     {"六个字的王国", std::string(50, 'x'), 0, "六个字的王国|" + std::string(50, 'x')},
                     {" \u3000", "notice", 3025, "|"},
                     {"name", "\t", 3025, "|"},
                     {"seven77", "notice", 3122, "|"},
                     {"name", std::string(51, 'x'), 3123, "|"},
                     {"name", "gamemaster", 3026, "|"},
                     {"Oak;10", "notice", 1001, "|"}};
    for (const auto& one : foundings) {
        const CheckedFounding checked = CheckFounding(one.name, one.notice);
        EXPECT_EQ(checked.refusal, one.refusal) << one.name;
        EXPECT_EQ(checked.name + "|" + checked.notice, one.sent);
    }
    const std::pair<std::string, int> names[] = {{"sixsix\n", 0}, {"  ", 3025},       {"Oak", 3143},
                                                 {"a b", 1001},   {"a\u3000b", 1001}, {"😀😀😀a", 3122}};
    for (const auto& [name, refusal] : names) EXPECT_EQ(CheckKingdomName(name, "Oak").refusal, refusal) << name;
    const std::pair<std::string, int> notices[] = {
        {std::string(150, 'x'), 0}, {std::string(151, 'x'), 3123}, {" ", 3025}, {"old", 3144}, {"gamemaster", 3026}};
    for (const auto& [text, refusal] : notices) EXPECT_EQ(CheckKingdomNotice(text, "old").refusal, refusal) << text;
    const std::string stored = "at\u3000dusk";
    EXPECT_EQ(WithPlainBlanks(stored), "at dusk");
    EXPECT_EQ(CheckKingdomNotice("at dusk", stored).refusal, 3144);
    EXPECT_EQ(CheckKingdomNotice("at\ndusk", "at\ndusk").refusal, 3144);
}

TEST_F(KingdomOutsider, LinesOfTheLog) {
    const auto green = [](const std::string& text) { return "[39e12f]" + engine::literal(text) + "[-]"; };
    const auto line = [](int kind, std::vector<std::string> given) { return KingdomRecordText({0, kind, given}); };
    EXPECT_EQ(line(2, {"[ff0000]Al"}), green("[ff0000]Al") + " joined the kingdom.");
    EXPECT_EQ(line(4, {"Al", "Bo", "10"}), green("Al") + " appointed " + green("Bo") + " as " + green("Knight") + ".");
    EXPECT_NE(line(4, {"Al", "Bo", "1"}).find("handed the crown"), std::string::npos);
    EXPECT_EQ(line(0, {"Al"}), green("Al") + " founded the kingdom " + green("") + ".");
    EXPECT_EQ(line(2, {}), "");
    EXPECT_EQ(line(99, {"Al"}), "");
}

TEST(KingdomWeek, EndsOnTheNextMonday) {
    constexpr std::int64_t monday = 1717977600, day = 86400;
    for (const std::int64_t now : {monday, monday + 3 * day + 5, monday + 7 * day - 1})
        EXPECT_EQ(NextMonday(now), monday + 7 * day);
}

TEST_F(KingdomOutsider, TheChoiceOutlivesANewListOnlyIfItIsInIt) {
    tap("MainWindow/kingdom");
    tap("KingdomUI#1");
    UNTIL(canTap("KingdomJoinPage/join"));
    NFMsg::LoadKingdomJoinAck list{sample::otherKingdoms()};
    list.kingdoms.push_back({.id = 7, .name = "Lost", .level = 99});
    allowError("Can not find the kingdom level = 99");
    receive(list);
    EXPECT_FALSE(sees("Lost"));
    const engine::Vec2 join = *sample::Target("KingdomJoinPage/join").pixel();
    for (int taps = 0; taps < 2; ++taps) QuickTap(*this, join);
    UNTIL(sees("Withdraw") && sent<NFMsg::KingdomApplyReq>().size() == 1);
    EXPECT_EQ(sent<NFMsg::KingdomApplyReq>()[0].id, list.kingdoms[1].id);

    type("KingdomJoinPage/input", "Ember");
    tap("KingdomJoinPage/find");
    seconds(1);
    EXPECT_FALSE(canTap("KingdomUI#1"));
    tap("KingdomJoinPage/join");
    UNTIL(sent<NFMsg::KingdomApplyReq>().size() == 2);
    EXPECT_EQ(sent<NFMsg::KingdomApplyReq>()[1].id, list.kingdoms[0].id);
    type("KingdomJoinPage/input", "Ember?");
    tap("KingdomJoinPage/find");
    UNTIL(sees("No kingdoms found."));
}

TEST_F(KingdomOutsider, AKingdomThatASearchHasFoundIsShownWithItsOwnMembers) {
    tap("MainWindow/kingdom");
    tap("KingdomJoinPage/members");
    UNTIL(sees("Maeve"));
    tap("KingdomJoinPage/record");
    type("KingdomJoinPage/input", "Thorn");
    tap("KingdomJoinPage/find");
    UNTIL(sees("welcome in Thorn"));
    tap("KingdomJoinPage/members");
    UNTIL(sent<NFMsg::LoadKingdomMemberReq>().size() == 2 && !sees("Maeve"));
}

TEST_F(KingdomKing, QueriesAreNotRepeatedWithinASecond) {
    int announced = 0;
    const auto heard = kingdom().actionKingdom.add([&] { ++announced; });
    receive(player().of<sample::Kingdom>().record);
    const std::size_t records = sent<NFMsg::KingdomReq>().size();
    kingdom().SendKingdom(true);  // what the server has sent by itself is fresh too
    EXPECT_EQ(announced, 2);
    Society().LoadKingdomMember(101);
    frames(3);
    EXPECT_TRUE(Society().GetKingdomMemberList().empty());  // another kingdom's aren't kept
    Society().LoadKingdomMember();
    Society().LoadKingdomMember();
    seconds(1.1);
    EXPECT_EQ(sent<NFMsg::KingdomReq>().size(), records);
    EXPECT_FALSE(Society().GetKingdomMemberList().empty());

    kingdom().SendKingdom(true);
    kingdom().SendKingdom(false);
    Society().LoadKingdomMember();
    frames(3);
    EXPECT_EQ(sent<NFMsg::KingdomReq>().size(), records + 2);
    ASSERT_EQ(sent<NFMsg::LoadKingdomMemberReq>().size(), 3u);
    EXPECT_EQ(sent<NFMsg::LoadKingdomMemberReq>()[1].id, kingdom().Kingdom().id);
}

TEST_F(KingdomKing, ButtonsActOnlyOnWhomThePanelShows) {
    KingdomMemberPage& page = openMembers();
    const std::int64_t first = sample::rival(11).id, second = sample::rival(12).id;
    page.OnClickMember(first);
    UNTIL(canTap("KingdomMemberPage/second"));
    page.OnClickMember(second);
    page.OnClickBtn2();  // the details are still the first one's
    frames(5);
    EXPECT_FALSE(sees("from the kingdom?"));

    tap("KingdomMemberPage/second");
    UNTIL(sees("Remove " + sample::rival(12).name));
    page.OnClickMember(first);
    confirm();
    UNTIL(Society().GetKingdomMemberList().size() == 4);
    EXPECT_EQ(sent<NFMsg::KingdomDriveOutReq>().at(0).id, second);
}

TEST_F(KingdomKing, PostsHaveLimitsAndTheCrownTakesTheRightsAlong) {
    KingdomMemberPage& page = openMembers();
    const auto appoint = [&](int rival, const std::string& post) {
        page.OnClickMember(sample::rival(rival).id);
        frames(3);
        tap("KingdomMemberPage/first");
        tap("KingdomMemberPage/" + post);
        seconds(0.5);
    };
    appoint(11, "suzerain");
    appoint(12, "suzerain");
    EXPECT_TRUE(sees("no free place for another Lord"));
    EXPECT_EQ(sent<NFMsg::KingdomAppointReq>().size(), 1u);
    tap("KingdomMemberPage/king");  // the posts are still shown
    confirm();
    UNTIL(kingdom().Post() == KingdomPost::knight);
    EXPECT_FALSE(canTap("KingdomMemberPage/applicants") || canTap("KingdomMemberPage/first"));
}

TEST_F(KingdomOutsider, AKingIsAbsentAfterThreeDaysButNotWhileOnline) {
    const std::int64_t now = GameTime::CurrentTime();
    const std::tuple<int, std::int64_t, bool> cases[] = {
        {1, now - 259200, true}, {1, now - 259199, false}, {1, 0, false}, {1, 1, false}, {2, now - 999999, false}};
    for (const auto& [post, seen, absent] : cases)
        EXPECT_EQ(KingdomMemberRow(NFMsg::MsgKingdomMember{.post = post, .online_time = seen}).IsAbsentKing(), absent);
}

TEST_F(KingdomOutsider, AFoundedKingdomIsNamedBeforeItsRecordArrives) {
    receive(NFMsg::KingdomIdAck{.id = 77, .name = "Oak"});
    receive(NFMsg::KingdomBuildAck{});
    UNTIL(sees("You have founded the kingdom Oak!"));
}

TEST_F(KingdomKing, WhoIsDrivenOutIsBackInTheCity) {
    team().OperaNewMsg(CityEventType::KingdomTask, true);
    openEvent("market");  // it covers the kingdom's window, which the window stack would bring back
    window<KingdomMarketWindow>();
    receive(NFMsg::KingdomIdAck{.id = 0, .name = "Oak"});
    UNTIL(canTap("MainWindow/kingdom") && sees("You have left the kingdom Oak"));
    EXPECT_FALSE(team().GetDotShow(CityEventType::KingdomTask));
}

TEST_F(KingdomKing, ALateListOfTechnologiesReachesTheHeroesOfItsCareer) {
    const PartnerPtr warrior = team().GetPartnerByConfigID(1001), archer = team().GetPartnerByConfigID(1002);
    const int warriorHp = warrior->GetProperty(PropertyType::MaxHp),
              archerHp = archer->GetProperty(PropertyType::MaxHp);
    allowError("Can not find the KingdomTechData = 9999");
    receive(NFMsg::LoadKingdomTechAck{{{9999, 1}, {101, 2}}});
    EXPECT_GT(warrior->GetProperty(PropertyType::MaxHp), warriorHp);
    EXPECT_EQ(archer->GetProperty(PropertyType::MaxHp), archerHp);
    receive(NFMsg::LoadKingdomTechAck{});
    EXPECT_EQ(warrior->GetProperty(PropertyType::MaxHp), warriorHp);
}

TEST_F(KingdomKing, ATechnologySaysWhatIsMissing) {
    openEvent("technology");
    const auto refused = [this](int level, const std::string& why) {
        receive(NFMsg::LoadKingdomTechAck{{{101, level}}});
        tap("KingdomSkillWindow/levelUp");
        UNTIL(sees(why));
    };
    refused(3, "highest level");
    refused(1, "level 2");
    refused(0, "You need more: Total taxes");
    team().SetKingdomGold(199);
    refused(0, "Kingdom Gold");
    EXPECT_TRUE(sent<NFMsg::KingdomTechReq>().empty());
}

TEST_F(KingdomKing, AResetGivesBackWhatWasPaid) {
    openEvent("technology");
    const int gold = team().KingdomGold(), material = team().GetItemCountByConfigID(3001);
    receive(NFMsg::KingdomTaxesAck{100, 100});
    tap("KingdomSkillWindow/levelUp");
    UNTIL(team().GetItemCountByConfigID(3001) == material - 5);
    tap("KingdomSkillWindow/reset");
    UNTIL(sees("Reset Warrior Vigour for 50"));
    confirm();
    UNTIL(sees("200") && !canTap("KingdomSkillWindow/reset"));  // the refund's pop-up
    EXPECT_EQ(kingdom().techs->LevelOf(101), 0);
    EXPECT_EQ(team().KingdomGold(), gold);
}

TEST_F(KingdomKing, ATaskLeadsOntoTheMap) {
    tap("KingdomWindow/close");
    TaskWindow::Show(TaskPageType::EverydayTask);
    TaskManager::ToLink(int(LinkType::KingdomMap), 0);
    UNTIL(GetCurStageType() == StageType::KingdomStage);
}

TEST_F(KingdomKing, TaxesAreInGoldThenInMoneyThenDone) {
    openEvent("taxes");
    for (int i = 0; i < 6; ++i) {
        tap("KingdomTaxesTip/pay");
        frames(3);
    }
    UNTIL(seesNotice(3124) && sees("0/3"));
    std::vector<int> kinds;
    for (const auto& payment : sent<NFMsg::KingdomPayTaxesReq>()) kinds.push_back(payment.type);
    EXPECT_EQ(kinds, (std::vector{1, 1, 2, 2, 2}));
}

TEST_F(KingdomKing, MarketsPutWhatCannotBeHadLast) {
    KingdomMarkets& markets = *kingdom().markets;
    const auto ids = [](const std::vector<GoodsPtr>& goods) {
        std::vector<int> all;
        for (const GoodsPtr& one : goods) all.push_back(one->ConfigID());
        return all;
    };
    openEvent("market");
    UNTIL(!markets.MarketList().empty());
    EXPECT_EQ(ids(markets.MarketList()), (std::vector{1, 3, 6, 2, 4, 5, 7, 8, 9}));
    EXPECT_EQ(window<KingdomMarketWindow>().mScroll->items().size(), 15u);

    // 1 is sold out, 5 is for the winner, and 6 for older players.
    tap("KingdomMarketWindow/strongholdPage");
    seconds(0.5);
    receive(NFMsg::StrongholdWarShopQueryAck{
        2, {{.shopPos = 1, .count = 0}, {.shopPos = 5, .count = 1}, {.shopPos = 6, .count = 1}}, 5000});
    EXPECT_EQ(ids(markets.StrongholdMarketList()), (std::vector{6, 5, 1}));
    EXPECT_FALSE(markets.ShowStrongholdShopDot());
    tap("StrongholdMarketCell#0");
    seconds(0.5);
    EXPECT_FALSE(canTap("KingdomMarketWindow/buy"));
    tap("StrongholdMarketCell#1");
    tap("KingdomMarketWindow/buy");
    tap("StrongholdMarketCell#2");
    UNTIL(seesNotice(3014));
    EXPECT_TRUE(sent<NFMsg::StrongholdWarShopBuyReq>().empty());
    markets.StrongholdRank = 1;
    EXPECT_TRUE(markets.ShowStrongholdShopDot() && team().GetDotShow(CityEventType::StrongholdWarShop));
}

TEST_F(KingdomKing, TheGloryPanelSortsByEitherColumn) {
    KingdomGloryTip& tip = *UIManager::Instance()->OpenWindow<KingdomGloryTip>();
    seconds(0.5);
    receive(NFMsg::QueryKingdomMemberGloryAck{{{"A", 5, 1}, {"Rowan", 9, 2}, {"B", 5, 3}}});
    const auto order = [&tip] {
        std::string initials;
        for (const ScrollItem& one : tip.mScroll->items())
            initials += one.as<NFMsg::KingdomMemberGlory>()->player_name[0];
        return initials;
    };
    EXPECT_EQ(order(), "RBA");
    EXPECT_EQ(tip.mLabMyPoint1->text() + tip.mLabMyPoint2->text(), "29");
    tap("KingdomGloryTip/byBosses");
    EXPECT_EQ(order(), "ARB");
    tap("KingdomGloryTip/byBosses");
    EXPECT_EQ(order(), "BRA");
    tap("KingdomGloryTip/byMonsters");
    EXPECT_EQ(order().back(), 'R');
}

}  // namespace
}  // namespace game
