#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// No turn, no card, no step.
template <class Base> struct Helpless : Base {
    bool ProhibitGoTurn() override { return true; }
    bool ProhibitUseSkill() override { return true; }
    bool ProhibitWalk() override { return true; }
};

}  // namespace Korvane
