// An expedition from the offer to its reward.
#include "model/hero/partner_info.h"
#include "modes/tavern/expeditions/explore_prize_window.h"
#include "modes/tavern/expeditions/explore_window.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "ui/notice/toasts.h"

namespace game {

WALK(Expedition) {
    TeamManager& team = *TeamManager::Instance;
    tap("scene:explore");
    ExploreWindow& slots = station<ExploreWindow>("offers");

    tap("ExploreWindow/preferred");
    tap("ExploreWindow/qualities/3");
    tap("ExploreInclinationUI#0");
    station("preferred");
    tap("ExploreWindow/save");
    UNTIL(team.explore->ExplorePartnerList() == std::vector{1004});

    tap("ExploreWindow/slots/2/button");
    tap("ExploreWindow/second");
    seconds(1);
    station("team");
    const std::vector<PartnerPtr> group = slots.Team();
    MUST(group.size() >= 3);
    const auto progress = [&] { return std::pair(group[0]->Level(), group[0]->Exp()); };
    const auto before = progress();
    tap("ExploreWindow/send");
    confirm();
    UNTIL(sees("Time left: 1:59:"));
    station("away");
    tap("ExploreWindow/send");
    station("countdown");

    const int money = team.Money();
    tap("ExploreWindow/slots/2");
    tap("ExploreWindow/finish");
    confirm();
    UNTIL(sees("Claim"));
    MUST_EQ(team.Money(), money - 20);
    tap("ExploreWindow/slots/2/button");
    ExplorePrizeWindow& prize = window<ExplorePrizeWindow>();
    UNTIL(!prize.Rewards().empty() && prize.Rewards().back()->labNum->text() == "8");
    station("reward");
    MUST(progress() > before);
    MUST_EQ(group[0]->Explore(), 1);
    tap(Vec2(40, 40));
    UNTIL(!opened<ExplorePrizeWindow>());
    UNTIL(!GameNotice::StopItemNotice());
    MUST(team.explore->GetExploreDic().at(2)->ConfigId() != 202);

    tap("ExploreWindow/refresh");
    confirm();
    UNTIL(sees("5/5"));
    station("refreshed");
    tap("ExploreWindow/close");
    station("MainWindow", "city");
}

}  // namespace game
