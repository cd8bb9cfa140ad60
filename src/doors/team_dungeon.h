// The team dungeon, mentorship, teaching fights and the quiz.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool TeamCopyWaits();                       // a team dungeon that isn't finished, or none was entered yet
void CloseQuestion();                       // the quiz's window, if it is open
std::vector<PartnerPtr> TeacherPartners();  // that the teacher lends, as they were last asked for
void QueryTeacherPartnerList(int braveId);
engine::Subscription OnTeacherPartnersLoaded(std::function<void()> then);

// ---- for the city
void OpenCommunity();

}  // namespace game::Door
