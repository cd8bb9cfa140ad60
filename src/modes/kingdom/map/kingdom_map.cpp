#include "modes/kingdom/map/kingdom_map.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "doors/kingdom_map.h"
#include "engine/base/log.h"
#include "kit/arena/arena_wait_window.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/dialogs/kingdom_combat_end_window.h"
#include "modes/kingdom/map/map_roads.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/await_answer.h"

namespace game {
namespace {

const BattleKindEntry mapBattle{BattleType::kingdom, [](BattleKind&) {}};

template <class Ptr> std::vector<Ptr> standingOn(const OrderedMap<std::int64_t, Ptr>& all, int pos) {
    std::vector<Ptr> found;
    for (const auto& [id, one] : all)
        if (one->Pos() == pos) found.push_back(one);
    return found;
}

}  // namespace

bool Door::IsOnKingdomMap() { return KingdomManager::Instance && KingdomMap::Instance().MapID >= 1; }

std::optional<StageType> Door::KingdomMapStage() {
    const KingdomMap& map = KingdomMap::Instance();
    const bool closed = map.MapConfigID() == kingdomCopyMap && !map.OpenedMaps.contains(kingdomCopyMap);
    return closed ? StageType::TownStage : map.Stage();
}

void Door::OpenKingdomMap() {
    AwaitAnswer(KingdomMap::Instance().actionQueryMap,
                [] { TeamManager::Instance->ChangeStage(StageType::KingdomStage); });
    KingdomMap::Instance().QueryMap(kingdomMainMap);
}

KingdomMap& KingdomMap::Instance() { return *KingdomManager::Instance->map; }

// ---- the map

const KingdomMapData* KingdomMap::MapData() const { return row<KingdomMapData>(MapConfigID()); }
std::string KingdomMap::GetMapPosName(int pos) const { return std::to_string(pos - GetMapPos(0)); }

std::optional<StageType> KingdomMap::Stage() const {
    if (MapConfigID() == kingdomMainMap) return StageType::KingdomStage;
    if (MapConfigID() == kingdomCopyMap) return StageType::KingdomShikongStage;
    return {};
}

void KingdomMap::ReturnFromBattle() const {
    const bool hasClosed = MapConfigID() == kingdomCopyMap && !OpenedMaps.contains(kingdomCopyMap);
    const bool toCity = !KingdomManager::Instance->HasKingdom() || MapConfigID() == 0 || hasClosed;
    if (const auto stage = toCity ? StageType::TownStage : Stage()) TeamManager::Instance->ChangeStage(*stage);
}

void KingdomMap::QueryMap(int config) {
    if (GameUtils::IsBlockingClick()) return engine::info("blocked click");
    ask(config);
}

void KingdomMap::CatchUp() {
    if (!told_.IsFresh()) ask(MapConfigID());
}

void KingdomMap::ask(int config) {
    const std::int64_t kingdom = KingdomManager::Instance->Kingdom().id;
    if (kingdom != 0) Send(NFMsg::QueyKingdomMapReq{.kid = kingdom, .mapid = config});
}

void KingdomMap::LeaveMap() { Send(NFMsg::KingdomLeaveMapReq{}); }
void KingdomMap::KingdomExpeditionRefresh() { Send(NFMsg::KingdomExpeditionRefreshReq{.kid = MapID}); }
void KingdomMap::KingdomMapReward() { Send(NFMsg::KingdomMapRewardReq{}); }

// ---- teams

std::vector<MapTeamPtr> KingdomMap::GetTeamList(int pos) const { return standingOn(mDicKingdomMapTeamInfo, pos); }

std::vector<KingdomMap::TeamData> KingdomMap::GetTeamDataList() const {
    std::vector<TeamData> all;
    for (const auto& [id, team] : mDicKingdomMapTeamData) all.push_back(team);
    return all;
}

bool KingdomMap::ContainTeamIndex(int slot) const {
    return std::ranges::any_of(mDicKingdomMapTeamData, [slot](const auto& one) { return one.second.idx == slot; });
}

void KingdomMap::EndMoves() {
    for (const auto& [id, team] : mDicKingdomMapTeamInfo) team->IsMoving = false;
}

void KingdomMap::QueyKingdomMapTeam(std::int64_t team) { Send(NFMsg::QueyKingdomMapTeamReq{.kid = MapID, .id = team}); }

void KingdomMap::Expedition(const FormationInfo& slot, const std::vector<int>& items) {
    SendFormation(slot);
    Send(NFMsg::KingdomExpeditionReq{
        .pos = slot.mListPos, .items = items, .name = NameOf(slot), .idx = slot.index, .mapID = MapID});
}

void KingdomMap::ExpeditionFormation(std::int64_t team, const FormationInfo& formation) {
    Send(NFMsg::KingdomExpeditionFormationReq{
        .kid = MapID, .id = team, .pos = formation.mListPos, .name = formation.name});
}

void KingdomMap::ExpeditionMove(std::int64_t team, int pos) {
    if (const MapTeamPtr walker = GetTeam(team); walker && KingdomWaySystem::Inst)
        KingdomWaySystem::Inst->AgentResetNotFollow(GetMapPosName(walker->Pos()));
    Send(NFMsg::KingdomExpeditionMoveReq{.kid = MapID, .team = team, .pos = pos});
}

void KingdomMap::ExpeditionCombat(std::int64_t team, std::int64_t mob, bool skip) {
    if (skip)
        ArenaWaitWindow::Await(actionKingdomCombatEnd, ShowKingdomFightEnd);
    else if (CombatManager::Instance)
        CombatManager::Instance->battleType = BattleType::kingdom;
    Send(NFMsg::KingdomExpeditionCombatReq{.kid = MapID, .team = team, .mob = mob, .skip = skip});
}

void KingdomMap::ExpeditionBack(std::int64_t team) { Send(NFMsg::KingdomExpeditionBackReq{.kid = MapID, .id = team}); }

void KingdomMap::UseItem(std::int64_t team, std::int64_t hero, std::int64_t item) {
    Send(NFMsg::KingdomExpeditionUseItemReq{.kid = MapID, .team = team, .item = item, .target = hero});
}

void KingdomMap::UseItemOfKind(std::int64_t team, std::int64_t hero, int config) {
    const MapTeamPtr carrier = GetTeam(team);
    if (const auto* item = carrier ? carrier->FindItem(config) : nullptr) UseItem(team, hero, item->id);
}

// ---- the selected team

void KingdomMap::SetSelectID(std::int64_t id) {
    KingdomWaySystem* scene = KingdomWaySystem::Inst;
    if (!scene) return;
    Select_ID = id;
    mListPointCanMove.clear();
    scene->NormalShowWayPoint();
    if (const MapTeamPtr team = id > 0 ? GetTeam(id) : nullptr)
        for (const int pos : MapRoads::Neighbours(team->Pos()))
            scene->SetWayPointColor(mListPointCanMove.emplace_back(GetMapPosName(pos)), true);
}

std::string KingdomMap::GetInitPoint() const {
    const MapTeamPtr team = SelectedTeam();
    return team ? GetMapPosName(team->Pos()) : "";
}

void KingdomMap::SetAotoTargetPos(int pos) {
    if (std::exchange(autoTargetPos, pos) != 0 && pos == 0) OnAutoFindPathCancel();
}

// ---- mobs

std::vector<MapMobPtr> KingdomMap::GetMobList(int pos) const { return standingOn(mDicKingdomMapMobInfo, pos); }
void KingdomMap::QueyKingdomMapMob(std::int64_t mob) { Send(NFMsg::QueyKingdomMapMobReq{.kid = MapID, .id = mob}); }

void KingdomMap::LoadBossPos() const {
    if (KingdomWaySystem::Inst) KingdomWaySystem::Inst->ClearBoss(0);
    for (const auto& [id, mob] : mDicKingdomMapMobInfo)
        if (mob->ShowModel()) placeBoss(*mob);
}

void KingdomMap::placeBoss(const KingdomMapMobInfo& mob) const {
    if (KingdomWaySystem::Inst && mob.Pos() / mapPosRate == MapConfigID())
        KingdomWaySystem::Inst->CreateBoss(mob.ID(), mob.Head(), GetMapPosName(mob.Pos()));
}

// ---- formations

std::optional<FormationInfo> KingdomMap::GetFormationByIndex(int index) const {
    return FindFormation(*formations_, index);
}

int KingdomMap::GetMapFormationIndex(std::int64_t hero) const {
    for (const FormationInfo& slot : *formations_)
        if (std::ranges::count(slot.mListPos, hero, &NFMsg::MsgFormationPos::partnerid)) return slot.index;
    return 0;
}

std::string KingdomMap::NameOf(const FormationInfo& slot) {
    constexpr int numberedTeam = 283;
    return slot.name.empty() ? LanguageManager::GetLanguage(numberedTeam, slot.index) : slot.name;
}

void KingdomMap::SendFormation(const FormationInfo& slot) {
    std::vector<FormationInfo> all = *formations_;
    StoreFormation(all, slot);
    Send(NFMsg::KingdomMapFormationSetReq{.formation = MessagesOf(all)});
    formations_.Sent(std::move(all));
}

}  // namespace game
