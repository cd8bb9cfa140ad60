// What other features of the server do to a player's tasks.
#pragma once

namespace sample {

class Session;

enum class Deed {  // the condition of a row
    FinishDailyTask = 1,
    SendStamina,
    WinLevel,
    SpendStamina,
    Recruit,
    BuyInTavern,
    WorkOnGear,
    UseTonic,
    RaiseSkill,
    FightInArena,
    RaiseTalent,
    WinHardLevel = 13,
    SignIn = 21,  // from here on only of weekly tasks
    FinishRun,
    FinishExpedition,
    BuyInMarket,
    WinTrial,
    HandInToKingdom,
    WinWithoutLoss,  // from here on of no row: what achievements, journeys and growth count
    WinHellLevel,
    WinHighestTrial,
    FinishNormalRun,
    FinishHardRun,
    WinInArena,
    FightInLegendContest,
    SummonDragons,
    PutCardInGrid,
    WearEpicRune,
    EarnGold,
    EarnArenaPoints,
    RaiseLineup,
};
void countDeed(Session& session, Deed deed, int times = 1);
void countWonLevel(Session& session, int level);

// Parts of countDeed. Each also looks at what the player has come to.
void countGoals(Session& session, Deed deed, int times);  // of the first days and of the career
void countFeats(Session& session, Deed deed, int times);
void countGrowth(Session& session, Deed deed, int times);
void raiseSeason(Session& session, int activity);

}  // namespace sample
