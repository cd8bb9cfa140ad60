#include "player/city_event.h"
#include "player/team_manager.h"
#include "social/friends/window/friend_window.h"
#include "social/mentor/teach_manager.h"
#include "support/game.h"

namespace game {
namespace {

struct Mentorship : Game {
    TeachManager& teach = *TeachManager::Instance;

    void relate(int count, int collected) {
        NFMsg::LoadTeacherAck ack{.vpCount = collected};
        for (int id = 1; id <= count; ++id) ack.teachers.push_back({.id = id});
        receive(ack);
    }
};

TEST_F(Mentorship, FiveRelationsStopApplicationsButNotAnAnswer) {
    relate(4, 0);
    EXPECT_TRUE(teach.ApplyMentor({}) && teach.ApplyMentor({70, 71}));
    relate(5, 0);
    EXPECT_FALSE(teach.ApplyMentor({72}) || teach.HasAppliedTo(72));
    teach.SendMentorAddReq(73, true);
    UNTIL(seesNotice(3225) && sent<NFMsg::MentorAddReq>().size() == 1);
    EXPECT_EQ(sent<NFMsg::ApplyTeacherReq>().size(), 1u);
}

TEST_F(Mentorship, FiveGiftsADayAreCollected) {
    for (const int collected : {5, 4}) {
        relate(1, collected);
        receive(NFMsg::LoadMentorReciveVpAck{1});
        EXPECT_EQ(TeamManager::Instance->GetDotShow(CityEventType::TeacherVp), collected == 4);
        teach.SendFriendVp(0, FriendVP::reciveMulti);
        frames(2);
        EXPECT_EQ(sent<NFMsg::MentorSendVpReq>().size(), collected == 4 ? 1u : 0u);
    }
}

}  // namespace
}  // namespace game
