#pragma once
#include <map>

namespace sample {

// Of what is raised with materials, by its id.
struct Levels {
    std::map<int, int> raised{};
    int others = 1;
    int of(int id) const { return raised.contains(id) ? raised.at(id) : others; }
};

// A player's: session.player->of<SkillLevels>().of(101)
struct SkillLevels : Levels {};
struct LineupLevels : Levels {};

}  // namespace sample
