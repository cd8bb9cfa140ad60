// The sets of balances that the currency bar can show. currency_slots.cpp says what each holds.
#pragma once

namespace game {

enum class CurrencyType {
    OnlyMercenary = 0,
    MercenaryAndFood = 1,
    GoldAndMoney = 2,
    Arena = 3,
    OnlyVP = 4,
    VPGoldMoney = 5,
    Gcoin = 6,
    OnlyMoney = 7,
    OnlyPeak = 8,
    Eternal = 9,
    PmXianfeng = 10,  // the vanguard of a run for two
    PmHouqin = 11,    // its logistics player
    PmGcoin = 12,
    CardGoldMoney = 13,
    SoulGoldMoney = 14,
    Christmas = 15,
    Kingdom = 16,
    KingdomAndMoney = 17,
    yuandan = 18,  // the new year
    jialan = 19,   // the tower
    Purchase = 20,
    Spring = 21,
    TeamCopy = 22,
    Festival = 23,
    MoneyAndTicket = 24,
    TeamCopyThree = 25,
    KingdomShop = 26,
    KingdomMarket = 27,
    WillAndMoney = 28,
    Will = 29,
    RuneGoldMoney = 30,
    FateBattle = 31,
    Zhounianqing = 32,  // the anniversary
    Stronghold = 33,
    GoddessPoint = 34,
};

}  // namespace game
