#pragma once
#include "kit/results/sweep_list.h"

namespace game {

// Its amount is gold.
class AdventureSweepUI : public SweepUI {
public:
    DECLARE_VIEW(AdventureSweepUI)
};

}  // namespace game
