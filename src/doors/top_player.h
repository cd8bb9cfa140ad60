// The best player of a contest, who stands in everybody's city.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

namespace game {

struct TopPlayer {
    std::int64_t topId = 0;
    std::string topName;
    int topIcon = 0;  // frame * 100000 + avatar
    int topType = 0;  // of the peak tournament: which title its winner bears
};

}  // namespace game
