// Features make themselves known by static lines, which no compiler misses. This does.
#pragma once
#include <string>
#include <vector>

namespace game {

// A line for each manager, stage, pop-up kind, battle type or entrance that is missing, for each key that is taken
// twice, and for each joint that isn't set. Needs the application object.
std::vector<std::string> WiringFaults();
void CheckWiring();  // logs them as errors

}  // namespace game
