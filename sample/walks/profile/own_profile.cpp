#include "doors/profile.h"
#include "player/player_looks.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "social/profile/games_window.h"
#include "social/profile/icon_frame_tip_window.h"
#include "social/profile/names/name_windows.h"
#include "social/profile/partner_head_window.h"

namespace game {

WALK(ProfileOwn) {
    TeamManager& team = *TeamManager::Instance;
    const int money = team.Money();
    tap("MainWindow/head");
    PartnerHeadWindow& profile = station<PartnerHeadWindow>("account");
    MUST(sees("3-1") && sees("0-0"));
    tap("PartnerHeadWindow/PartnerHeadDianFeng");
    station("peak");
    MUST(sees("62.50"));

    tap("PartnerHeadWindow/PartnerHeadIcon");
    tap("HeadIconUI#2");
    station("icons");
    tap("PartnerHeadWindow/PartnerHeadFrame");
    tap("HeadIconFrameUI#1");
    station("frames");
    tap("PartnerHeadWindow/PartnerSkill");
    tap("SkillFrameUI#1/card");
    UNTIL(team.SkillCard() == 3);
    station("cards");

    tap("PartnerHeadWindow/rename");
    type("PlayerNameWindow/input", "[b]Wren");
    station<PlayerNameWindow>("rename");
    tap("PlayerNameWindow/ok");
    window<IconFrameTipWindow>();
    seconds(1.2);
    snapshot("new-frame");
    MUST_EQ(team.Money(), money - 100);
    UNTIL(!opened<IconFrameTipWindow>());

    tap("PartnerHeadWindow/namecard");
    tap("PartnerHeadWindow/PartnerHeadFormation");
    tap("PartnerHeadFormationPage/NameCardFormationUI#3");
    tap("PartnerHeadFormationPage/NameCardFormationUI#5");
    station("name-card");
    tap("PartnerHeadFormationPage/save");
    UNTIL(!profile.ShownPage());
    MUST_EQ(sent<NFMsg::NameCardPartnerReq>().at(0).id.size(), 2);

    tap("PartnerHeadWindow/setting");
    tap("settings/music/off");
    MUST(GameSetting::BGMMute);
    tap("settings/Notification");
    station("settings");
    tap("settings/language/change");
    station("languages");
    tap("settings/title/change");
    tap("text:Card Sharp");
    tap("settings/titles/save");
    UNTIL(team.Title() == 3);
    station("titles");

    MUST(sent<NFMsg::ChangePartnerHeadIconReq>().empty());
    tap("PartnerHeadWindow/close");
    UNTIL(team.Head() == 200003);
    MUST_EQ(team.name, "[b]Wren");
    station("city");

    tap("MainWindow/head");
    tap("PartnerHeadWindow/setting");
    MUST_EQ(team.looks->NameCardPartners().size(), 2);
    tap("settings/city/change");
    tap("PartnerCityUI#1");
    station("city-looks");
    tap("PartnerCityPage/use");
    UNTIL(team.MainCity() == 2 && !opened<PartnerHeadWindow>());
    seconds(1);
    UNTIL(canTap("MainWindow/bag"));
    station("winter");
}

WALK(ProfileGames) {
    Door::OpenGames();
    GamesWindow& games = station<GamesWindow>("out");
    MUST(games.ShowBind());
    tap("GamesWindow/left");
    station("coming");
    MUST(sees("Pumpkin Post Office") && !canTap("GamesWindow/reward"));
    tap("GamesWindow/link");
    UNTIL(!opened<GamesWindow>());
}

}  // namespace game
