/*
 * Keeps the positions of one room and looks up their price and yield in that room's own table.
 * UpdateInfo adds or overwrites positions, and the queries read the list in the order in which
 * positions first came. Progress is counted as the run of unlocked positions at the front, which
 * FirstLocked then uses as an index.
 */
#include "modes/eternal/rooms/eternal_room_info.h"

#include <algorithm>

#include "model/item/item_info.h"
#include "model/rows.h"
#include "schema/tables/eternal_rows.wire.h"

namespace game {

// The member pointer picks the yield column, as each table names it differently. The result is
// empty when the table has no such row.
template <class Row> static std::optional<RoomLevel> roomLevel(int config, int Row::*yield) {
    const Row* found = expectedRow<Row>(config);
    if (!found) return {};
    return RoomLevel{found->needHolywater, found->*yield};
}

std::optional<RoomLevel> FindRoomLevel(EternalRoom room, int config) {
    switch (room) {
        case EternalRoom::Stone: return roomLevel(config, &EcityStoneData::sourceStone);
        case EternalRoom::Alchemy: return roomLevel(config, &EcityAlchemyData::value);
        case EternalRoom::Medical: return roomLevel(config, &EcityMedicalData::returnBlood);
        case EternalRoom::Tombstone: return roomLevel(config, &EcityTombstoneData::passcheCkpoint);
        case EternalRoom::Fun: return roomLevel(config, &EcityFunData::numBer);
        case EternalRoom::Goddess: return roomLevel(config, &EcityGoddessData::num);
        case EternalRoom::None: break;
    }
    return {};
}

ItemInfoPtr EternalRoomPosInfo::Offer() const { return itemid > 0 ? ItemInfo::NewItemInfo(itemid, 1) : nullptr; }

RoomPosPtr EternalRoomInfo::FirstLocked() const {
    // When nothing is locked the count equals the list's size, so the bound check turns it into
    // null.
    const auto level = std::size_t(UnlockedLevels());
    return level < dicPosList.size() ? dicPosList[level] : nullptr;
}

bool EternalRoomInfo::IsUnlocked(int config) const {
    return std::ranges::any_of(dicPosList, [&](const auto& one) { return one->config == config && !one->isLock; });
}

int EternalRoomInfo::UnlockedLevels() const {
    // Stops at the first lock: open, open, locked, open gives 2, not 3.
    return int(std::ranges::find_if(dicPosList, &EternalRoomPosInfo::isLock) - dicPosList.begin());
}

int EternalRoomInfo::SumYield(int levels) const {
    int sum = 0;
    // A count beyond the list is cut to its size, and a position without a table row adds 0.
    for (int i = 0; i < std::min(levels, int(dicPosList.size())); ++i)
        sum += dicPosList[std::size_t(i)]->Row().value_or(RoomLevel()).yield;
    return sum;
}

void EternalRoomInfo::UpdateInfo(EternalRoomPosInfo position) {
    // A known position is overwritten inside its shared object, so pointers handed out by
    // GetPosList see the new state and still compare equal.
    const auto known = std::ranges::find(dicPosList, position.config, &EternalRoomPosInfo::config);
    if (known != dicPosList.end())
        **known = std::move(position);
    else
        dicPosList.push_back(std::make_shared<EternalRoomPosInfo>(std::move(position)));
}

}  // namespace game
