// What other features of the server do to a player's tasks.
#pragma once

namespace sample {

class Session;

void countWonLevel(Session& session, int level);   // the only deed that moves any
void finishAchievement(Session& session, int id);  // unless it is

}  // namespace sample
