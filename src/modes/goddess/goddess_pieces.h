// What stands on a floor's map: the player's teams and the mobs. Heroes' and mobs' hit points are ten-thousandths; a
// team's are per cent.
#pragma once
#include <deque>
#include <map>

#include "model/formation/formation_set.h"
#include "schema/goddess.wire.h"
#include "schema/tables/goddess_rows.wire.h"

namespace game {

// The average, but a rest of life still counts as 1.
int GoddessTeamHp(const std::vector<int>& heroHps);

class GoddessTeam {
public:
    struct HpChange {
        int before, after;
    };
    using HpChanges = std::map<std::int64_t, HpChange>;  // of one fight, by hero

    explicit GoddessTeam(const NFMsg::MsgGoddessTeam& record) { UpdateTeam(record); }
    void UpdateTeam(const NFMsg::MsgGoddessTeam& record);  // a team without life leaves the map
    void SetFormation(const Positions& positions);
    void Release(const Positions& heroes);  // they are in another team now
    void RefreshTeamHP();
    void ClearPos();  // the war is over: off the map, rested and healed

    int Index() const { return msgTeam.configID; }
    int MapPos() const { return msgTeam.map_pos; }  // 0: off the map
    int Tire() const { return msgTeam.pilao; }
    int TeamHp = 0;  // as far as its fights have been shown
    const Positions& Formation() const { return msgTeam.formation; }
    std::vector<PartnerPtr> Placed() const;  // the heroes of the formation
    std::string Name() const, Icon() const;
    bool IsInWar() const;

    // Of its fights that haven't been shown, the oldest first.
    std::deque<HpChanges> hpChangeHistory;
    HpChanges PeekHpHistory() const { return hpChangeHistory.empty() ? HpChanges() : hpChangeHistory.front(); }
    void DequeueHpHistory();
    void ClearHpHistory();
    int CurTeamHp() const;  // after the oldest of them

private:
    std::vector<PartnerPtr> members() const;  // by the heroes' own marks
    NFMsg::MsgGoddessTeam msgTeam;
};

struct GoddessMob {
    explicit GoddessMob(const NFMsg::MsgGoddessMob& record);

    NFMsg::MsgGoddessMob msgMob;
    const GoddessCombatData* CombatData = nullptr;
    AbilityPtr Ability;  // none is fine
    std::string Icon = "w-kxo";
};

enum class GoddessMapGridType { None = 0, Entry = 1, End = 2, Mob = 3, Team = 4, BornMob = 5 };

// A cell, with what stood on it when this was made.
struct GoddessMapGridInfo {
    int Config = 0, BuildingFlag = 0;
    std::vector<GoddessMob> Mobs{};
    std::optional<GoddessTeam> Team{};
    GoddessMapGridType Type() const;
};

}  // namespace game
