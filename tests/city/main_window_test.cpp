// What lies over the city: dots, events and their announcements, gifts.
#include "city/hud/main_window.h"

#include "city/events/event_kinds.h"
#include "city/events/event_ui.h"
#include "city/events/event_window.h"
#include "city/overview/play_preview_window.h"
#include "core/game_setting.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "support/game.h"

namespace game {
namespace {

struct CityHud : Game {
    using Kind = CityEventType;
    TeamManager& team = *TeamManager::Instance;
    MainWindow& hud = window<MainWindow>();

    CityNameUI& label(const char* building) { return *hud.mTrLabels->find(building)->get<CityNameUI>(); }
    bool listed(const char* kind) { return canTap(std::string("MainWindow/events/") + kind); }
};

TEST(CityEvents, NewcomersKindsComeFirst) {
    using enum CityEventType;
    std::vector<CityEvent> events{{CareerTask}, {Brave, 5}, {EarlyGoal}, {Explore}, {Brave, 3}};
    std::ranges::sort(events, EventComesBefore);
    EXPECT_EQ(events, (std::vector<CityEvent>{{EarlyGoal}, {CareerTask}, {Explore}, {Brave, 3}, {Brave, 5}}));
}

TEST_F(CityHud, ABuildingShowsItsDotOnlyWhenItIsOpen) {
    const struct {
        const char* building;
        Kind dot;
        bool whileLocked;
    } cases[] = {{"jialan", Kind::JiaLan, false},
                 {"king", Kind::Brave, false},
                 {"arena", Kind::LegendContest, false},
                 {"teamcopy", Kind::EndlessJourneyMsg, false},
                 {"mercenary", Kind::MercEndlessNotice, true}};
    for (const auto& one : cases) {
        team.OperaNewMsg(one.dot, true);
        frames(2);
        EXPECT_TRUE(label(one.building).mTraHaveMsg->active()) << one.building;
    }
    EXPECT_FALSE(label("market").mTraHaveMsg->active());
    team.SetLevel(1);
    frames(2);
    for (const auto& one : cases) EXPECT_EQ(label(one.building).mTraHaveMsg->active(), one.whileLocked) << one.building;
    EXPECT_EQ(hud.mSprSkill->spriteName(), "zc-jn2");
}

TEST_F(CityHud, TheSettingHidesTheLabels) {
    GameSetting::CityUIShow = false;
    tap("MainWindow/bag");
    tap("BagWindow/close");
    UNTIL(opened<MainWindow>());
    EXPECT_FALSE(sees("Tavern"));
    GameSetting::CityUIShow = true;
    EXPECT_TRUE(sees("Tavern"));
}

TEST_F(CityHud, ANameIsNoMarkup) {
    receive(NFMsg::LoadChangePartnerNameAck{"[ff0000]Ann"});
    frames(2);
    EXPECT_EQ(hud.labName->letterCount(), 11);
}

TEST_F(CityHud, AnEventLeavesWhenItsTimeIsUp) {
    team.RemoveCityEvent(Kind::YuanDan, 0);
    team.SetCityEvent(Kind::KingdomWar, 0, int(GameTime::CurrentTime()) + 3, false);
    team.SetCityEvent(Kind::YuanDan, 0, 0, false);
    team.OperaNewMsg(Kind::KingdomWar, true);
    frames(2);
    const EventUI& cell = *hud.mGrid->object().find("KingdomWar")->get<EventUI>();
    EXPECT_TRUE(cell.mSprMark->object().active());
    seconds(4);
    EXPECT_FALSE(listed("KingdomWar") || team.IsActivityOpen(Kind::KingdomWar));
    EXPECT_EQ(cell.Event().type, Kind::YuanDan);  // it has moved up, and doesn't inherit the mark
    EXPECT_FALSE(cell.mSprMark->object().active());
}

TEST_F(CityHud, AllEventsAtOnceLeaveTheBuildingsNamesFree) {
    using enum CityEventType;
    for (const Kind kind : {Peak, Endless, EarlyGoal, Christmas, VortalWar, YuanDan, Ziji, Festival, KingdomWar,
                            Competition, Stronghold, Silent, CareerBelief, CareerTask, FunGame, FateBattle, UpTask})
        team.SetCityEvent(kind, 0, 0, false);
    seconds(1);
    std::vector<EventUI*> events;
    hud.mGrid->object().collect(events);
    ASSERT_GE(events.size(), 17u);
    for (const char* building : {"adventure", "explore", "pub"})
        for (const EventUI* event : events)
            EXPECT_GT(label(building).mSprBk->worldCorners()[0].x, event->mLabName->worldCorners()[3].x)
                << building << " lies under " << event->mLabName->text();
}

TEST_F(CityHud, AnnouncementsTakeTurnsAndEachFliesOnce) {
    team.RemoveCityEvent(Kind::YuanDan, 0);
    for (const Kind kind : {Kind::KingdomWar, Kind::EarlyGoalVP, Kind::YuanDan}) team.SetCityEvent(kind, 0, 0, true);
    EventWindow& news = window<EventWindow>();
    until([&news] { return news.mLabTime->text() == "(0)"; }, 31);
    seconds(0.5);
    tap("EventWindow/close");  // its own time ends during the flight
    UNTIL(news.mLabName->text() == "Festival Event");
    seconds(3);
    EXPECT_TRUE(team.IsActivityOpen(Kind::KingdomWar));
    EXPECT_TRUE(team.IsActivityOpen(Kind::EarlyGoalVP));  // it has no announcement
    EXPECT_TRUE(opened<EventWindow>() && sees("Festival Event"));
    until([this] { return !opened<EventWindow>(); }, 31);
    UNTIL(listed("YuanDan"));
}

TEST_F(CityHud, TheOverviewMarksAModeFromItsLevelOn) {
    const struct {
        PlayCellData mode;
        bool active;
        const char* requirement;
    } cases[] = {{{.id = 1, .needLevel = 40}, true, "Needs level 40"},
                 {{.id = 1, .needLevel = 41}, false, "Needs level 41"},
                 {{.id = 20, .openLid = 64802, .param = 99}, false, "Needs level 99"},
                 {{.id = 20, .openLid = 64802, .param = 0}, true, "Needs level 0"},
                 {{.id = 99, .openLid = 3990}, false, "Dragon Hunt"}};
    for (const auto& one : cases) {
        EXPECT_EQ(GetActive(one.mode), one.active) << one.requirement;
        EXPECT_EQ(GetRequirement(one.mode), one.requirement);
    }
}

}  // namespace
}  // namespace game
