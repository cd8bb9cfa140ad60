// Heroes on expeditions: the mark in the city, and the device's reminder.
#include "account/device_date.h"
#include "account/outside/notificstion_manager.h"
#include "account/outside/outside_services.h"
#include "core/game_time.h"
#include "model/hero/partner_info.h"
#include "player/city_event.h"
#include "player/explore_state.h"
#include "player/store.h"
#include "schema/hero.wire.h"
#include "schema/tavern.wire.h"

namespace game {
namespace {

using namespace std::chrono;

// Keeps only the times of the reminders, as text, and shows nothing on the device.
struct Reminders final : NotificationService {
    std::vector<std::string> times;
    void schedule(const std::string&, const std::string&, const std::string&, local_seconds at) override {
        times.push_back(DeviceDate::ToText(at));
    }
};

TEST_F(Store, ExpeditionsCallTheirPlayer) {
    const auto dot = [this] {
        // The mark is worked out by CheckExplore, so it has to run before each look at the dot.
        team.explore->CheckExplore();
        return team.GetDotShow(CityEventType::Explore);
    };
    // Server time is set in milliseconds but read in seconds, hence the factor of 1000 further
    // down.
    GameTime::SetCurrentServerTime(1'000'000'000);
    const int now = int(GameTime::CurrentTime());
    constexpr int inSlot1 = 100;
    says(NFMsg::LoadPartnerAck{.partners = {{.id = 1, .configID = 1001, .level = 1, .explore_team_count = inSlot1},
                                            {.id = 2, .configID = 1002, .level = 1}}});
    EXPECT_FALSE(dot());  // nothing is known yet

    // The device is in another time zone than the server.
    DeviceDate::Now = [] { return DeviceDate::Time(local_days(2026y / 3 / 1) + 12h); };
    auto service = std::make_unique<Reminders>();
    // Taken before the pointer is moved away; it stays valid until the service is replaced below.
    Reminders& reminders = *service;
    outside().notifications = std::move(service);
    NotificstionManager::InitLocalNotificstion();
    // The first expedition ends 602 seconds after the device's noon, which gives 12:10 with the
    // seconds dropped. The second gets no reminder, and the third, with config 999, isn't kept at
    // all, although it would end soonest.
    says(NFMsg::LoadExploreAck{.explores = {{.index = 1, .config = 101, .finish_time = now + 602},
                                            {.index = 2, .config = 102, .finish_time = now + 9000},
                                            {.index = 3, .config = 999, .finish_time = now + 100}}});
    NotificstionManager::SetNotification();
    EXPECT_EQ(reminders.times, std::vector<std::string>{"2026-03-01 12:10:00"});
    // The plain service and the real clock are put back, since both are shared with other tests.
    outside().notifications = std::make_unique<NotificationService>();
    DeviceDate::Now = DeviceDate::systemTime;

    EXPECT_EQ(team.explore->GetExploreDic().size(), 2u);
    EXPECT_FALSE(dot());  // two heroes open one queue, and that is taken
    // One second before the finish time the mark already shows.
    GameTime::SetCurrentServerTime((now + 601) * std::int64_t(1000));
    EXPECT_TRUE(dot());  // its reward waits
    team.GetPartner(1)->SetExplore(1);
    EXPECT_TRUE(dot());  // both are free
}

}  // namespace
}  // namespace game
