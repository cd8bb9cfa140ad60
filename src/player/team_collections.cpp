// Bonds, lineups, skills, formations and gift packs of the player.
#include <algorithm>

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/formation/formation_info.h"
#include "model/formation/lineup_info.h"
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "player/gift_info.h"
#include "player/team_manager.h"
#include "schema/common.wire.h"
#include "schema/formation.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

// The models of all rows of a table, in its order.
template <class Row, class Model, class Get>
static std::vector<std::shared_ptr<Model>> each(const std::function<bool(const Model&)>& judge, Get get) {
    std::vector<std::shared_ptr<Model>> list;
    for (const Row& row : LoaderManager::Instance->GetAllConfigData<Row>())
        if (std::shared_ptr<Model> model = get(row); model && (!judge || judge(*model)))
            list.push_back(std::move(model));
    return list;
}

// ---- bonds

FatePtr TeamManager::GetPartnerFate(int configId) {
    if (const FatePtr* known = mDicPartnerFate.find(configId)) return *known;
    FatePtr fate = PartnerFateInfo::NewPartnerFateInfo(configId);
    if (fate) mDicPartnerFate[configId] = fate;
    return fate;
}
std::vector<FatePtr> TeamManager::GetPartnerFateList(const std::function<bool(const PartnerFateInfo&)>& judge) {
    return each<PartnerFateData>(judge, [this](const PartnerFateData& row) { return GetPartnerFate(row.id); });
}
int TeamManager::RaisedFateCount() const {
    return int(std::ranges::count_if(mDicPartnerFate, [](const auto& one) { return one.second->level > 0; }));
}

// ---- lineups

LineupPtr TeamManager::GetLineupInfo(int configId) {
    if (const auto known = mDicLineupInfo.find(configId); known != mDicLineupInfo.end()) return known->second;
    LineupPtr lineup = LineupInfo::NewLineupInfo(configId, 1);
    if (lineup) mDicLineupInfo[configId] = lineup;
    actionCaller.CallAction(actionLineupInfoUpdate, lineup);
    return lineup;
}
std::vector<LineupPtr> TeamManager::GetAllLineupInfo(const std::function<bool(const LineupInfo&)>& judge) {
    return each<LineupData>(judge, [this](const LineupData& row) { return GetLineupInfo(row.id); });
}
void TeamManager::AddLineupInfo(const NFMsg::MsgLineup& msg) {
    const LineupPtr lineup = LineupInfo::NewLineupInfo(msg);
    if (!lineup) return;
    mDicLineupInfo[msg.configID] = lineup;
    actionCaller.CallAction(actionLineupInfoUpdate, lineup);
}

// ---- skills

SkillPtr TeamManager::GetSkillInfo(int configId) {
    if (const auto known = mDicSkillInfo.find(configId); known != mDicSkillInfo.end()) return known->second;
    SkillPtr skill = SkillInfo::NewSkillInfo(configId, 1);
    if (skill) mDicSkillInfo[configId] = skill;
    return skill;
}
std::vector<SkillPtr> TeamManager::GetAllSkill(const std::function<bool(const SkillInfo&)>& judge) {
    return each<SkillUIData>(judge, [this](const SkillUIData& row) { return GetSkillInfo(row.skillID); });
}
void TeamManager::AddSkillInfo(const NFMsg::MsgSkill& msg) {
    if (const SkillPtr skill = GetSkillInfo(msg.configID)) skill->SetLevel(msg.level);
}
void TeamManager::UpdateSkillInfo(const NFMsg::MsgSkill& msg) {
    const auto known = mDicSkillInfo.find(msg.configID);
    if (known == mDicSkillInfo.end()) return;
    known->second = SkillInfo::NewSkillInfo(msg);
    actionCaller.CallAction(actionSkillUpdate, SkillPtr(known->second));
}

// ---- formations

std::optional<FormationInfo> TeamManager::GetFormationByIndex(int index) const {
    return FindFormation(*formations_, index);
}

int TeamManager::GetFormationIndex(FormationType type) const {
    if (const auto sent = chosenFormations_->find(type); sent != chosenFormations_->end()) return sent->second;
    switch (type) {
        case FormationType::arena_atk_formation: return GetTeamAttribute(AttributeName::arena_atk_formation);
        case FormationType::arena_def_formation: return GetTeamAttribute(AttributeName::arena_def_formation);
        case FormationType::adventure: return GetTeamAttribute(AttributeName::adventure_formation);
        case FormationType::friend_: return GetTeamAttribute(AttributeName::friend_formation);
        case FormationType::peak: return GetTeamAttribute(AttributeName::peak_formation);
        case FormationType::christmas: return GetTeamAttribute(AttributeName::christmas_formation);
        case FormationType::competition: return GetTeamAttribute(AttributeName::competition_formation);
        case FormationType::silent: return GetTeamAttribute(AttributeName::silent_formation);
        case FormationType::origin: return OriginFormationIndex();
        default: return 1;
    }
}
std::optional<FormationInfo> TeamManager::GetFormation(FormationType type) const {
    return GetFormationByIndex(GetFormationIndex(type));
}

void TeamManager::SaveFormation(const FormationInfo& formation) {
    Send(NFMsg::FormationSetReq{.formation = formation.GetMsg()});
    std::vector<FormationInfo> all = *formations_;
    StoreFormation(all, formation);
    formations_.Sent(std::move(all));
}

void TeamManager::ChooseFormation(FormationType type, int index) {
    Send(NFMsg::FormationIndexReq{.type = int(type), .index = index});
    std::map<FormationType, int> chosen = *chosenFormations_;
    chosen[type] = index;
    chosenFormations_.Sent(std::move(chosen));
}

void TeamManager::UpdateFormationInfo(const NFMsg::MsgFormation& msg) {
    if (msg.idx <= 0) return;
    const FormationInfo formation(msg);
    StoreFormation(formations_.Stored(), formation);
    actionCaller.CallAction(actionFormationInfoUpdate, formation);
}

void TeamManager::addFormations(int count) {
    std::vector<FormationInfo>& stored = formations_.Stored();
    for (int index = int(stored.size()) + 1; index <= count; ++index) stored.emplace_back().index = index;
}

// ---- heroes

bool TeamManager::IsNewPartner(int configId) const {
    const PartnerPtr hero = GetPartnerByConfigID(configId);
    return hero && hero->IsNew();
}
void TeamManager::HideNewPartner(int configId) {
    if (const PartnerPtr hero = GetPartnerByConfigID(configId)) hero->SetIsNew(false);
}

std::vector<const ModelData*> TeamManager::GetAllModelIsCareerRaces(int career, int race) {
    std::vector<const ModelData*> list;
    for (const ModelData& model : LoaderManager::Instance->GetAllConfigData<ModelData>()) {
        const std::vector<int> its = GameUtils::GetCareerRaces(model, false);
        if ((career == 0 || std::ranges::count(its, career)) && (race == 0 || std::ranges::count(its, race)))
            list.push_back(&model);
    }
    return list;
}

// ---- gift packs

GiftPtr GiftInfo::NewGiftInfo(int configId, int count) {
    if (const auto* data = row<GiftData>(configId))
        return std::make_shared<GiftInfo>(*data, count == -1 ? data->limitCount : count);
    engine::error("Can not find the Gift = ", configId);
    return {};
}
int GiftInfo::ConfigID() const { return mGiftData->id; }
std::string GiftInfo::Name() const { return LanguageManager::GetLanguage(mGiftData->nameLid); }

GiftPtr TeamManager::GetGiftInfo(int configId) {
    const auto known = mDicGiftInfo.find(configId);
    return known == mDicGiftInfo.end() ? AddGiftInfo(configId, -1) : known->second;
}
GiftPtr TeamManager::AddGiftInfo(int configId, int count) {
    GiftPtr gift = GiftInfo::NewGiftInfo(configId, count);
    if (gift) mDicGiftInfo[configId] = gift;
    return gift;
}

// All that the player's level allows, and the next one to come.
std::vector<GiftPtr> TeamManager::GetAllGift() {
    std::vector<const GiftData*> rows;
    for (const GiftData& one : LoaderManager::Instance->GetAllConfigData<GiftData>()) rows.push_back(&one);
    std::ranges::stable_sort(rows, {}, &GiftData::needLevel);
    std::vector<GiftPtr> list;
    for (const GiftData* one : rows) {
        const bool isNext = one->needLevel > Level();
        if (isNext ? one->isHide != 1 : one->isHide == 0) list.push_back(GetGiftInfo(one->id));
        if (isNext && one->isHide != 1) break;
    }
    return list;
}

}  // namespace game
