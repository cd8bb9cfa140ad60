// Where a task's go-to button leads. TaskManager::ToLink follows it.
#pragma once

namespace game {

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

}  // namespace game
