// The skins that a player owns.
#pragma once
#include <vector>

namespace sample {

struct Skins {
    std::vector<int> owned;
};

}  // namespace sample
