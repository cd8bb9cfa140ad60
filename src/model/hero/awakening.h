// The awakening slots of a hero, as its window shows and opens them.
#pragma once
#include "model/fwd.h"
#include "model/hero/stat_kinds.h"

namespace game {

struct PartnerAwakeData;

enum class AwakeAnswer {
    yes,
    no,     // nothing to say: another hero's slot, or the hero's level is too low
    gold,   // too little
    items,  // too few
    order,  // it is open already, or the one before it isn't
};
AwakeAnswer CanAwake(const PartnerInfo& hero, int awakeConfigId);

// Of a slot that gives stats, the one to show: the first that is at least 1 in shown units.
struct AwakeStat {
    PropertyType kind = PropertyType::None;
    int value = 0;  // in shown units
    std::string Icon() const;
};
AwakeStat GetAwakeStat(const PartnerAwakeData& awake);

}  // namespace game
