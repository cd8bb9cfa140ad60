// The team dungeon, mentorship, teaching fights and the quiz.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool TeamCopyWaits();  // a team dungeon that isn't finished, or none was entered yet
void CloseQuestion();  // the quiz's window, if it is open

}  // namespace game::Door
