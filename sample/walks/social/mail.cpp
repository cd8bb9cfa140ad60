#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "social/mail/mail_window.h"
#include "ui/notice/toasts.h"

namespace game {

WALK(SocialMail) {
    TeamManager& team = *TeamManager::Instance;
    constexpr int lesserPotion = 15;
    const int owned = team.GetItemCountByConfigID(lesserPotion);
    MUST(team.GetDotShow(CityEventType::Mail));
    tap("scene:mail");
    UNTIL(sees("3/100"));
    tap("MailItemUI#0");
    UNTIL(window<MailWindow>().Shown()->status == MailStatus::READ);
    station("read");

    tap("pane/action");
    station("PrizeWindow", "received");
    MUST_EQ(team.GetItemCountByConfigID(lesserPotion), owned + 5);
    tap(Vec2(40, 40));
    UNTIL(!opened("PrizeWindow") && sees("Claimed"));

    tap("MailWindow/deleteAll");
    UNTIL(sees("1/100"));  // what is still to be received stays
    tap("MailWindow/claimAll");
    window("PrizeWindow");
    seconds(0.6);
    tap(Vec2(40, 40));
    tap("MailItemUI#0/action");
    UNTIL(sees("0/100"));
    station("empty");
    tap("MailWindow/close");
    MUST(!team.GetDotShow(CityEventType::Mail) && !GameNotice::StopItemNotice());
}

}  // namespace game
