// A few hand-made battles whose every line is known. They change only when a rule does.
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
