/*
 * Holds a fighter's attributes, works out its stats on demand and manages its passive abilities.
 * Attribute writes go to listeners at once, whereas stats are cached by form: UpdatePropertyChange
 * empties the cache, and the next read refills it through OnPropertyChange, which subclasses
 * override. Adding, changing or removing an ability through the update and remove methods
 * therefore ends in that call or includes it. The assist methods at the end sum what matching
 * abilities add to another one.
 */
#include "model/hero/actor_info.h"

#include "battle/engine/core/effect_ids.h"
#include "engine/base/log.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "schema/common.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

// The model first: what a change does may depend on it.
void ActorInfo::InitActorInfo(int modelId) {
    InitModelInfo(modelId);
    // Attribute writes made in here stay silent, since announces_ is still false.
    OnInit();
    // Drops stats that may have been read and cached during OnInit, before the setup was complete.
    UpdatePropertyChange();
    announces_ = true;
}

std::vector<SkillPtr> ActorInfo::GetSkillInfoList(bool) const { return {}; }

// ---- attributes

void ActorInfo::SetPartnerAttribute(AttributeName name, int value) {
    // Read before the write, because the announcement carries both values. Writing the same value
    // again is announced too.
    const int old = mAttributeEvent.GetAttribute(name);
    mAttributeEvent.SetAttribute(name, value);
    if (announces_) OnAttributeChange(name, old, value);
}
void ActorInfo::OnAttributeChange(AttributeName name, int old, int now) {
    // An override that doesn't call this one keeps the change from the listeners.
    actionAttributeChange(*this, name, old, now);
}

std::int64_t ActorInfo::GetPartnerLongAttribute(AttributeName name) const {
    const auto found = mDicLongData.find(name);
    return found == mDicLongData.end() ? 0 : found->second;
}
void ActorInfo::SetPartnerLongAttribute(AttributeName name, std::int64_t value) {
    // A missing entry is created as 0, so the first write reports 0 as the old value, matching
    // what the getter gave before. Unlike the int attributes, these writes are announced during
    // setup as well.
    const std::int64_t old = std::exchange(mDicLongData[name], value);
    actionLongAttributeChange(*this, name, old, value);
}

// ---- stats

void ActorInfo::UpdatePropertyChange() { mPropertySet.clear(); }

const ActorPropertySet& ActorInfo::propertySet(PropertySetType form) const {
    const auto at = std::size_t(form);
    // Forms are filled in order, as the index is the form: asking for form 2 with an empty cache
    // works out 0, 1 and 2. An override may therefore read lower forms, which are already stored,
    // but reading its own form starts the same calculation again.
    while (mPropertySet.size() <= at) {
        const auto next = PropertySetType(mPropertySet.size());
        ActorPropertySet sets;
        OnPropertyChange(next, sets);
        // Something called from OnPropertyChange may have filled or emptied the cache meanwhile.
        // Pushing then would store the sets under the wrong index, so they are dropped and the
        // loop looks again.
        if (mPropertySet.size() == std::size_t(next)) mPropertySet.push_back(sets);  // not yet by a listener
    }
    return mPropertySet[at];
}

template <class Use> static void eachPart(const ActorPropertySet& sets, PropertyPart parts, Use use) {
    // The parts are bits, so one call can combine several sources.
    if (int(parts) & int(PropertyPart::basics)) use(sets.mBaseProperty);
    if (int(parts) & int(PropertyPart::additional)) use(sets.mExProperty);
    if (int(parts) & int(PropertyPart::partnerCloth)) use(sets.mClothProperty);
}

int ActorInfo::GetPartProperty(PropertyType type, PropertyPart parts, PropertySetType form) const {
    int sum = 0;
    eachPart(propertySet(form), parts,
             [&](const auto& set) { sum = Korvane::wrapAdd(sum, set.GetAttributeValue(type)); });
    return sum;
}

static PropertyType rateOf(PropertyType type) {
    switch (type) {
        case PropertyType::MaxHp:
        case PropertyType::PhysicalAttack:
        case PropertyType::PhysicalDefense:
        case PropertyType::MagicDefense:
        // The rate of these stats is the value right after them in PropertyType, so the order of
        // that enumeration matters here.
        case PropertyType::Speed: return PropertyType(int(type) + 1);
        default: return PropertyType::None;
    }
}

int ActorInfo::GetProperty(PropertyType type, PropertyPart parts, PropertySetType form) const {
    const int value = GetPartProperty(type, parts, form);
    const PropertyType rate = rateOf(type);
    if (rate == PropertyType::None) return value;
    // The rate applies to the sum of the chosen parts, not to each by itself: with 100 from the
    // basics and 20 from the additional ones it works on 120, even if the rate comes from just one
    // of them.
    return Korvane::wrapAdd(value, Korvane::points(GetPartProperty(rate, parts, form), value));
}

Korvane::AttributeProtectSet ActorInfo::GetSumPropertySet(PropertyPart parts, PropertySetType form) const {
    Korvane::AttributeProtectSet sum;
    eachPart(propertySet(form), parts, [&](const auto& set) { sum.AddAttributeProtectSet(set); });
    return sum;
}

Korvane::AttributeProtectSet ActorInfo::GetProtectPropertySet(PropertyPart parts) const {
    Korvane::AttributeProtectSet floor;
    // Taken from GetProperty, so the rates are already included. MaxHp isn't listed and gets no
    // floor here.
    for (const PropertyType type :
         {PropertyType::PhysicalAttack, PropertyType::PhysicalDefense, PropertyType::MagicDefense, PropertyType::Speed})
        floor.SetAttributeValue(type, Korvane::percent(GetProperty(type, parts), 10));
    return floor;
}

// ---- abilities

AbilityPtr ActorInfo::GetAbilityInfo(int configId) const {
    for (const AbilityPtr& ability : abilities_)
        if (ability->ConfigId() == configId) return ability;
    return {};
}
AbilityPtr ActorInfo::GetAbilityInfo(AbilityType type) const {
    // Several abilities may share a type; the one that came first wins.
    for (const AbilityPtr& ability : abilities_)
        if (ability->AbilityType() == type) return ability;
    return {};
}

void ActorInfo::UpdateAbilityMsg(const NFMsg::MsgAbility& msg) {
    const AbilityPtr held = GetAbilityInfo(msg.configID);
    if (held) {
        // Set before UpdateAbility, so that listeners to the update already see the new id.
        held->id = msg.id;  // an advancement has given it before the server told of it
        return UpdateAbility(msg.configID, msg.level);
    }
    AddAbilityInfo(AbilityInfo::NewAbilityInfo(msg, this));
    UpdatePropertyChange();
}
void ActorInfo::UpdateAbility(int configId, int level) {
    if (const AbilityPtr ability = GetAbilityInfo(configId)) {
        ability->SetLevel(level);
        // False, as the ability was already there; a new one is announced by AddAbilityInfo
        // instead.
        actionAbilityUpdate(*ability, false);
    } else {
        AddAbilityInfo(AbilityInfo::NewAbilityInfo(configId, level, this));
    }
    UpdatePropertyChange();
}
void ActorInfo::AddAbilityInfo(AbilityPtr ability) {
    // Nothing to add is accepted quietly, so callers can pass on what NewAbilityInfo gives them
    // without checking.
    if (!ability) return;
    // Config ids stay unique in the list: an ability with the same one is replaced in its place,
    // which keeps the order, and is still announced as new. The cached stats aren't touched here;
    // the two callers above empty them afterwards.
    const auto held =
        std::ranges::find(abilities_, ability->ConfigId(), [](const auto& one) { return one->ConfigId(); });
    if (held == abilities_.end())
        abilities_.push_back(ability);
    else
        *held = ability;
    actionAbilityUpdate(*ability, true);
}
AbilityPtr ActorInfo::RemoveAbilityInfo(int configId) {
    // This pointer keeps the ability alive after it has left the list, for the listeners and for
    // the caller.
    const AbilityPtr ability = GetAbilityInfo(configId);
    if (!ability) return {};
    std::erase(abilities_, ability);
    // Before the announcement, so that a listener who reads the stats gets them worked out without
    // this ability.
    UpdatePropertyChange();
    actionAbilityUpdate(*ability, false);
    return ability;
}
void ActorInfo::RemoveAllAbilityInfo() {
    // Goes over a copy, because each removal erases from abilities_ itself.
    for (const AbilityPtr& ability : std::vector(abilities_)) RemoveAbilityInfo(ability->ConfigId());
}

void ActorInfo::UpdateAbilityProperty() {
    for (const AbilityPtr& ability : abilities_) ability->UpdateProperty();
}
bool ActorInfo::HasExAability() const { return bool(GetAbilityInfo(AbilityType::AbilityEx)); }
AbilityPtr ActorInfo::AddProAbility() const { return {}; }

// ---- assisting abilities

template <class Use> void ActorInfo::eachAssist(int abilityid, bool onlyPvp, Use use) const {
    for (const AbilityPtr& ability : abilities_) {
        const AbilityType type = ability->AbilityType();
        // An ability has to name the assisted one and be of an assisting type; those of type
        // PveAssist are left out when onlyPvp is set.
        if (ability->AssistAbilityID() == abilityid &&
            (type == AbilityType::Assist || (type == AbilityType::PveAssist && !onlyPvp)))
            use(*ability);
    }
}

int ActorInfo::GetAssistParamValue(int abilityid, ParamType param, bool onlyPvp) const {
    int sum = 0;
    // propertyParam isn't summed as a number, so asking for it gives 0.
    if (param != ParamType::propertyParam)
        eachAssist(abilityid, onlyPvp, [&](const AbilityInfo& one) { sum += one.GetParam(param); });
    return sum;
}
int ActorInfo::GetAssistBufftParamValue(int abilityid, ParamType param, bool onlyPvp) const {
    int sum = 0;
    eachAssist(abilityid, onlyPvp, [&](const AbilityInfo& one) {
        // The ability's buffParamEx is the id of a buff row, and the value comes from that buff.
        // Without such a row the ability adds nothing.
        if (const auto* buff = row<BuffData>(one.GetParam(ParamType::buffParamEx)))
            sum += AttributeView(buff->protectSet).GetAttributeValue(param);
    });
    return sum;
}
AttributeProtectSet ActorInfo::GetAssistBuffAttributeProtectSet(int abilityid, bool onlyPvp) const {
    AttributeProtectSet sum;
    eachAssist(abilityid, onlyPvp, [&](const AbilityInfo& one) {
        // The same way to the buff as above, but its propertyParam leads to a whole set of stats,
        // and the sets are added up.
        if (const auto* buff = row<BuffData>(one.GetParam(ParamType::buffParamEx)))
            sum.AddAttributeProtectSet(GameUtils::GetPropertyAttributeSet(buff->propertyParam));
    });
    return sum;
}

}  // namespace game
