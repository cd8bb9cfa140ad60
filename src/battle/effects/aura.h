// What the aura abilities and the aura buff share: a list of receivers that follows an area.
#pragma once
#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {

// Those of a camp within a range of the holder or, as a ring, all beyond it.
inline Soldiers auraArea(const KorSoldier* holder, int32_t range, SoldierCamp camp, bool ring) {
    Soldiers list = holder->around(ring ? 10 : range, camp, true);
    if (ring) list.removeIf([=](const KorSoldier* s) { return GetDistance(holder, s) <= range; });
    return list;
}

// Who of a list is no longer among the targets leaves it.
template <class Release> void dropLeavers(Soldiers& listed, const Soldiers& targets, Release release) {
    if (listed.empty()) return;
    Soldiers gone = listed[0]->combat().found<KorSoldier*>();
    for (KorSoldier* s : listed)
        if (!targets.has(s)) gone.add(s);
    if (gone.empty()) return;
    for (KorSoldier* s : gone) release(s);
    listed.removeIf([&](KorSoldier* s) { return gone.has(s); });
}

template <class Release> void dropAll(Soldiers& listed, Release release) {
    for (int32_t i = 0; i < listed.size(); ++i) release(listed[i]);
    listed.clear();
}

// Only the difference is touched. A newcomer is listed even if it refused the buff.
template <class Release, class Grant>
void followTargets(Soldiers& listed, const Soldiers& targets, Release release, Grant grant) {
    dropLeavers(listed, targets, release);
    for (KorSoldier* s : targets) {
        if (listed.has(s)) continue;
        grant(s);
        listed.add(s);
    }
}

}  // namespace Korvane
