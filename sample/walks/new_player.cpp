// The road of a player who has never been here: from the consent, led by the tutorial, to the first level and hero.
#include "account/notices/board_window.h"
#include "core/stage_type.h"
#include "doors/tutorial.h"
#include "player/team_manager.h"
#include "sample/server/account/newcomer.h"
#include "sample/server/local_server.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/walk.h"
#include "sample/walks/tutorial/following.h"
#include "schema/hero.wire.h"
#include "start/launch/animation_window.h"
#include "start/launch/confirm_protocol_window.h"

namespace game {

WALK_FROM_START(NewPlayer) {
    station<ConfirmProtocolWindow>("consent");
    tap("ConfirmProtocolWindow/ok");
    tap("mTrOk");
    tap("mTrOk");
    UNTIL(canTap("loginFristPanel/account"));
    station("login");
    tap("loginFristPanel/account");
    station("sign-in");
    tap("loginAccountPanel/regist");
    station("register");
    type("mAccountName", "newcomer");
    type("mPsw", "pumpkin7");
    type("mCheckPsw", "pumpkin7");
    tap("regist");
    station<BoardWindow>("notices");
    tap("BoardWindow/close");
    station("signed-in");
    tap("loginMainPanel/server");
    station("servers");
    tap("row");
    tap("loginMainPanel/start");
    if (opened<ConfirmProtocolWindow>()) {  // in Chinese it asks once more
        tap("ConfirmProtocolWindow/ok");
        tap("loginMainPanel/start");
    }

    window<AnimationWindow>();
    seconds(1);
    station("story");
    const auto guide = [this] { return server().players.begin()->second.of<sample::PlayerState>().user.guide; };
    sample::followTutorial(
        *this, [] { return GetCurStageType() == StageType::TownStage; }, "road");
    MUST_EQ(TeamManager::Instance->name, "Hazel");
    sample::followTutorial(
        *this, [] { return Door::IsTutorialEnd(30); }, "first-level");
    MUST_EQ(TeamManager::Instance->GetPassAdventure(1), 10101);
    sample::followTutorial(
        *this, [&] { return guide() == "31|127|154|312"; }, "first-hero");
    MUST_EQ(sent<NFMsg::PartnerUpgradeReq>().size(), 1);
    MUST(!Door::IsUIAllowModel());
    station("free");
}

WALK_FROM_START(NewPlayerInAHurry) {
    constexpr int welcome = 2;
    sample::makeNewcomer(player());
    NFMsg::UserAck& user = player().of<sample::PlayerState>().user;
    user.name = "Hazel";
    user.guide = std::to_string(welcome);
    signIn();
    sample::followTutorial(
        *this, [] { return Door::IsTutorialEnd(30); }, {}, true);
    MUST_EQ(TeamManager::Instance->GetPassAdventure(1), 10101);
    station("first-level");
}

}  // namespace game
