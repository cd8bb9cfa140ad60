// Simple signs for icons, as distances: below 0 inside. They fill the square from -1 to 1; y points down.
#pragma once
#include "engine/base/math.h"

namespace sample {

// clang-format off
enum class Glyph {
    Sword, Swords, Axe, Dagger, Bow, Shield, Flame, Frost, Bolt, Drop, Cross, Heart, Moon, Sun, Star, Bomb, Skull, Paw,
    Eye, Note, Swirl, Wind, Card, Lock, Flag, Chat, Question, Info, Play, Hand, Cycle, Up, Crown, Hourglass, Person,
    Face,
};
// clang-format on

float distanceTo(Glyph glyph, engine::Vec2 point);

}  // namespace sample
