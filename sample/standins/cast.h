// Who looks like what. The heroes and creatures of the first world are known by name; any other name gets a look of its
// own from a hash.
#pragma once
#include <cstdint>
#include <string_view>

#include "engine/base/math.h"

namespace sample {

struct Look {
    enum class Build { Person, Beast, Bug, Blob, Ghost, Rock, Dragon, Chest } build = Build::Person;
    enum class Weapon { None, Sword, Hammer, Axe, Bow, Shield, Daggers, Staff, Book, Crook, Spear, Fan, Drum } weapon;
    enum class Hair { None, Short, Long, Spiky, Bun, Braids, Beard } hair;
    enum class Hat {
        None,
        Helmet,
        Wizard,
        Hood,
        Crown,
        Horns,
        CatEars,
        LongEars,
        Halo,
        Feelers,
        Leaves,
        Cap,
        Flower
    } hat;
    engine::Color skin, main, accent, hairColor;
    bool robe = false, cape = false, wings = false;
    float size = 1;
};
Look lookOf(std::string_view model);

// The same on every machine.
std::uint32_t hashOf(std::string_view name, std::uint32_t salt = 0);

}  // namespace sample
