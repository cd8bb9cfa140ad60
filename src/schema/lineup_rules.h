// What lineups give, for the client's model of them and for whoever computes a battle: the client or a server. Of a
// row, the lists count that were read from its cells.
#pragma once
#include "schema/tables/lineup_rows.wire.h"

namespace game {

struct LineupRows {
    const LineupData* lineup = nullptr;
    const LineupPropertyData* level = nullptr;  // the one that a side has reached
};

// The grade that so many heroes reach, from 0; -1: none. `needed`: the heroes that it needs. Lineup 112 lifts the rule
// of lineup 105, the only devil.
inline int LineupGrade(const LineupData& lineup, int heroes, int& needed, bool ignoreOnlyDevil = false) {
    const std::vector<int>& needs = lineup.protectNeedCount;
    if (lineup.only == 1 || needs.empty()) {
        constexpr int devils = 105;
        if (heroes != 1 && !(lineup.id == devils && ignoreOnlyDevil)) return -1;
        needed = heroes;
        return 0;
    }
    for (int grade = int(needs.size()) - 1; grade >= 0; --grade)
        if (heroes >= needs[std::size_t(grade)]) {
            needed = needs[std::size_t(grade)];
            return grade;
        }
    return -1;
}

// An entry of one of a row's lists; 0: it has none.
inline int OfGrade(const std::vector<int>& list, int grade) {
    return grade >= 0 && grade < int(list.size()) ? list[std::size_t(grade)] : 0;
}

// The levels 6, 7 and 8 each add a buff: up 1, 2 and 3.
inline int GetUpBuffID(const LineupPropertyData& level, int up, int grade) {
    switch (up) {
        case 1: return OfGrade(level.protectBuffFir, grade);
        case 2: return OfGrade(level.protectBuffSec, grade);
        case 3: return OfGrade(level.protectBuffThr, grade);
        default: return 0;
    }
}
inline std::vector<int> GetUpBuffIDsByGrade(const LineupPropertyData& level, int grade) {
    std::vector<int> all;
    for (int up = 1; up <= level.id % 100 - 5; ++up)
        if (const int buff = GetUpBuffID(level, up, grade)) all.push_back(buff);
    return all;
}

}  // namespace game
