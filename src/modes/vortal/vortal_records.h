// The battle sizes of the Vortal war, and the records of its players and battles.
#pragma once
#include "schema/vortal.wire.h"

namespace game {

// Messages and lists count them by these numbers.
enum VortalFormationType { vortal_1v1 = 0, vortal_3v3 = 1, vortal_5v5 = 2, vortal_7v7 = 3, vortal_10v10 = 4 };

namespace Vortal {

inline constexpr int battleTypes = 5;
inline constexpr int battlesOfChallenge = 3;

int GetArrayPartnerCount(int type);       // the heroes of a team; 1 for a number that is no type
std::string GetBattleTypeName(int type);  // "3v3"; empty for a number that is no type
// Empty when he has none of that type.
std::vector<NFMsg::MsgFormationPartner> TeamOfType(const std::vector<NFMsg::MsgVortalPFormation>& teams, int type);

}  // namespace Vortal

// An opponent; for the screen also the player himself.
struct VortalWarTeamInfo : NFMsg::MsgVortalWarTeam {
    std::vector<int> BattleHistoryRecord{};                         // the battle types of the challenge against him
    std::vector<NFMsg::MsgVortalPFormation> FormationList_other{};  // empty until they are asked for
};

// One battle of the current challenge.
struct VortalBattleHistory {
    std::string id;  // of its replay
    int iswin = 0;
    int type = 0;
};

}  // namespace game
