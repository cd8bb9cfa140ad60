// A few hand-made battles whose every line is known, and the hashes of many random ones. They change only when a rule
// does; the random ones also with a new effect.
#pragma once
#include <string>
#include <vector>

namespace Korvane {

struct GoldenBattle {
    const char* name;
    std::string (*tell)();
};
const std::vector<GoldenBattle>& goldenBattles();

}  // namespace Korvane
