// What the server says of the map.
#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/runs/silent_add_hp_window.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/dialogs/kingdom_combat_end_window.h"
#include "modes/kingdom/map/dialogs/kingdom_reward_window.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

constexpr int positionAttribute = 52, inCombatAttribute = 81;  // these numbers mean other things for heroes

// The heroes have their new hit points already.
void showHealing(const std::vector<NFMsg::SilentPartnerHP>& gains) {
    SilentAddHpWindow::Param heals;
    for (const NFMsg::SilentPartnerHP& gain : gains)
        if (const PartnerPtr hero = TeamManager::Instance->GetPartner(gain.partner); hero && gain.addhp > 0)
            heals.push_back({hero->id, hero->KingdomHP() - gain.addhp, hero->KingdomHP()});
    UIManager::Instance()->OpenWindowByParam<SilentAddHpWindow>(heals);
}

}  // namespace

void KingdomMap::Init() {
    using Self = KingdomMap;
    messages_.Register(
        this, &Self::OnKingdomMapAck, &Self::OnKingdomMapAttrAck, &Self::OnKingdomLeaveMapAck,
        &Self::OnKingdomExpeditionRefreshAck, &Self::OnKingdomMapRewardAck, &Self::OnKingdomMapTeamDataAck,
        &Self::OnAddKingdomMapTeamAck, &Self::OnRemoveKingdomMapTeamAck, &Self::OnAddKingdomMapTeamDataAck,
        &Self::OnRemoveKingdomMapTeamDataAck, &Self::OnKingdomMapTeamAttrAck, &Self::OnKingdomExpeditionFormationAck,
        &Self::OnAddKingdomMapItemAck, &Self::OnRemoveKingdomMapItemAck, &Self::OnKingdomExpeditionBackAck,
        &Self::OnKingdomCombatEndAck, &Self::OnKingdomMapMobDataAck, &Self::OnAddKingdomMapMobAck,
        &Self::OnRemoveKingdomMapMobAck, &Self::OnKingdomMapMobAttrAck, &Self::OnKingdomMapFormationSetAck,
        &Self::GetAllOpenedKingdomMaps, &Self::OnQueryOpenKingdomMap);
    membership_ = KingdomManager::Instance->actionMembershipReceived.add(
        [this](const NFMsg::KingdomIdAck& ack) { setOpenedMaps(ack.maps); });
    for (int index = 1; index <= formationSlots; ++index) formations_.Stored().emplace_back().index = index;
}

void KingdomMap::Clear() {
    messages_.UnRegisterAll();
    membership_.end();
    mDicKingdomMapTeamInfo.clear();
    mDicKingdomMapTeamData.clear();
    mDicKingdomMapMobInfo.clear();
    mListPointCanMove.clear();
    formations_ = {};
    OpenedMaps.clear();
}

// ---- the map

void KingdomMap::OnKingdomMapAck(const NFMsg::KingdomMapAck& ack) {
    MapID = ack.id;
    told_.Now();
    TeamManager::Instance->SetTeamAttribute(AttributeName::kingdom_map_reward, ack.week_reward == 1);
    KingdomManager::Instance->SetAttribute(AttributeName::exp, ack.boss_exp);
    map_refresh_count = ack.refresh_count;
    actionMapRefreshTimeChange();
    loadTeams(ack);
    mDicKingdomMapMobInfo.clear();
    for (const NFMsg::KingdomMapMob& msg : ack.mobs)
        if (const MapMobPtr mob = KingdomMapMobInfo::NewKingdomMapMobInfo(msg)) mDicKingdomMapMobInfo[msg.id] = mob;
    for (const NFMsg::KingdomPartner& state : ack.partners)
        if (const PartnerPtr hero = TeamManager::Instance->GetPartner(state.id)) {
            hero->SetKingdomPilao(state.pilao);
            hero->SetKingdomTeam(state.team);
        }
    StoreFormations(formations_.Stored(), ack.formations);
    actionFormationInfoUpdate();
    actionQueryMap();
}

// The teams of the other map stay: the player may have one of them selected.
void KingdomMap::loadTeams(const NFMsg::KingdomMapAck& ack) {
    std::vector<std::int64_t> known;
    for (const auto& [id, team] : mDicKingdomMapTeamInfo)
        if (team->MapConfig() == MapConfigID()) known.push_back(id);
    for (const std::int64_t id : known) mDicKingdomMapTeamInfo.erase(id);
    for (const NFMsg::KingdomMapTeam& team : ack.teams)
        mDicKingdomMapTeamInfo[team.id] = std::make_shared<KingdomMapTeamInfo>(team);

    mDicKingdomMapTeamData.clear();
    for (const TeamData& team : ack.myteams) mDicKingdomMapTeamData[team.id] = team;
    if (GetTeamData(Select_ID)) return;
    const auto here = std::ranges::find(ack.myteams, MapID, &TeamData::map_id);
    if (here != ack.myteams.end())
        Select_ID = here->id;
    else if (Select_ID != 0)
        Select_ID = ack.myteams.empty() ? 0 : ack.myteams.front().id;
}

void KingdomMap::OnKingdomMapAttrAck(const NFMsg::KingdomMapAttrAck& ack) {
    if (ack.map_id == MapID) KingdomManager::Instance->SetAttribute(AttributeName(ack.attr), ack.value);
}

void KingdomMap::OnKingdomExpeditionRefreshAck(const NFMsg::KingdomExpeditionRefreshAck& ack) {
    map_refresh_count = ack.refresh_count;
    actionMapRefreshTimeChange();
}

void KingdomMap::OnKingdomMapRewardAck(const NFMsg::KingdomMapRewardAck& ack) {
    if (!ack.rewarditem.empty()) ShowPrize(ack.rewarditem);
}

void KingdomMap::OnKingdomMapFormationSetAck(const NFMsg::KingdomMapFormationSetAck&) {
    constexpr int saved = 3062;
    if (!formations_.Accept()) return;
    GameNotice::ShowNotcie(saved);
    actionFormationInfoUpdate();
}

// ---- teams

void KingdomMap::OnKingdomMapTeamDataAck(const NFMsg::KingdomMapTeamDataAck& ack) {
    const MapTeamPtr team = GetTeam(ack.id);
    if (team) {
        team->data_msg = ack;
        for (const NFMsg::KingdomFormationPos& one : ack.pos)
            if (const PartnerPtr hero = TeamManager::Instance->GetPartner(one.partnerid)) hero->SetKingdomHP(one.hp);
    }
    actionQueryMapTeam(team);
}

void KingdomMap::OnAddKingdomMapTeamAck(const NFMsg::AddKingdomMapTeamAck& ack) {
    const auto team = std::make_shared<KingdomMapTeamInfo>(*ack.team);
    mDicKingdomMapTeamInfo[team->ID()] = team;
    actionMapTeamUpdate(team, true);
}

void KingdomMap::OnRemoveKingdomMapTeamAck(const NFMsg::RemoveKingdomMapTeamAck& ack) {
    const MapTeamPtr team = GetTeam(ack.id);
    if (mDicKingdomMapTeamInfo.erase(ack.id)) actionMapTeamUpdate(team, false);
    if (const auto own = takeTeamData(ack.id); own && team) actionMapTeamDataUpdate(*own, false);
}

void KingdomMap::OnAddKingdomMapTeamDataAck(const NFMsg::AddKingdomMapTeamDataAck& ack) {
    mDicKingdomMapTeamData[ack.team->id] = *ack.team;
    if (Select_ID == 0) Select_ID = ack.team->id;
    actionMapTeamDataUpdate(*ack.team, true);
}

void KingdomMap::OnRemoveKingdomMapTeamDataAck(const NFMsg::RemoveKingdomMapTeamDataAck& ack) {
    if (const auto own = takeTeamData(ack.id)) actionMapTeamDataUpdate(*own, false);
}

// If it was selected, the oldest of the others is.
std::optional<KingdomMap::TeamData> KingdomMap::takeTeamData(std::int64_t id) {
    if (!GetTeamData(id)) return {};
    const TeamData taken = *GetTeamData(id);
    mDicKingdomMapTeamData.erase(id);
    if (Select_ID == id) Select_ID = mDicKingdomMapTeamData.empty() ? 0 : mDicKingdomMapTeamData.begin()->first;
    return taken;
}

void KingdomMap::OnKingdomMapTeamAttrAck(const NFMsg::KingdomMapTeamAttrAck& ack) {
    TeamData* const own = mDicKingdomMapTeamData.find(ack.id);
    if (own) setOwnAttribute(*own, ack.attr, ack.value);
    const MapTeamPtr team = GetTeam(ack.id);
    if (team && ack.attr == positionAttribute) {
        team->msg.pos = ack.value;
        team->IsMoving = own;
        actionMapTeamMove(team);
    } else if (team && ack.attr == inCombatAttribute) {
        team->IsInCombat = ack.value == 1;
        if (own) actionMapTeamUpdate(team, false);
    }
}

void KingdomMap::setOwnAttribute(TeamData& team, int attribute, int value) {
    constexpr int foodText = 410301;
    if (AttributeName(attribute) == AttributeName::kingdom_team_hp) team.hp = value;
    if (AttributeName(attribute) == AttributeName::kingdom_team_food) {
        const int change = value - std::exchange(team.food, value);
        if (change > 0)
            GameNotice::ShowAchieve({.icon = "icon-wg-shiwu",
                                     .name = LanguageManager::GetLanguage(foodText),
                                     .count = change,
                                     .qtype = QualityType::Blue,
                                     .itemtype = ItemSubType::Reward});
        if (change > 0 && team.id == Select_ID) actionFoodUpdate();
    }
    actionMapTeamDataUpdate(team, false);
}

void KingdomMap::OnKingdomExpeditionFormationAck(const NFMsg::KingdomExpeditionFormationAck& ack) {
    const MapTeamPtr team = GetTeam(ack.id);
    if (team) team->msg.teamname = ack.name;
    if (team && team->data_msg) team->data_msg->pos = ack.pos;
    actionFormationUpdate(team);
}

void KingdomMap::OnAddKingdomMapItemAck(const NFMsg::AddKingdomMapItemAck& ack) {
    const MapTeamPtr team = GetTeam(ack.team);
    if (team && team->data_msg) team->data_msg->item.push_back(*ack.item);
    actionMapItemUpdate(team);
}

void KingdomMap::OnRemoveKingdomMapItemAck(const NFMsg::RemoveKingdomMapItemAck& ack) {
    const MapTeamPtr team = GetTeam(ack.team);
    if (team && team->data_msg) {
        auto& items = team->data_msg->item;
        if (const auto used = std::ranges::find(items, ack.item, &NFMsg::KingdomItem::id); used != items.end()) {
            items.erase(used);
            if (!ack.hps.empty()) showHealing(ack.hps);
        }
    }
    actionMapItemUpdate(team);
}

void KingdomMap::OnKingdomExpeditionBackAck(const NFMsg::KingdomExpeditionBackAck& ack) {
    UIManager::Instance()->OpenWindowByParam<KingdomRewardWindow>(ack);
}

void KingdomMap::OnKingdomCombatEndAck(const NFMsg::KingdomCombatEndAck& ack) {
    actionKingdomCombatEnd(ack);
    CombatManager::Instance->SetResultCallback([ack] { ShowKingdomFightEnd(ack); });
}

// ---- mobs

void KingdomMap::OnKingdomMapMobDataAck(const NFMsg::KingdomMapMobDataAck& ack) {
    const MapMobPtr mob = GetMob(ack.mob->id);
    if (!mob) return engine::error("can not find the mod id = ", ack.mob->id);
    mob->data_msg = *ack.mob;
    actionQueryMapMob(mob);
}

void KingdomMap::OnAddKingdomMapMobAck(const NFMsg::AddKingdomMapMobAck& ack) {
    const MapMobPtr mob = KingdomMapMobInfo::NewKingdomMapMobInfo(*ack.mob);
    if (!mob) return;
    mDicKingdomMapMobInfo[mob->ID()] = mob;
    if (mob->ShowModel()) placeBoss(*mob);
    actionMapMobUpdate(mob, true);
}

void KingdomMap::OnRemoveKingdomMapMobAck(const NFMsg::RemoveKingdomMapMobAck& ack) {
    const MapMobPtr mob = GetMob(ack.id);
    if (!mDicKingdomMapMobInfo.erase(ack.id)) return;
    if (mob->ShowModel() && KingdomWaySystem::Inst) KingdomWaySystem::Inst->ClearBoss(ack.id);
    actionMapMobUpdate(mob, false);
}

void KingdomMap::OnKingdomMapMobAttrAck(const NFMsg::KingdomMapMobAttrAck& ack) {
    const MapMobPtr mob = GetMob(ack.id);
    if (!mob || ack.attr != inCombatAttribute) return;
    mob->IsInCombat = ack.value == 1;
    actionMapMobUpdate(mob, true);
}

}  // namespace game
