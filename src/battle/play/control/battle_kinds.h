// All in which the battles of one type differ. The battle knows no mode: it asks the record of the running type.
// Plain values stand in battle_kinds.cpp. What needs a mode's manager, the mode adds in one of its own sources:
//     static const BattleKindEntry kind{BattleType::adventure, [](BattleKind& kind) {
//         kind.result = MakeResult<AdventureBattleResult>;
//         kind.combatName = [](const CombatData& combat, bool) { return LevelName(combat.battleID); };
//     }};
// A function that is left empty means the default.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "model/fwd.h"

namespace game {

class BattleResultBase;
class TeamInfo;
enum class BattleType;
struct CombatData;

struct BattleKind {
    static const BattleKind& Of(BattleType type);  // the defaults for a number that is no type

    // ---- Control

    std::function<std::shared_ptr<BattleResultBase>()> result;  // default: BattleResultRemote
    // The computer's side. `last`: the fight just ended, when the mode has moved on. None: the row's own text.
    std::function<std::optional<std::string>(const CombatData& combat, bool last)> combatName;
    // The card shown for a fighter, or for the side (0). Default: a monster's own, else the player's.
    std::function<SkillPtr(std::int64_t actorId, int skillCfgId)> card;
    std::function<bool()> isViewer;     // the player only watches
    std::function<void()> leaveReplay;  // changes the stage; default: to the city

    // ---- Setting up a battle that the client computes

    bool substitutes = true;                           // abilities may call in heroes who stayed at home
    std::function<TeamInfo*()> team;                   // whose lineup bonuses count; default: the player's
    std::function<std::vector<int>()> teamCards;       // skills that belong to the side and to no fighter
    std::function<std::vector<int>()> heroProperties;  // property rows added to each hero
    std::function<std::vector<int>()> mobProperties;   // and to each enemy
    std::function<int()> mobRounds;                    // how often each monster gets its stats for a round
    std::function<int(std::int64_t hero)> killCount;   // the kills a hero brings along

    // ---- Battle window and statistics. A name comes in as the record has it.

    using Rename = std::function<std::string(const std::string& name)>;
    Rename ownName;
    Rename ownNameInStatistics;
    std::string ownPortrait;  // a sprite; empty: the player's head icon
    Rename opponentName;
    // `ofHistory`: the window was opened for a given battle type, not for the battle just fought.
    std::function<std::string(const std::string& name, bool ofHistory)> opponentNameInStatistics;

    enum class AutoStart {
        Stored,     // as the player last chose
        Off,        // player against player, and lessons
        BySetting,  // GameSetting's ChallengeCombatAuto
    };
    AutoStart autoAtStart = AutoStart::Stored;
    bool storesAuto = true;
    bool autoButton = true;
    std::function<bool()> canSurrender = [] { return true; };  // the button is shown
    int surrenderNotice = 36;                                  // the question; 0: the button does nothing
    bool windowStaysOnDefeat = false;                          // the mode shows its own bar over the battle window
};

template <class Handler> std::shared_ptr<BattleResultBase> MakeResult() { return std::make_shared<Handler>(); }

struct BattleKindEntry {
    BattleKindEntry(BattleType type, void (*fill)(BattleKind& kind));
    static bool Exists(BattleType type);  // for the wiring check
};

}  // namespace game
