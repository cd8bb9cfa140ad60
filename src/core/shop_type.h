// Where things are sold or given. The numbers stand in the item table.
#pragma once

namespace game {

enum class ShopType {
    None = 0,
    PubShop = 1,
    ArenaShop = 2,
    Market = 3,
    GShop = 4,  // of the mercenaries
    Eternal = 5,
    Peak = 6,
    Endless = 7,
    PubContract = 8,
    CardContract = 9,
    Kingdom = 10,
    PartnerContract = 11,
    Jialan = 12,
    TeamCopyShop = 13,  // this and the next lead to the silent tower
    TeamCopy = 14,
    KingdomShop = 15,
    Explore = 16,
    Ticket = 17,
    Anniversary = 18,
    RuneShop = 19,
    Fate = 20,
    Origin = 21,
    TurnTable = 22,
    KingdomSpoil = 23,
    Limited2022 = 24,
    AdventureBoss = 25,
    BraveCopyUp = 26,
    BagPartnerCardExchange = 27,
    BagRuneExchange = 28,
    Legend = 29,
    Goddess = 30,
    Limited2023 = 31,
    GameRecommend = 32,
    Gift = 50,
};

}  // namespace game
