// The war on one floor, as far as the player has seen it. The server decides everything. What happens on the map waits
// in `acts`, until the war window has played it.
#pragma once
#include <variant>

#include "core/asked.h"
#include "modes/goddess/goddess_map.h"
#include "modes/goddess/goddess_pieces.h"

namespace game {

using GoddessEvent = std::variant<NFMsg::GoddessMobAddAck, NFMsg::GoddessMobMoveAck, NFMsg::GoddessMobAttackAck,
                                  NFMsg::GoddessCombatStartAck, NFMsg::GoddessCombatEndAck, NFMsg::GoddessWarOverAck>;

class GoddessWar {
public:
    static constexpr int teamCount = 12;

    std::int64_t WarID = 0;  // 0: there is none
    int Floor = 0, CurRound = 0, GoddessHp = 0, MobGenCount = 0;
    Asked floorsAsked;                                    // since one was won, which opens another
    const GoddessCombatData* activeCombatData = nullptr;  // of the mob that the player attacks and watches

    void Start(std::int64_t id);
    void Continue(const NFMsg::GoddessWarAck& state);
    void ClearDatas();

    // ---- the map
    const GoddessMapLayout& Map();
    std::vector<GoddessMapGridInfo> Cells();
    const GoddessMob* GetMob(std::int64_t id) const;
    int MobsToCome() const;

    // ---- teams. They are there between wars too.
    void LoadTeams(const std::vector<NFMsg::MsgGoddessTeam>& records);
    void SetTeam(const NFMsg::MsgGoddessTeam& record);
    std::map<int, GoddessTeam> dicMapTeam;
    GoddessTeam* GetTeamByIndex(int index);  // none without a war

    // ---- fights
    void RememberHp(int team, const Positions& heroes);  // before one
    void RecordLosses(int team);                         // after it, when the heroes have their new hit points
    void ForgetSnapshots() { qCombatHps.clear(); }
    void ApplyFight(const NFMsg::GoddessCombatEndAck& end);

    // ---- events
    std::deque<GoddessEvent> acts;
    void UpdateOnce();   // applies the oldest
    void UpdateStack();  // applies all, and forgets the fights that weren't shown
    void SkipToEnd();    // the same, but the war's end still waits: the player is told of it

private:
    void UpdateMob(const NFMsg::MsgGoddessMob& record);
    void apply(const NFMsg::GoddessMobAddAck& born);
    void apply(const NFMsg::GoddessMobMoveAck& move);
    void apply(const NFMsg::GoddessMobAttackAck& attack);
    void apply(const NFMsg::GoddessCombatStartAck&) {}
    void apply(const NFMsg::GoddessCombatEndAck& end) { ApplyFight(end); }
    void apply(const NFMsg::GoddessWarOverAck& over);

    struct Snapshot {
        int team;
        std::map<std::int64_t, int> hps;
    };
    std::vector<GoddessMob> mobs_;
    std::deque<Snapshot> qCombatHps;
    std::map<int, GoddessMapLayout> layouts_;  // by floor
};

}  // namespace game
