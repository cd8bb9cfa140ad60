// What all builders of battle records share.
#pragma once
#include <type_traits>
#include <vector>

#include "battle/engine/soldier.h"

namespace game {

inline int64_t idOf(const Korvane::KorSoldier* s) { return s ? s->soldierID : 0; }

// One record for each item of an engine's list.
template <class Items, class Make> auto convert(const Items& items, Make make) {
    auto one = [&make](auto& item) {
        if constexpr (std::is_pointer_v<std::remove_reference_t<decltype(item)>>)
            return make(*item);
        else
            return make(item);
    };
    std::vector<decltype(one(*items.begin()))> records;
    records.reserve(items.size());
    for (auto& item : items) records.push_back(one(item));
    return records;
}

}  // namespace game
