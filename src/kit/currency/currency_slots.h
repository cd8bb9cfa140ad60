// What each slot of the currency bar shows, and what a tap on it explains.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "core/attribute_name.h"
#include "kit/currency/currency_type.h"

namespace game {

struct CurrencySlot {
    enum class Purse { Hidden, Blank, Team, Run, Pair, Eternal, SpringItem, AnniversaryItem };
    struct Tip {  // text ids
        int title = 0, description = 0;
        std::vector<int> lines;
    };

    Purse purse = Purse::Hidden;
    AttributeName attribute = AttributeName::None;
    const char* sprite = nullptr;  // none: the attribute's icon
    Tip tip{};                     // without a title: the attribute's own

    std::string Icon() const;
    std::string Balance() const;
    void ShowTip() const;
};

using CurrencySlots = std::array<CurrencySlot, 3>;  // from the left
CurrencySlots SlotsOf(CurrencyType type);

}  // namespace game
