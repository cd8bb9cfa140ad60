// How far a player has come on the roaming map.
#pragma once
#include <set>
#include <string>

namespace sample {

struct Roaming {
    std::set<int> finished;  // points
    float reached = 0;       // the furthest group
    int fighting = 0;        // the point whose report is awaited
    std::string lastResult;  // for a report that comes again
};

}  // namespace sample
