#include "modes/kingdom/stronghold/stronghold_manager.h"

#include <algorithm>

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "core/game_time.h"
#include "doors/kingdom.h"
#include "modes/kingdom/kingdom_manager.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {

static const GameDataEntry<StrongholdManager> strongholdManagerEntry{"StrongholdManager"};
static const BattleKindEntry strongholdBattles{BattleType::stronghold, [](BattleKind&) {}};

StrongholdManager::~StrongholdManager() {
    if (Instance == this) Instance = nullptr;
}

void StrongholdManager::Init() {
    constexpr int attackFormations = 8;
    Instance = this;
    messages_.Register(this, &StrongholdManager::OnStrongholdAck, &StrongholdManager::OnStrongholdSignAck,
                       &StrongholdManager::OnStrongholdStartAck, &StrongholdManager::OnStrongholdFinishAck,
                       &StrongholdManager::OnQueryMemberAck, &StrongholdManager::OnTowerAck,
                       &StrongholdManager::OnTowerUpdateAck, &StrongholdManager::OnCombatAck,
                       &StrongholdManager::OnQueryAllFormationAck, &StrongholdManager::OnLoadFormationAck,
                       &StrongholdManager::OnSetAtkFormationAck);
    field.LoadFromTable();
    for (int index = 1; index <= attackFormations; ++index) attacks_.Stored().emplace_back().index = index;
}

void StrongholdManager::Clear() {
    field = {};
    Stronghold = StrongholdType::None;
    FinishMsg.reset();
    defences_ = {};
    attacks_ = {};
    messages_.UnRegisterAll();
}

int Door::GetKindomColorByID(std::int64_t kingdom) {
    return StrongholdManager::Instance ? StrongholdWar().field.GetKindomColorByID(kingdom) : StrongholdField::own;
}

// ---- the war

int StrongholdManager::HeroesLeft() const {
    return StrongholdParamData::Instance.StrongholdMaxPartnerNum - CombatCount;
}

bool StrongholdManager::HasTheRight() {
    const KingdomPositionData* post = KingdomManager::Instance->PostData();
    return !post || post->signStronghold != 0;
}

bool StrongholdManager::IsEnemyTower(const StrongholdTowerInfo& tower) const {
    if (!HasBegun() || field.SelfKingdomConfig < 1) return tower.Data->kingdom != 1;
    return field.BelongKingdom(tower) != field.SelfKingdomConfig;
}

int StrongholdManager::DefenceRefusal(const StrongholdTowerInfo& own) const {
    constexpr int notYourPost = 3128, notProtected = 3252;
    if (CanCombat() || Stronghold == StrongholdType::Wait)
        return own.ProtectTime() < GameTime::CurrentTime() ? notProtected : 0;
    return HasTheRight() ? 0 : notYourPost;
}

void StrongholdManager::QueryStronghold() { Send(NFMsg::StrongholdReq{}); }
void StrongholdManager::Sign() { Send(NFMsg::StrongholdSignReq{}); }
void StrongholdManager::QueryMember() { Send(NFMsg::QueryStrongholdMemberReq{}); }

void StrongholdManager::OnStrongholdAck(const NFMsg::StrongholdAck& ack) {
    Stronghold = StrongholdType(ack.type);
    IsSign = ack.sign;
    CombatCount = ack.combat_count;
    StrongholdTime = ack.time;
    field.Load(Door::KingdomID(), ack.kingdom_list, ack.tower_list);
    StoreFormations(attacks_.Stored(), ack.atk_formations);
    actionQueryStronghold();
}

void StrongholdManager::OnStrongholdSignAck(const NFMsg::StrongholdSignAck& ack) {
    IsSign = ack.sign;
    actionStrongholdSign();
}

void StrongholdManager::OnStrongholdFinishAck(const NFMsg::StrongholdFinishAck& ack) {
    FinishMsg = ack;
    TeamManager::Instance->RemoveCityEvent(CityEventType::Stronghold, 0);
    actionStrongholdFinish();
}

// ---- towers

void StrongholdManager::QueryTower(int config) { Send(NFMsg::StrongholdTowerReq{.tower = config}); }
void StrongholdManager::StrongholdTowerOccupy(int config) { Send(NFMsg::StrongholdTowerOccupyReq{.tower = config}); }
void StrongholdManager::QueryKingdomFormation() { Send(NFMsg::QueryAllStrongholdFormationReq{}); }

void StrongholdManager::SetTowerFormation(int config, const std::vector<std::int64_t>& defenders) {
    Send(NFMsg::SetStrongholdTowerReq{.config = config, .idlist = defenders});
}

void StrongholdManager::RemoveFormation(std::int64_t defender, int config) {
    Send(NFMsg::RemoveStrongholdFormationReq{.formation_id = defender, .tower = config});
}

void StrongholdManager::AttackTower(std::int64_t defender, const Positions& positions, int config, int unbeaten) {
    record = unbeaten == 1;
    NFMsg::StrongholdCombatReq request{.tower = defender, .tower_config = config};
    for (const NFMsg::MsgFormationPos& one : positions) {
        const auto clashes = [&one](const auto& kept) {
            return kept.partnerid == one.partnerid || kept.pos == one.pos;
        };
        if (std::ranges::none_of(request.pos, clashes)) request.pos.push_back(one);
    }
    Send(request);
}

void StrongholdManager::OnTowerAck(const NFMsg::StrongholdTowerAck& ack) {
    if (StrongholdTowerInfo* tower = field.GetTower(ack.config)) {
        tower->SetFormation(ack.tower);
        actionTowerUpdate(ack.config, 0, 0);
    }
    actionQueryTower(ack.config);
}

void StrongholdManager::OnTowerUpdateAck(const NFMsg::StrongholdTowerUpdateAck& ack) {
    StrongholdTowerInfo* tower = field.FindOrAdd(ack.config);
    if (!tower) return;
    const int before = field.BelongKingdom(*tower);
    tower->msg = {ack.config, ack.formation_count, ack.break_count, ack.protect_time, ack.belong};
    actionTowerUpdate(ack.config, before, field.BelongKingdom(*tower));
}

void StrongholdManager::OnCombatAck(const NFMsg::StrongholdCombatAck&) {
    CombatManager::Instance->SetResultCallback(Door::EnterStronghold);
}

// ---- the player's formations

int StrongholdManager::GetFormationTower(int index) const {
    const auto formation = defences_->find(index);
    const auto* tower = formation == defences_->end() ? nullptr : field.GetTower(formation->second.tower);
    return tower ? tower->Index() : 0;
}

void StrongholdManager::LoadFormation() { Send(NFMsg::LoadStrongholdFormationReq{}); }

void StrongholdManager::SetFormation(const std::map<int, Positions>& defences) {
    NFMsg::SetStrongholdFormationReq request;
    std::map<int, NFMsg::StrongholdWarFormation> saved = *defences_;
    for (const auto& [index, positions] : defences) {
        request.formation.push_back({.idx = index, .pos = positions, .player = TeamManager::Instance->id});
        saved[index].idx = index;
        saved[index].pos = positions;
    }
    Send(request);
    defences_.Sent(std::move(saved));
}

void StrongholdManager::OnLoadFormationAck(const NFMsg::LoadStrongholdFormationAck& ack) {
    for (const NFMsg::StrongholdWarFormation& one : ack.formation) {
        defences_.Stored()[one.idx] = one;
        if (!one.pos.empty()) TeamManager::Instance->OperaNewMsg(CityEventType::Stronghold, false);
    }
    actionQueryFormation();
}

void StrongholdManager::SetAtkFormations(const std::map<int, Positions>& attacks) {
    NFMsg::SetStrongholdATKFormationReq request;
    for (const auto& [index, positions] : attacks) {
        NFMsg::MsgFormation& formation = request.formation.emplace_back();
        formation.idx = index;
        formation.pos = positions;
    }
    Send(request);
    std::vector<FormationInfo> saved = *attacks_;
    StoreFormations(saved, request.formation);
    attacks_.Sent(std::move(saved));
}

void StrongholdManager::OnSetAtkFormationAck(const NFMsg::SetStrongholdATKFormationAck& ack) {
    StoreFormations(attacks_.Stored(), ack.formation);
    actionFormationInfoUpdate();
}

}  // namespace game
