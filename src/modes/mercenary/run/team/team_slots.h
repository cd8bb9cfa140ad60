// The places of a run's heroes in their list. A hero keeps its place for as long as it can, so that nothing jumps.
#pragma once
#include <vector>

#include "model/fwd.h"

namespace game {

class TeamSlots {
public:
    static constexpr std::size_t count = 10;

    void Update(const std::vector<PartnerPtr>& heroes);     // those who left make room; newcomers come last
    void Sort();                                            // those on the grid first, then the strongest
    std::vector<PartnerPtr> Padded() const;                 // with empty slots
    PartnerPtr NeighbourOf(const PartnerInfo& hero) const;  // the one before it; of the first, the next. Or none

private:
    std::vector<PartnerPtr> partnerList;
};

}  // namespace game
