/*
 * Keeps the order of a run's heroes from one update to the next: Update matches the old list to
 * the new one by kind, Sort reorders it on demand, and Padded and NeighbourOf read the result.
 */
#include "modes/mercenary/run/team/team_slots.h"

#include <algorithm>

#include "model/hero/partner_info.h"

namespace game {

// By kind: after a reconnection the same hero is another object.
void TeamSlots::Update(const std::vector<PartnerPtr>& heroes) {
    std::vector<PartnerPtr> kept, newcomers = heroes;
    for (const PartnerPtr& old : partnerList)
        if (const auto same = std::ranges::find(newcomers, old->ConfigID(), &PartnerInfo::ConfigID);
            same != newcomers.end()) {
            // The new object takes the old one's place and leaves the newcomers, so two heroes of
            // one kind cannot both match it.
            kept.push_back(*same);
            newcomers.erase(same);
        }
    kept.insert(kept.end(), newcomers.begin(), newcomers.end());
    partnerList = std::move(kept);
}

void TeamSlots::Sort() {
    std::ranges::stable_sort(partnerList, std::greater(), [](const PartnerPtr& hero) {
        return std::tuple(hero->Formation(), hero->Level(), hero->Quality());
    });
}

std::vector<PartnerPtr> TeamSlots::Padded() const {
    std::vector<PartnerPtr> slots = partnerList;
    // Three heroes are followed by seven null pointers; twelve stay twelve.
    slots.resize(std::max(slots.size(), count));
    return slots;
}

PartnerPtr TeamSlots::NeighbourOf(const PartnerInfo& hero) const {
    const auto at = std::ranges::find(partnerList, hero.id, &PartnerInfo::id);
    if (at != partnerList.begin()) return at[-1];
    return partnerList.size() > 1 ? partnerList[1] : nullptr;
}

}  // namespace game
