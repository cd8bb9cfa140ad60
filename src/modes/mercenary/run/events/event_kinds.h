// The kinds of events that a run meets between its battles.
#pragma once
#include <optional>

namespace game {

enum class MercenaryEventType {
    Obstacle = 1,
    Buy = 2,
    Sacrifice = 3,
    Treasure = 4,
    Exchange = 5,
    LevelUp = 6,
    Combat = 7,
    Gamble = 8,
    TreasureCoin = 9,
    EquipShop = 10,
    PartnerUp = 11,
    TeamSkill = 12,
    PartnerShop = 13,
};
std::optional<MercenaryEventType> TypeOfEvent(int event);  // none: one of its rows is missing

enum class TreasurePrize { Money, Gold, Gcoin, RunCoin };
std::optional<TreasurePrize> PrizeOfTreasure(int event);

}  // namespace game
