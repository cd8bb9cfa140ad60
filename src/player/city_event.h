// The marks of the main city: red dots on its buttons, and events in its bar. Both go by these types.
#pragma once
#include <cstdint>

namespace game {

enum class CityEventType {
    Brave = 0,
    EverydayTask = 1,
    Mail = 2,
    Journey = 3,
    FriendChat = 4,
    FriendApply = 5,
    PartnerHeadIcon = 6,
    Friend = 7,  // with FriendApply, FriendChat and TeacherVp
    Task = 8,    // with EverydayTask, Journey, WeekTask and BattlePass
    Peak = 9,
    Endless = 10,
    EarlyGoal = 11,
    EarlyGoalVP = 12,
    Explore = 13,
    Christmas = 14,
    VortalWar = 15,
    YuanDan = 16,
    WeekTask = 17,
    Ziji = 18,
    TeamCopy = 19,
    TeamCopyInvite = 20,
    TeamCopyApply = 21,
    TeamCopyNeedJoin = 22,
    TeamCopyCombat = 23,
    Festival = 24,
    KingdomWar = 25,
    JiaLan = 26,
    Kingdom = 27,
    TeacherVp = 28,
    KingdomTask = 29,
    FriendSiliao = 30,
    Competition = 31,
    Stronghold = 32,
    Achieve = 33,
    Silent = 34,
    MercNormalNotice = 35,
    MercEndlessNotice = 36,
    CareerBelief = 37,
    CareerTask = 38,
    ArenaCombat = 39,
    ArenaHistory = 40,
    KingdomMap = 41,
    Adventure = 42,
    KingdomSpoil = 43,
    FunGame = 44,  // with FunGameArray, FunGameCombat, FunGameShop and FunGameSkill
    FunGameArray = 45,
    FunGameShop = 46,
    FunGameCombat = 47,
    FunGameSkill = 48,
    FateBattle = 49,
    BattlePass = 50,
    LegendContest = 51,
    EndlessJourneyMsg = 52,
    StrongholdWarShop = 53,
    UpTask = 54,
};

struct CityEvent {
    CityEventType type = CityEventType::Brave;
    int config = 0;      // what it is about, such as one of the festivals; 0: nothing in particular
    int finishTime = 0;  // on the server's clock; 0: it has no end
    bool operator==(const CityEvent&) const = default;

    // A config of 0 asks for any event of the type.
    bool Matches(CityEventType wanted, int wantedConfig) const {
        return type == wanted && (wantedConfig == 0 || config == wantedConfig);
    }
};

}  // namespace game
