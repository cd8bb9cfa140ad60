#include "modes/kingdom/war/kingdom_war.h"

#include "battle/play/control/battle_kinds.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/game_time.h"
#include "modes/kingdom/kingdom_manager.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {

static const BattleKindEntry warBattle{BattleType::kingdomwar, [](BattleKind&) {}};  // only seen in replays

KingdomWar& KingdomWar::Instance() { return *KingdomManager::Instance->war; }

template <class Ack> void KingdomWar::passOn(engine::Action<const Ack&>& action) {
    messages_.Register<Ack>([&action](const Ack& ack) { action(ack); });
}

void KingdomWar::Init() {
    using Self = KingdomWar;
    messages_.Register(this, &Self::OnKingdomWarSignAck, &Self::OnKingdomWarAck, &Self::OnKingdomWarTimeAck,
                       &Self::OnKingdomWarCombatResultAck, &Self::OnKingdomWarReportAck,
                       &Self::OnKingdomWarFormationAck, &Self::OnKingdomWarRoadAck,
                       &Self::OnQueryKingdomWarPlayerRankAck);
    passOn(actionQueryWarRoad);
    passOn(actionQueryWarVideo);
    passOn(actionQueryWarReward);
    passOn(actionQueryWarSituation);
    passOn(actionLoadWarPlayerRank);
    messages_.Register<NFMsg::QueryWarRoadCombatAck>([](const NFMsg::QueryWarRoadCombatAck&) {});
}

void KingdomWar::Clear() {
    messages_.UnRegisterAll();
    formations_ = {};
    mDicKingdomWarPlayerRank.clear();
}

// ---- phases

bool KingdomWar::IsMatchingOver() const { return war_match_time > 0 && war_match_time < GameTime::CurrentTime(); }
bool KingdomWar::IsInWar() const { return war_start_time > 0 && war_start_time < GameTime::CurrentTime(); }

void KingdomWar::QueryKingdomWar() {
    if (KingdomManager::Instance->MayQuery(KingdomQueryTime::War)) return Send(NFMsg::KingdomWarReq{});
    if (!IsUnderWay<NFMsg::KingdomWarReq>()) actionQueryWar();
}

void KingdomWar::KingdomWarSign() { Send(NFMsg::KingdomWarSignReq{}); }

void KingdomWar::OnKingdomWarSignAck(const NFMsg::KingdomWarSignAck& ack) {
    IsSign = ack.sign;
    war_start_time = 0;
    war_match_time = ack.match_time;
    actionQueryWar();
    told.Now();
}

void KingdomWar::OnKingdomWarAck(const NFMsg::KingdomWarAck& ack) {
    IsSign = true;
    war_match_time = 0;
    war_start_time = ack.start_time;
    OwnKingdomIcon = ack.kingdom_icon;
    EnemyKingdomIcon = ack.enemy_kingdom_icon;
    EnemyKingdomName = ack.enemy_kingdom_name;
    roads_ = {{{*ack.up_tower, *ack.enemy_up_tower, *ack.up_combat, WarSituation(ack.up_situation)},
               {*ack.mid_tower, *ack.enemy_mid_tower, *ack.mid_combat, WarSituation(ack.mid_situation)},
               {*ack.down_tower, *ack.enemy_down_tower, *ack.down_combat, WarSituation(ack.downsituation)}}};
    loadFormations(ack.formation);
    actionQueryWar();
    told.Now();
}

void KingdomWar::OnKingdomWarReportAck(const NFMsg::KingdomWarReportAck& ack) {
    IsSign = true;
    war_start_time = GameTime::CurrentTime() - 1;
    told.Now();
    actionWarResult(ack);
}

// ---- roads

std::string KingdomWar::RoadName(int road) { return LanguageManager::GetLanguage(IsRoad(road) ? 45042 + road : 45047); }

int KingdomWar::CountRoads(WarSituation situation) const {
    return int(std::ranges::count(roads_, situation, &WarRoad::situation));
}

void KingdomWar::QueryKingdomWarRoad(int road, bool own) {
    Send(NFMsg::QueryKingdomWarRoadReq{.road = road, .own = own});
}
void KingdomWar::QueryKingdomWarVideo(bool own) { Send(NFMsg::KingdomWarVideoReq{.own = own}); }

void KingdomWar::OnKingdomWarTimeAck(const NFMsg::KingdomWarTimeAck& ack) {
    if (IsRoad(ack.road))
        roads_[std::size_t(ack.road - 1)] = {*ack.own_tower, *ack.enemy_tower, *ack.combat,
                                             WarSituation(ack.situation)};
    actionRefreshWar(ack.road);
}

void KingdomWar::OnKingdomWarCombatResultAck(const NFMsg::KingdomWarCombatResultAck& ack) {
    actionWarCombatResult(ack.road, WarSituation(ack.situation));
}

// ---- formations

KingdomWar::Formations KingdomWar::WarFormationList() const {
    Formations all;
    for (int index = 1; index <= formationCount; ++index)
        all.push_back(formations_->contains(index) ? formations_->at(index) : KingdomWarFormationInfo{index});
    return all;
}

KingdomWar::Formations KingdomWar::formationsBy(int road, bool onIt) const {
    Formations found;
    for (const auto& [index, formation] : *formations_)
        if ((formation.road == road) == onIt) found.push_back(formation);
    return found;
}

int KingdomWar::GetWarFormationRoad(int index) const {
    const auto held = formations_->find(index);
    return held == formations_->end() ? 0 : held->second.road;
}

void KingdomWar::SetKingdomWarFormation(const std::map<int, Positions>& formations) {
    NFMsg::KingdomWarFormationReq request;
    std::map<int, KingdomWarFormationInfo> saved;
    for (const auto& [index, positions] : formations) {
        if (index < 1) continue;
        const int road = GetWarFormationRoad(index);
        request.formation.push_back({.idx = index, .road = road, .pos = positions});
        saved[index] = {index, road, positions};
    }
    Send(request);
    formations_.Sent(std::move(saved));
}

void KingdomWar::SetKingdomWarRoad(int index, int road) { Send(NFMsg::KingdomWarRoadReq{.idx = index, .road = road}); }

void KingdomWar::loadFormations(const std::vector<NFMsg::KingdomWarFormation>& formations) {
    formations_.Stored().clear();
    for (const NFMsg::KingdomWarFormation& one : formations)
        if (one.idx >= 1) formations_.Stored()[one.idx] = {one.idx, one.road, one.pos};
    if (GetWarFormationCount() >= formationCount) TeamManager::Instance->OperaNewMsg(CityEventType::KingdomWar, false);
}

void KingdomWar::OnKingdomWarFormationAck(const NFMsg::KingdomWarFormationAck& ack) {
    loadFormations(ack.formation);
    actionWarFormationChange(0);
}

void KingdomWar::OnKingdomWarRoadAck(const NFMsg::KingdomWarRoadAck& ack) {
    roads_[0].own = *ack.up_tower;
    roads_[1].own = *ack.mid_tower;
    roads_[2].own = *ack.down_tower;
    KingdomWarFormationInfo& formation = formations_.Stored()[ack.idx];
    formation.index = ack.idx;
    formation.road = ack.road;
    actionWarFormationChange(ack.idx);
}

// ---- scores

std::int64_t KingdomWar::Fame(int kills, int survivals) {
    const KingdomParamData& worth = KingdomParamData::Instance;
    return std::int64_t(kills) * worth.killFame + std::int64_t(survivals) * worth.liveFame;
}

void KingdomWar::QueryReward() { Send(NFMsg::KingdomWarDataReq{}); }
void KingdomWar::KingdomWarSituation() { Send(NFMsg::KingdomWarSituationReq{}); }
void KingdomWar::LoadWarPlayerRank() { Send(NFMsg::LoadKingdomWarPlayerRankReq{}); }

void KingdomWar::QueryWarPlayerRank(std::int64_t player) {
    if (const auto known = mDicKingdomWarPlayerRank.find(player); known != mDicKingdomWarPlayerRank.end())
        return actionQueryWarPlayerRank(known->second);
    Send(NFMsg::QueryKingdomWarPlayerRankReq{.player_id = player});
}

void KingdomWar::OnQueryKingdomWarPlayerRankAck(const NFMsg::QueryKingdomWarPlayerRankAck& ack) {
    mDicKingdomWarPlayerRank[ack.player_id] = ack;
    actionQueryWarPlayerRank(ack);
}

}  // namespace game
