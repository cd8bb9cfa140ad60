// From effect types to effect classes. Made once, then only read: all battles share it.
#pragma once
#include <array>
#include <stdexcept>

#include "battle/engine/core/effect_ids.h"
#include "battle/engine/effect.h"

namespace Korvane {

// What is known of an effect class: how to make one, and what its effects want to hear.
struct ImpactClass {
    KorImpact* (*make)(Arena&) = nullptr;
    HookSet hooks;
    EventSet events;
    PropertyTypes workedOut;              // the stats that it answers itself
    bool inits = false;                   // it prepares something in OnInit
    bool likeBuff = false;                // an ability's stats that are not the fighter's own
    bool forCareer = false;               // of a side's buff: its stats are for one career
    bool plainAim = false;                // of a card: it looks for its users as most cards do
    const ImpactClass* onSide = nullptr;  // what a buff that needs a fighter is on a side
};

// Tests learn here which effects are ever called.
#ifdef NDEBUG
inline void noteCall(const KorImpact*) {}
#else
inline void (*onImpactCall)(const ImpactClass*) = nullptr;
inline void noteCall(const KorImpact* e) {
    if (onImpactCall) onImpactCall(e->impactClass);
}
#endif

inline int32_t KorImpact::stat(KorSoldier* s, PropertyType type, SoldierPropertyType part) {
    if (part == SoldierPropertyType::original && impactClass->likeBuff) return 0;
    if (!impactClass->workedOut.has(type)) return propertySet.GetAttributeValue(type);
    noteCall(this);
    return GetProperty(s, type, part);
}

inline PropertyTypes KorImpact::given() const {
    PropertyTypes types = impactClass->workedOut;
    types.add(propertySet.keys());
    return types;
}

inline CareerRace KorBuffImpact::EffectCareer() const {
    return impactClass->forCareer ? static_cast<CareerRace>(cfg(intParam)) : CareerRace::None;
}

template <class T> consteval ImpactClass classOf();
template <class T> inline constexpr ImpactClass theClass = classOf<T>();

// The hooks and events that a class overrides, itself or in a base of its family.
template <class T> consteval ImpactClass classOf() {
    ImpactClass c;
    c.make = [](Arena& a) -> KorImpact* { return a.make<T>(); };
#define KORVANE_OVERRIDDEN(set, E, n) \
    if constexpr (!std::is_same_v<decltype(&T::n), decltype(&KorImpact::n)>) set.add(E::n);
#define KORVANE_HOOK(n) KORVANE_OVERRIDDEN(c.hooks, Hook, n)
#define KORVANE_EVENT(n) KORVANE_OVERRIDDEN(c.events, Event, n)
    KORVANE_HOOKS(KORVANE_HOOK)
    KORVANE_EVENTS(KORVANE_EVENT)
#undef KORVANE_EVENT
#undef KORVANE_HOOK
#undef KORVANE_OVERRIDDEN
    if constexpr (!std::is_same_v<decltype(&T::GetProperty), decltype(&KorImpact::GetProperty)>)
        c.workedOut = T::workedOut;
    c.inits = !std::is_same_v<decltype(&T::OnInit), decltype(&KorImpact::OnInit)>;
    if constexpr (std::is_base_of_v<KorAbilityImpact, T>) c.likeBuff = T::likeBuff;
    if constexpr (std::is_base_of_v<KorBuffImpact, T>) c.forCareer = T::forCareer;
    if constexpr (std::is_base_of_v<KorSkillImpact, T>)
        c.plainAim =
            std::is_same_v<decltype(&T::IsLegalAISoldier), decltype(&KorSkillImpact::IsLegalAISoldier)> &&
            std::is_same_v<decltype(&T::FindAttackTarget), decltype(&KorSkillImpact::FindAttackTarget)> &&
            std::is_same_v<decltype(&T::GetDirectSkillTargets), decltype(&KorSkillImpact::GetDirectSkillTargets)>;
    if constexpr (requires { typename T::OnSide; }) c.onSide = &theClass<typename T::OnSide>;
    return c;
}

class Registry {
public:
    template <class T> void add(AbilityType type) {
        static_assert(std::is_base_of_v<KorAbilityImpact, T>);
        add<T>(abilities.at(static_cast<size_t>(type)));
    }
    template <class T> void add(BuffType type) {
        static_assert(std::is_base_of_v<KorBuffImpact, T>);
        add<T>(buffs.at(static_cast<size_t>(type)));
    }
    template <class T> void add(SkillType type) {
        static_assert(std::is_base_of_v<KorSkillImpact, T>);
        add<T>(skills.at(static_cast<size_t>(type)));
    }

    // A fresh effect, bound to its fighter or side. Null when the type has no class.
    KorAbilityImpact* GetAbilityImp(KorSoldier* soldier, const KorAbilityData& data) const;
    KorBuffImpact* GetBuffImp(KorSoldier* soldier, KorTeam* team, const KorBuffData& data, KorSoldier* creater) const;
    KorSkillImpact* GetSkillImp(KorSoldier* soldier, KorTeam* team, const KorSkillData& data) const;

    bool has(AbilityType type) const { return find(abilities, type); }
    bool has(BuffType type) const { return find(buffs, type); }
    bool has(SkillType type) const { return find(skills, type); }

private:
    template <class T> static void add(const ImpactClass*& place) {
        if (place) throw std::logic_error("a second class for one effect type");
        place = &theClass<T>;
    }
    template <class Table, class Type> static const ImpactClass* find(const Table& table, Type type) {
        size_t at = static_cast<size_t>(type);
        return at < table.size() ? table[at] : nullptr;
    }

    std::array<const ImpactClass*, abilityTypeCount> abilities{};
    std::array<const ImpactClass*, buffTypeCount> buffs{};
    std::array<const ImpactClass*, skillTypeCount> skills{};
};

}  // namespace Korvane
