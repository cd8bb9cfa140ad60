// A fighter outside of battle, hero or monster: its attributes, stats and passive abilities.
#pragma once
#include <cstdint>
#include <map>

#include "battle/engine/core/sets.h"
#include "engine/base/handle.h"
#include "model/hero/attribute_event.h"
#include "model/hero/attribute_sets.h"
#include "model/hero/model_info.h"
#include "model/hero/stat_kinds.h"

namespace NFMsg {
struct MsgAbility;
}

namespace game {

// The stats of one form, by where they come from.
struct ActorPropertySet {
    Korvane::AttributeProtectSet mBaseProperty, mExProperty, mClothProperty;
};

class ActorInfo : public ModelInfo, public engine::Tracked {
public:
    ActorInfo() = default;
    ActorInfo(const ActorInfo&) = delete;

    std::int64_t id = 0;  // 0: made for display only

    engine::Action<ActorInfo&, AttributeName, int, int> actionAttributeChange;  // old, new: of every write
    engine::Action<ActorInfo&, AttributeName, std::int64_t, std::int64_t> actionLongAttributeChange;
    engine::Action<ActorInfo&, PropertyType, int, int> actionPropertyChange;  // a shown stat, once a frame
    engine::Action<AbilityInfo&, bool> actionAbilityUpdate;                   // true: it is new

    virtual int ConfigID() const { return 0; }
    virtual int SoldierFlag() const { return 0; }  // of Korvane::KorSoldierFlag
    virtual int Level() const { return GetPartnerAttribute(AttributeName::level); }
    void SetLevel(int value) { SetPartnerAttribute(AttributeName::level, value); }
    int Formation() const { return GetPartnerAttribute(AttributeName::formation); }  // its cell
    void SetFormation(int value) { SetPartnerAttribute(AttributeName::formation, value); }
    int Hp() const { return GetPartnerAttribute(AttributeName::hp); }
    void SetHp(int value) { SetPartnerAttribute(AttributeName::hp, value); }
    int MaxHp() const { return GetProperty(PropertyType::MaxHp); }
    virtual std::vector<SkillPtr> GetSkillInfoList(bool includeAwake = false) const;

    // ---- attributes
    int GetPartnerAttribute(AttributeName name) const { return mAttributeEvent.GetAttribute(name); }
    void SetPartnerAttribute(AttributeName name, int value);
    std::int64_t GetPartnerLongAttribute(AttributeName name) const;
    void SetPartnerLongAttribute(AttributeName name, std::int64_t value);

    // ---- stats. What changes them says so; they are worked out when somebody reads them next.
    virtual void UpdatePropertyChange();
    int GetPartProperty(PropertyType type, PropertyPart parts = PropertyPart::pvp,
                        PropertySetType form = PropertySetType::normal) const;
    int GetProperty(PropertyType type, PropertyPart parts = PropertyPart::pvp,
                    PropertySetType form = PropertySetType::normal) const;  // raised by its rate
    Korvane::AttributeProtectSet GetSumPropertySet(PropertyPart parts,
                                                   PropertySetType form = PropertySetType::normal) const;
    Korvane::AttributeProtectSet GetProtectPropertySet(PropertyPart parts) const;  // what battle effects leave at least

    // ---- abilities, by config id
    AbilityPtr GetAbilityInfo(int configId) const;
    AbilityPtr GetAbilityInfo(AbilityType type) const;
    const std::vector<AbilityPtr>& GetAbilityInfoList() const { return abilities_; }
    int AbilityCount() const { return int(abilities_.size()); }
    void UpdateAbilityMsg(const NFMsg::MsgAbility& msg);
    void UpdateAbility(int configId, int level);  // adds it, or sets its level
    void AddAbilityInfo(AbilityPtr ability);
    AbilityPtr RemoveAbilityInfo(int configId);
    void RemoveAllAbilityInfo();
    void UpdateAbilityProperty();              // the stats that abilities give
    virtual bool HasExAability() const;        // then its abilities are extended
    virtual AbilityPtr AddProAbility() const;  // raises the chances that the descriptions of others show

    // ---- what abilities that assist another one add to it
    int GetAssistParamValue(int abilityid, ParamType param, bool onlyPvp) const;
    int GetAssistBufftParamValue(int abilityid, ParamType param, bool onlyPvp) const;
    AttributeProtectSet GetAssistBuffAttributeProtectSet(int abilityid, bool onlyPvp) const;

protected:
    void InitActorInfo(int modelId);  // from here on attribute writes are announced
    virtual void OnInit() {}
    virtual void OnAttributeChange(AttributeName name, int old, int now);
    // Works out the stats of one form, into empty sets.
    virtual void OnPropertyChange(PropertySetType, ActorPropertySet&) const {}

private:
    const ActorPropertySet& propertySet(PropertySetType form) const;
    template <class Use> void eachAssist(int abilityid, bool onlyPvp, Use use) const;

    AttributeEvent mAttributeEvent;
    std::map<AttributeName, std::int64_t> mDicLongData;
    std::vector<AbilityPtr> abilities_;  // in the order they came
    bool announces_ = false;
    mutable std::vector<ActorPropertySet> mPropertySet;  // by form; empty: out of date
};

}  // namespace game
