// Whom a fighter attacks before all others: another rule that the battle and its screen share.
#pragma once
#include "battle/engine/core/effect_ids.h"
#include "battle/engine/shared_rules.h"

namespace Korvane {

// Its abilities rest.
template <class Fighter> bool isSilenced(const Fighter& s) {
    return s.HasBuff(BuffType::YiJieZhiMen) || s.HasBuff(BuffType::MinMie) || s.HasBuff(BuffType::BugEgg);
}

// What drives a fighter.
struct Urges {
    bool assassin = false;
    bool marks = false;   // it hunts marked enemies
    bool demons = false;  // it hunts demons; its ability may be awake
    bool awake = false;
    bool isPartner = false;
};
struct PreyKind {
    bool isDemon, isClone, isSummon;
};

// Null: it has no favourite. `mostMarked(mark, range)` answers the one with the most stacks of a mark, or null;
// `inReach()` lists all, the nearest first.
template <class MostMarked, class InReach, class KindOf>
auto favouriteTarget(const Urges& urges, int32_t range, MostMarked mostMarked, InReach inReach, KindOf kindOf) {
    auto best = urges.assassin ? mostMarked(BuffType::CiKeMark, range) : nullptr;
    if (urges.demons) {
        decltype(best) lesser = nullptr;  // a clone or, to the awake, a summon
        for (auto* s : inReach()) {
            PreyKind kind = kindOf(s);
            if (!kind.isDemon) continue;
            bool passesOver = (urges.awake || urges.isPartner) && (kind.isClone || (urges.awake && kind.isSummon));
            if (!passesOver) return s;
            if (!lesser) lesser = s;
        }
        if (lesser) return lesser;
    }
    if (urges.marks)
        if (auto* marked = mostMarked(BuffType::DemonMark, markRange)) best = marked;
    return best;
}

}  // namespace Korvane
