#pragma once
#include <map>

namespace sample {

// Of a player's skill cards: session.player->of<SkillLevels>().of(101)
struct SkillLevels {
    std::map<int, int> raised;
    int of(int skill) const { return raised.contains(skill) ? raised.at(skill) : 1; }
};

}  // namespace sample
