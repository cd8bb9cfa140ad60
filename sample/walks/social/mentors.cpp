#include "formation/window/array_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/server/rivals.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "schema/player.wire.h"
#include "social/friends/window/friend_window.h"
#include "social/mentor/graduate_end_window.h"
#include "social/mentor/teach_manager.h"

namespace game {

WALK_FROM_START(MentorToGraduation) {
    player().of<sample::PlayerState>().user.level = 39;
    signIn();
    const TeachManager& teach = *TeachManager::Instance;
    tap("MainWindow/friend");
    tap("FriendWindow/mentors");
    tap("mTeachTab/mTrEmpty");
    UNTIL(sees(sample::rival(1).name));
    station("suggestions");
    tap("FriendUI#0/invite");
    UNTIL(sees("1/5") && sees("Invited"));

    const int stamina = TeamManager::Instance->Vp();
    tap("mTeachTab/gift");
    UNTIL(sees("Points: 100") && TeamManager::Instance->GetDotShow(CityEventType::TeacherVp));
    tap("mTeachTab/head");
    station("mentor");
    tap("mTeachTab/collectAll");
    UNTIL(TeamManager::Instance->Vp() > stamina && !teach.CanReciveMulti());
    MUST(!canTap("mTeachTab/graduate"));

    player().of<sample::PlayerState>().user.level = 50;
    sample::cutConnection(*this);
    UNTIL(TeamManager::Instance->Level() == 50);
    station("graduation is due");
    confirm();
    tap("ArrayWindow/ok");
    sample::awaitOwnTurn(*this);
    tap("BattleWindow/surrender");
    confirm();
    MUST(station<GraduateEndWindow>("failed").mTrFail->active());
    tap("GraduateEndWindow/close");

    tap("FriendWindow/mentors");
    confirm();
    auto& array = window<ArrayWindow>();
    tap("ArrayWindow/teacher");
    UNTIL(teach.GetPartnerList().size() == 1);
    const PartnerPtr lent = teach.GetPartnerList()[0];
    drag(engine::join("ArrayWindow/heroes/", lent->ConfigID()), sample::gridCell(*array.mFormationUI, 10));
    station("formation");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    MUST_EQ(sent<NFMsg::GraduateReq>().at(1).friend_partner_id, lent->id);
    MUST(station<GraduateEndWindow>("graduated").mTrWin->active());
    tap("GraduateEndWindow/close");

    tap("FriendWindow/mentors");
    tap("mTeachTab/head");
    tap("mMsgPage/remove");
    UNTIL(seesNotice(3219));
    confirm();
    UNTIL(sees("0/5") && sent<NFMsg::FriendDelReq>().empty());
}

}  // namespace game
