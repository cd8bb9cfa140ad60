// The Legend contest's own records, and its rules that need no state.
#pragma once
#include <array>

#include "model/formation/formation_set.h"
#include "schema/legend.wire.h"

namespace game {

namespace Legend {

inline constexpr int teams = 3;       // of the attack, and of the defence; numbered from 1
inline constexpr int winsNeeded = 3;  // for a challenge or a match

}  // namespace Legend

using LegendFormations = std::array<Positions, Legend::teams>;
using LegendPlayer = NFMsg::MsgLegendWarTeam;

// One battle of a series.
struct LegendHistoryLogData {
    int myIndex = 0, pIndex = 0;  // the teams of the record's first and second player
    int fightNum = 0;             // from 1
    bool isWin = false;           // for the side that it is seen from
    std::string log;              // its statistics, in Base64
    std::string vid;              // its replay
};

// A challenge or a match of the finals, with its battles.
struct LegendSeries {
    NFMsg::MsgLegendHistoryRecord record;
    std::vector<LegendHistoryLogData> battles;
};

// How a challenge ended, and where the player stood before it.
struct LegendResult {
    NFMsg::LegendWarCombatResultAck msg;
    int rawRank = 0, rawPoint = 0;
};

enum LegendBetState { betOpen = 0, betOnFirst = 1, betOnSecond = 2, betNone = 3, betClosed = 4 };

namespace Legend {

std::vector<LegendHistoryLogData> GetDatas(const std::vector<NFMsg::MsgLegendHistoryLogData>& lines, bool isTeam1);
std::vector<LegendHistoryLogData> BattlesOfResult(std::string_view vidID);  // as the challenger saw them
std::vector<LegendSeries> MatchesOfReply(std::string_view reply);           // of the web service

LegendBetState GetBetState(int state);       // as it is drawn: a closed one is betNone
std::pair<int, int> WinsOfScore(int score);  // of the first and the second player

}  // namespace Legend

}  // namespace game
