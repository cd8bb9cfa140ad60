// Where the city's buildings and the go-to buttons of tasks lead. Each feature says so for itself, beside its code:
//     static const Entrance treeEntrances[] = {{CityUIType::qiyuan, Door::OpenOrigin},
//                                              {LinkType::Origin, Door::OpenOrigin, FunType::qiyuan}};
// The wiring check names a building or a link that has none.
#pragma once
#include "player/fun_manager.h"

namespace game {

// The numbers stand in the tables of tasks.
enum class LinkType {
    None = 0,
    PVP = 1,
    MercenaryCombat = 2,
    Adeven = 3,  // the campaign
    Tavern = 4,
    Market = 5,
    PartnerBook = 6,
    Friend = 7,
    Brave = 8,  // the trials
    Skill = 9,
    Lineup = 10,
    video = 11,
    Explore = 12,
    Eternal = 13,
    Kingdom = 14,
    JiaLan = 15,  // the tower
    Teach = 16,
    PartnerCard = 17,
    GiftBag = 18,
    TeamCopy = 19,
    KingdomMap = 20,
    Origin = 21,
    EndlessRoad = 22,
};

struct Entrance {
    using Enter = void (*)();
    using EnterAt = void (*)(int param);  // what the task's row names: a level, a trial, a hero...

    Entrance(CityUIType building, Enter enter);
    // With `feature` only for players who have unlocked it; the others are told the level.
    Entrance(LinkType link, Enter enter, FunType feature = FunType::none);
    Entrance(LinkType link, EnterAt enter, FunType feature = FunType::none);

    static void Open(CityUIType building);
    static void Follow(LinkType link, int param);
    static int Count(CityUIType building), Count(LinkType link);  // for the wiring check
};

}  // namespace game
