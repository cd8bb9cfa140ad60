#include "modes/goddess/goddess_war.h"

#include <ranges>

#include "content/loader_manager.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"

namespace game {

void GoddessWar::Start(std::int64_t id) {
    const auto* floor = expectedRow<GoddessData>(Floor);
    WarID = id;
    CurRound = 1;
    GoddessHp = floor ? floor->hp : 0;
    MobGenCount = 0;
    mobs_.clear();
    for (auto& [index, team] : dicMapTeam) team.RefreshTeamHP();
}

void GoddessWar::Continue(const NFMsg::GoddessWarAck& state) {
    WarID = state.warid;
    CurRound = state.curRound;
    Floor = state.floor;
    MobGenCount = state.mob_killed;  // despite its name
    GoddessHp = state.goddess_hp;
    activeCombatData = nullptr;
    mobs_.clear();
    for (const NFMsg::MsgGoddessMob& mob : state.mobs)
        if (mob.map_pos != 0) mobs_.emplace_back(mob);
    for (const NFMsg::MsgGoddessTeam& team : state.teams | std::views::take(teamCount)) SetTeam(team);
}

void GoddessWar::ClearDatas() {
    WarID = CurRound = GoddessHp = 0;
    activeCombatData = nullptr;
    mobs_.clear();
    for (auto& [index, team] : dicMapTeam) team.ClearPos();
}

// ---- the map

const GoddessMapLayout& GoddessWar::Map() {
    if (!layouts_.contains(Floor)) layouts_.emplace(Floor, CellsOfFloor(Floor));
    return layouts_.at(Floor);
}

std::vector<GoddessMapGridInfo> GoddessWar::Cells() {
    std::vector<GoddessMapGridInfo> cells;
    for (const GoddessMapData* data : CellsOfFloor(Floor)) {
        if (!Map().dicGridPos.contains(data->id)) continue;
        GoddessMapGridInfo& cell = cells.emplace_back(GoddessMapGridInfo{data->id, data->posType});
        if (WarID == 0) continue;
        for (const GoddessMob& mob : mobs_)
            if (mob.msgMob.map_pos == data->id) cell.Mobs.push_back(mob);
        for (const auto& [index, team] : dicMapTeam)
            if (!cell.Team && team.MapPos() == data->id) cell.Team = team;
    }
    return cells;
}

const GoddessMob* GoddessWar::GetMob(std::int64_t id) const {
    const auto found = std::ranges::find_if(mobs_, [id](const GoddessMob& mob) { return mob.msgMob.id == id; });
    return WarID == 0 || id == 0 || found == mobs_.end() ? nullptr : &*found;
}

int GoddessWar::MobsToCome() const {
    int all = 0;
    for (const GoddessCombatData& mob : LoaderManager::Instance->GetAllConfigData<GoddessCombatData>())
        all += Floor != 0 && mob.id / 100 == Floor;
    return std::max(0, all - MobGenCount);
}

void GoddessWar::UpdateMob(const NFMsg::MsgGoddessMob& record) {
    if (WarID == 0) return;
    std::erase_if(mobs_, [&](const GoddessMob& mob) { return mob.msgMob.id == record.id; });
    if (record.HP > 0) mobs_.emplace_back(record);
}

// ---- teams

void GoddessWar::LoadTeams(const std::vector<NFMsg::MsgGoddessTeam>& records) {
    dicMapTeam.clear();
    for (int index = 1; index <= teamCount; ++index) {
        const auto record = std::ranges::find(records, index, &NFMsg::MsgGoddessTeam::configID);
        SetTeam(record != records.end() ? *record : NFMsg::MsgGoddessTeam{.configID = index});
    }
}

void GoddessWar::SetTeam(const NFMsg::MsgGoddessTeam& record) {
    if (record.configID < 1 || record.configID > teamCount) return;
    if (const auto [team, isNew] = dicMapTeam.try_emplace(record.configID, record); !isNew)
        team->second.UpdateTeam(record);
}

GoddessTeam* GoddessWar::GetTeamByIndex(int index) {
    const auto found = dicMapTeam.find(index);
    return WarID == 0 || found == dicMapTeam.end() ? nullptr : &found->second;
}

// ---- fights

void GoddessWar::RememberHp(int team, const Positions& heroes) {
    Snapshot& snapshot = qCombatHps.emplace_back(Snapshot{team, {}});
    for (const NFMsg::MsgFormationPos& one : heroes)
        if (const PartnerPtr hero = TeamManager::Instance->GetPartner(one.partnerid))
            snapshot.hps[hero->id] = hero->GoddessHp();
}

void GoddessWar::RecordLosses(int index) {
    GoddessTeam* team = GetTeamByIndex(index);
    if (!team || qCombatHps.empty()) return;
    const Snapshot snapshot = std::move(qCombatHps.front());
    qCombatHps.pop_front();
    if (snapshot.team != index) return;
    GoddessTeam::HpChanges changes;
    for (const auto& [id, before] : snapshot.hps)
        if (const PartnerPtr hero = TeamManager::Instance->GetPartner(id)) changes[id] = {before, hero->GoddessHp()};
    if (!changes.empty()) team->hpChangeHistory.push_back(std::move(changes));
}

void GoddessWar::ApplyFight(const NFMsg::GoddessCombatEndAck& end) {
    if (WarID == 0) return;
    UpdateMob(*end.mob);
    SetTeam(*end.team);
    if (const GoddessTeam* team = GetTeamByIndex(end.team->configID))
        for (const PartnerPtr& hero : team->Placed()) hero->SetGoddessFlag(1);
}

// ---- events

void GoddessWar::apply(const NFMsg::GoddessMobAddAck& born) {
    UpdateMob(*born.mob);
    ++MobGenCount;
}

void GoddessWar::apply(const NFMsg::GoddessMobMoveAck& move) {
    for (GoddessMob& mob : mobs_)
        if (mob.msgMob.id == move.mobID && move.map_pos != 0) mob.msgMob.map_pos = move.map_pos;
}

void GoddessWar::apply(const NFMsg::GoddessMobAttackAck& attack) {
    UpdateMob(*attack.mob);
    GoddessHp = attack.goddess_hp;
}

void GoddessWar::apply(const NFMsg::GoddessWarOverAck& over) {
    ClearDatas();
    if (over.iswin) floorsAsked = {};
}

void GoddessWar::UpdateOnce() {
    if (acts.empty()) return;
    const GoddessEvent event = std::move(acts.front());
    acts.pop_front();
    std::visit([this](const auto& one) { apply(one); }, event);
}

void GoddessWar::UpdateStack() {
    SkipToEnd();
    while (!acts.empty()) UpdateOnce();
}

void GoddessWar::SkipToEnd() {
    while (!acts.empty() && !std::holds_alternative<NFMsg::GoddessWarOverAck>(acts.front())) UpdateOnce();
    qCombatHps.clear();
    for (auto& [index, team] : dicMapTeam) team.ClearHpHistory();
}

}  // namespace game
