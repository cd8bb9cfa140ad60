// The road of a player who has never been here: from the consent into the city.
#include "account/notices/board_window.h"
#include "city/hud/main_window.h"
#include "doors/hero.h"
#include "hero/detail/partner_window.h"
#include "hero/growth/partner_add_exp_window.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "start/launch/confirm_protocol_window.h"
#include "start/stage/loading_window.h"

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
    UNTIL(opened<MainWindow>() && !opened<LoadingWindow>());
    station("city");

    Door::OpenPartner(TeamManager::Instance->GetPartnerList().front());
    station<PartnerWindow>("hero");
    tap("levelUp");
    tap("mItemUIList/add");
    tap("mItemUIList/add");
    station<PartnerAddExpWindow>("level-up");
}

}  // namespace game
