// The order of the windows after a run: summary, reward, bonds, unlocked skills, unlocked equipment; then the city.
// One that has nothing to show is passed over.
#pragma once
#include <string>
#include <vector>

#include "model/fwd.h"

namespace NFMsg {
struct MercenaryCombatEndAck;
}

namespace game {

enum class ClosingWindow { Summary, Reward, Fates, Skills, Equipment };
void GoOnAfter(ClosingWindow shown, const NFMsg::MercenaryCombatEndAck& end);
std::string ClosingCaption(bool moreToCome);  // of the button that goes on

bool HasRewards(const NFMsg::MercenaryCombatEndAck& end);  // currencies or items
bool HasUnlocks(const NFMsg::MercenaryCombatEndAck& end);
std::vector<FatePtr> RaisedFates(const NFMsg::MercenaryCombatEndAck& end);
bool RunEarnsFates();   // all but one of the first difficulty do
void EndRunOnClient();  // the run is forgotten, and history and rankings are stale

}  // namespace game
