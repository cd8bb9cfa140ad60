// The expedition's six rooms. Holy water unlocks their positions one by one; the science windows call them levels.
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "model/fwd.h"

namespace game {

enum class EternalRoom { None = 0, Stone = 1, Alchemy = 2, Medical = 3, Tombstone = 4, Fun = 5, Goddess = 6 };
inline constexpr EternalRoom allEternalRooms[] = {EternalRoom::Stone,     EternalRoom::Alchemy, EternalRoom::Medical,
                                                  EternalRoom::Tombstone, EternalRoom::Fun,     EternalRoom::Goddess};

// What the room's table says of a position.
struct RoomLevel {
    int needHolywater = 0;
    int yield = 0;  // source stone, percent of healing or revival, or a count of items
};
std::optional<RoomLevel> FindRoomLevel(EternalRoom room, int config);

struct EternalRoomPosInfo {
    EternalRoom room = EternalRoom::None;
    int config = 0;  // from 1
    bool isLock = true;
    int career = 0;  // or race, that its hero must have
    PartnerPtr partner{};
    int itemid = 0, itemcount = 0;  // the offer of an alchemy position

    std::optional<RoomLevel> Row() const { return FindRoomLevel(room, config); }
    bool InStock() const { return itemid > 0 && itemcount > 0; }
    bool SoldOut() const { return itemid > 0 && itemcount == 0; }
    ItemInfoPtr Offer() const;  // none: there is none
};
using RoomPosPtr = std::shared_ptr<const EternalRoomPosInfo>;  // follows the server's changes

class EternalRoomInfo {
public:
    std::vector<RoomPosPtr> GetPosList() const { return {dicPosList.begin(), dicPosList.end()}; }  // as they first came
    RoomPosPtr FirstLocked() const;
    bool IsUnlocked(int config) const;
    int UnlockedLevels() const;      // before the first locked one
    int SumYield(int levels) const;  // of the first so many

    void UpdateInfo(EternalRoomPosInfo position);

private:
    std::vector<std::shared_ptr<EternalRoomPosInfo>> dicPosList;
};

}  // namespace game
