#include "player/team_info.h"

#include <algorithm>

#include "engine/base/log.h"
#include "model/formation/formation_info.h"
#include "model/formation/lineup_info.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "schema/common.wire.h"
#include "schema/tables/lineup_rows.wire.h"

namespace game {

// ---- heroes

PartnerPtr TeamInfo::GetPartner(std::int64_t id) const {
    const Member* found = mDicPartnerInfo.find(id);
    return found ? found->hero : nullptr;
}
PartnerPtr TeamInfo::GetPartnerByConfigID(int configId) const {
    for (const auto& [id, member] : mDicPartnerInfo)
        if (member.hero->ConfigID() == configId) return member.hero;
    return {};
}
std::vector<PartnerPtr> TeamInfo::GetPartnerList(const PartnerJudgeHandle& judge) const {
    std::vector<PartnerPtr> list;
    for (const auto& [id, member] : mDicPartnerInfo)
        if (!judge || judge(*member.hero)) list.push_back(member.hero);
    return list;
}

PartnerPtr TeamInfo::AddPartner(const NFMsg::MsgPartner& msg, PartnerPlace place) {
    if (PartnerPtr known = GetPartner(msg.id)) {
        known->UpdateMsg(msg);
        return known;
    }
    PartnerPtr hero = PartnerInfo::NewPartnerInfo(msg, place);
    if (hero) Adopt(hero);
    return hero;
}

void TeamInfo::Adopt(const PartnerPtr& hero) {
    Member& member = mDicPartnerInfo[hero->id];
    member.hero = hero;
    listenTo(member);
    dicReceiveLvStates[hero->id] = hero->LvRewardStates;
    dicReceiveStarStates[hero->id] = hero->StarRewardStates;
    actionCaller.CallAction(actionPartnerChange, hero, true);
}

void TeamInfo::ClearRoster() {
    const bool muted = std::exchange(actionCaller.Mute, true);
    for (const PartnerPtr& hero : GetPartnerList()) RemovePartner(hero->id);
    for (const EquipPtr& equip : GetAllEquips()) RemoveEquip(equip->id);
    for (const ItemInfoPtr& item : GetItemList()) RemoveItem(item->id);
    SetActionMute(muted);
}

void TeamInfo::listenTo(Member& member) {
    PartnerInfo& hero = *member.hero;
    member.changes += hero.actionAttributeChange.add([this, &hero](ActorInfo&, AttributeName name, int old, int now) {
        OnPartnerAttributeChange(hero, name, old, now);
    });
    member.changes += hero.actionLongAttributeChange.add(
        [this, &hero](ActorInfo&, AttributeName name, std::int64_t old, std::int64_t now) {
            OnPartnerLongAttributeChange(hero, name, old, now);
        });
    member.changes += hero.actionPartnerEquipChange.add(
        [this](PartnerInfo& changed, int slot) { OnPartnerEquipChange(changed, slot); });
    member.changes += hero.actionPropertyChange.add([this, &hero](ActorInfo&, PropertyType kind, int old, int now) {
        OnPartnerPropertyChange(hero, kind, old, now);
    });
    member.changes += hero.actionAbilityUpdate.add(
        [this](AbilityInfo& ability, bool added) { OnPartnerAbilityChange(ability, added); });
}

bool TeamInfo::RemovePartner(std::int64_t id) {
    const PartnerPtr hero = GetPartner(id);
    if (!hero) return false;
    mDicPartnerInfo.erase(id);
    actionCaller.CallAction(actionPartnerChange, hero, false);
    return false;
}

const ModelData* TeamInfo::GetModelDataByPartnerInfo(const PartnerInfo* hero) {
    return hero ? &hero->Model() : nullptr;
}

void TeamInfo::OnPartnerAttributeChange(PartnerInfo& hero, AttributeName name, int old, int now) {
    actionCaller.CallAction(actionPartnerAttributeChange, hero, name, old, now);
}
void TeamInfo::OnPartnerLongAttributeChange(PartnerInfo& hero, AttributeName name, std::int64_t old, std::int64_t now) {
    actionCaller.CallAction(actionPartnerLongAttributeChange, hero, name, old, now);
}
void TeamInfo::OnPartnerEquipChange(PartnerInfo& hero, int slot) {
    actionCaller.CallAction(actionPartnerEquipChange, hero, slot);
}
void TeamInfo::OnPartnerPropertyChange(PartnerInfo& hero, PropertyType kind, int old, int now) {
    actionCaller.CallAction(actionPartnerPropertyChange, hero, kind, old, now);
}
void TeamInfo::OnPartnerAbilityChange(AbilityInfo& ability, bool added) {
    actionCaller.CallAction(actionPartnerAbilityChange, ability, added);
}

void TeamInfo::PropertyChange() {
    OnPropertyChange();
    for (const PartnerPtr& hero : GetPartnerList()) hero->UpdatePropertyChange();
}

// ---- in formation

std::map<int, PartnerPtr> TeamInfo::GeFormationTab() const {
    std::map<int, PartnerPtr> cells;
    for (const PartnerPtr& hero : GetCombatPartners()) cells[hero->Formation()] = hero;
    return cells;
}
std::vector<PartnerPtr> TeamInfo::GetCombatPartners() const {
    return GetPartnerList([](const PartnerInfo& hero) { return hero.Formation() >= 0; });
}
std::vector<PartnerPtr> TeamInfo::GetCombatPartners(const FormationInfo& formation) const {
    std::vector<PartnerPtr> list;
    for (const NFMsg::MsgFormationPos& one : formation.mListPos)
        if (PartnerPtr hero = GetPartner(one.partnerid)) list.push_back(std::move(hero));
    return list;
}

std::vector<IntPair> TeamInfo::GetFormationLineups(const std::vector<PartnerPtr>& heroes) {
    return GetFormationLineups(std::vector<ModelPtr>(heroes.begin(), heroes.end()));
}
std::vector<IntPair> TeamInfo::GetFormationLineups(const std::vector<ModelPtr>& models) {
    std::map<int, int> counts;
    for (const ModelPtr& model : models)
        if (model)
            for (const int lineup : model->GetCareerRaces(true)) ++counts[lineup];

    constexpr int liftsOnlyDevil = 112;
    int needed = 0;
    const auto lifting = counts.find(liftsOnlyDevil);
    const LineupPtr lifts = lifting == counts.end() ? nullptr : GetLineupInfo(liftsOnlyDevil);
    const bool ignoreOnlyDevil = lifts && lifts->GetGrade(lifting->second, needed) != -1;

    std::vector<IntPair> reached;
    for (const auto& [id, count] : counts) {
        const LineupPtr lineup = GetLineupInfo(id);
        if (lineup && lineup->GetGrade(count, needed, ignoreOnlyDevil) >= 0) reached.push_back({id, needed});
    }
    return reached;
}

std::vector<IntPair> TeamInfo::GetAllLineups(const std::vector<PartnerPtr>& heroes) {
    std::vector<IntPair> all;
    for (const LineupData& lineup : LoaderManager::Instance->GetAllConfigData<LineupData>()) {
        const auto count = std::ranges::count_if(
            heroes, [&](const PartnerPtr& hero) { return hero && hero->IsCareerRaces(lineup.id); });
        if (count > 0) all.push_back({lineup.id, int(count)});
    }
    return all;
}

// ---- equipment

static bool inBag(const EquipItemInfo& item) { return !item.partnerInfo; }

EquipPtr TeamInfo::GetBagEquipByConfigID(int configId) const {
    for (const auto& [id, item] : mDicEquip)
        if (inBag(*item) && item->ConfigId() == configId) return item;
    return {};
}
std::vector<EquipPtr> TeamInfo::GetBagEquips() const { return GetEquips(inBag); }
std::vector<EquipPtr> TeamInfo::GetEquips(const EquipJudgeHandle& judge) const {
    std::vector<EquipPtr> list;
    for (const auto& [id, item] : mDicEquip)
        if (!judge || judge(*item)) list.push_back(item);
    return list;
}

void TeamInfo::takeOff(const EquipPtr& item) {
    if (item && item->partnerInfo) item->partnerInfo->RemoveEquip(item, item->Pos());
}

EquipPtr TeamInfo::AddEquip(const NFMsg::MsgEquip& msg) {
    EquipPtr item = EquipItemInfo::NewEquipItemInfo(msg);
    if (!item) return {};
    takeOff(GetEquip(msg.id));  // what the new one replaces would count twice
    if (msg.partnerid != 0) {
        if (const PartnerPtr hero = GetPartner(msg.partnerid))
            hero->SetEquip(item, item->Pos());
        else
            engine::error("can find the partner = ", msg.partnerid, " at the equip id = ", msg.id);
    }
    mDicEquip[msg.id] = item;
    actionCaller.CallAction(actionEquipUpdate, item, true);
    return item;
}

void TeamInfo::PutEquip(std::int64_t id, std::int64_t partner, int slot) {
    const EquipPtr item = GetEquip(id);
    if (!item) return;
    const PartnerPtr target = partner < 1 ? nullptr : GetPartner(partner);
    // Only an accessory fits more than one slot.
    if (item->partnerInfo.get() != target.get() || item->ItemType() == ItemSubType::Decorate) {
        takeOff(item);
        if (target) target->SetEquip(item, slot);
        item->SetPos(slot);
    }
    actionCaller.CallAction(actionEquipUpdate, item, false);
}

EquipPtr TeamInfo::RemoveEquip(std::int64_t id) {
    EquipPtr item = GetEquip(id);
    if (!item) return {};
    takeOff(item);
    mDicEquip.erase(id);
    actionCaller.CallAction(actionEquipUpdate, item, false);
    return item;
}

}  // namespace game
