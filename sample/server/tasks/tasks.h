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
};
void countDeed(Session& session, Deed deed, int times = 1);
void countGoals(Session& session, Deed deed, int times);  // of the first days; countDeed does
void countWonLevel(Session& session, int level);
void finishAchievement(Session& session, int id);  // unless it is

}  // namespace sample
