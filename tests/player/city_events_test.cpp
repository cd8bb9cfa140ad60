// Events of the city wait for their pop-ups, which come one by one.
#include "model/hero/partner_fate_info.h"
#include "player/city_event.h"
#include "player/endless_state.h"
#include "player/player_services.h"
#include "player/store.h"
#include "schema/mercenary.wire.h"

namespace game {
namespace {

using enum CityEventType;

// Stands in for the event's window: it keeps the event it was opened with and hands it to the team
// on closing, which is what puts the event into the bar.
struct EventPopUp : MyWindow {
    VIEW(EventPopUp)
    CityEvent event;
    void OnSetWndParamList(const WndParam& param) override { event = param.as<CityEvent>(); }
    void OnCloseWindow() override { TeamManager::Instance->NewCityEvent(event); }
};
const GameNotice::PopWindow<EventPopUp> popUp{PopShowType::EventAdd, GameNotice::CanNotice};

TEST_F(Store, CityEventsEnterTheBarAfterTheirPopUp) {
    int changes = 0;
    team.actionQueryEvent.listen([&] { ++changes; });
    const auto festival = [](int config, int show) {
        return NFMsg::CityEvent{.type = int(Festival), .config = config, .finishTime = 100 + config, .show = show};
    };
    // An event with show 0 enters the bar at once, while 8 and 9 wait for their windows.
    says(NFMsg::EventQueryAck{.eventList = {festival(7, 0), festival(8, 1), festival(9, 1)}});
    EXPECT_EQ(team.GetAllEvent(), (std::vector<CityEvent>{{Festival, 7, 107}}));
    for (const int config : {8, 9}) {
        client.frames(3);
        auto* window = ui().FindWindow<EventPopUp>();
        ASSERT_TRUE(window && window->HasOpen());
        EXPECT_EQ(window->event.config, config);
        EXPECT_EQ(window->openState, GuiOpenState::Opened);
        // A request of another kind stays queued while an event window is open. It is cleared
        // again so that it can't come up in place of the next event.
        GameNotice::ShowPopShowWnd(PopShowType::TeamUp, 3);
        EXPECT_TRUE(GameNotice::HasPopShow(PopShowType::TeamUp)) << config;  // behind them
        GameNotice::ClearPopShow(PopShowType::TeamUp);
        ui().CloseWindow(window);
        client.frames(3);
    }
    EXPECT_FALSE(ui().IsOpen<EventPopUp>());
    EXPECT_EQ(team.GetAllEvent().size(), 3u);

    // The same event again takes its place; no config means any.
    changes = 0;
    team.SetCityEvent(Festival, 8, 500, true);
    // Config 0 matches the first festival in the list, so 7 is overwritten with config 0 and time
    // 600, while 8 only gets its new time. Neither counts as a change of the list.
    team.SetCityEvent(Festival, 0, 600, true);
    EXPECT_EQ(changes, 0);
    EXPECT_EQ(team.GetAllEvent()[0], (CityEvent{Festival, 0, 600}));
    EXPECT_EQ(team.GetAllEvent()[1], (CityEvent{Festival, 8, 500}));
    // As config 0 means any, this removes all three festivals but reports a single change.
    team.RemoveCityEvent(Festival, 0);
    EXPECT_FALSE(team.IsActivityOpen(Festival));
    EXPECT_EQ(changes, 1);
}

PlayerServices::AfterSign afterSign;
// Opens no window: it only keeps the continuation passed to the sign-in pop-up, so the test can
// call it several times under different conditions.
const GameNotice::PopShow sign{PopShowType::Sign, GameNotice::CanNotice, [](const WndParam& param) -> MyWindow* {
                                   afterSign = param.as<PlayerServices::AfterSign>();
                                   return nullptr;
                               }};

TEST_F(Store, TheShopWithTodaysRewardComesBeforeNewEvents) {
    std::string story;
    // The shop gets the rest of the sequence as a callback and has to call it, or nothing after
    // the shop would run.
    const auto shop = team.services->actionCardReward.add([&](const PlayerServices::Next& next) {
        story += "shop ";
        next();
    });
    const auto next = [&] { story += "next "; };
    attribute(AttributeName::moon_card, 1);
    team.services->CheckBoardAndSign();
    afterSign(next);
    EXPECT_EQ(std::exchange(story, ""), "next shop ");
    // A new event is now waiting, which turns the order round: the shop comes first and the
    // caller's step follows from its callback.
    team.SetCityEvent(Festival, 7, 0, true);
    afterSign(next);
    EXPECT_EQ(std::exchange(story, ""), "shop next ");
    attribute(AttributeName::moon_card_flag, 1);  // taken
    afterSign(next);
    EXPECT_EQ(story, "next ");
}

TEST_F(Store, EventsOfClosedFeaturesAreDropped) {
    attribute(AttributeName::level, 1);
    team.SetCityEvent(Competition, 0, 0, false);
    team.SetCityEvent(Stronghold, 0, 0, false);
    // The endless road opens only 100 seconds from now, so its event is dropped as well.
    team.endless->OpenEndlessTime = GameTime::CurrentTime() + 100;
    team.SetCityEvent(Endless, 0, 0, false);
    EXPECT_TRUE(team.GetAllEvent().empty());
    attribute(AttributeName::level, 40);
    // The same call that was dropped at level 1 succeeds at level 40.
    team.SetCityEvent(Competition, 0, 0, false);
    EXPECT_TRUE(team.IsActivityOpen(Competition));
}

TEST_F(Store, TheEndlessRoadInvitesThoseWhoHaveBondsButNoProgress) {
    const auto answer = [this](std::int64_t run, int isEndless) {
        says(NFMsg::QueryMercemaryAck{.mercenary_id = run, .is_endless = isEndless});
        return team.IsActivityOpen(Endless);
    };
    EXPECT_FALSE(answer(0, 0));
    // Raises each bond to level 1; the check below makes sure that there are enough of them for
    // the invitation.
    for (const FatePtr& fate : team.GetPartnerFateList()) fate->level = 1;
    ASSERT_GT(team.FateCount(), 2);
    EXPECT_FALSE(answer(5, 1));  // in an endless run nothing changes
    EXPECT_TRUE(answer(5, 0));
    // Progress on the road withdraws the invitation, although the bonds are still there.
    attribute(AttributeName::mercenary_endless_level, 3);
    EXPECT_FALSE(answer(0, 0));
}

}  // namespace
}  // namespace game
