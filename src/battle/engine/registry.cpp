/*
 * Turns an effect type and its data into a live effect. The type picks a class, the class makes
 * the object in the battle's memory, and make records the class and binds the stats. InitSoldier
 * comes last, so it finds an effect that already has its class and data.
 */
#include "battle/engine/registry.h"

#include "battle/engine/combat.h"

namespace Korvane {

namespace {

template <class Effect> Effect* make(const ImpactClass* c, KorCombat& combat, StatSums* sums) {
    auto* e = static_cast<Effect*>(c->make(combat.memory()));
    e->impactClass = c;
    e->propertySet.bind(combat.memory(), sums);
    return e;
}

}  // namespace

KorAbilityImpact* Registry::GetAbilityImp(KorSoldier* soldier, const KorAbilityData& data) const {
    const ImpactClass* c = find(abilities, data.abilityType);
    if (!c) return nullptr;
    auto* e = make<KorAbilityImpact>(c, soldier->combat(), &soldier->stats);
    e->abilityData = &data;
    e->InitSoldier(soldier, nullptr);
    return e;
}

KorBuffImpact* Registry::GetBuffImp(KorSoldier* soldier, KorTeam* team, const KorBuffData& data,
                                    KorSoldier* creater) const {
    const ImpactClass* c = find(buffs, data.buffType);
    if (!c) return nullptr;
    // Swapped before make, so the effect also records the side's class. Without a fighter, team
    // must not be null.
    if (!soldier && c->onSide) c = c->onSide;
    KorBuffUser& holder = soldier ? static_cast<KorBuffUser&>(*soldier) : *team;
    auto* e = make<KorBuffImpact>(c, holder.combat(), &holder.stats);
    e->buffData = &data;
    e->mCreater = creater;
    e->InitSoldier(soldier, team);
    return e;
}

KorSkillImpact* Registry::GetSkillImp(KorSoldier* soldier, KorTeam* team, const KorSkillData& data) const {
    const ImpactClass* c = find(skills, data.skillType);
    if (!c) return nullptr;
    // A card gets no sums to bind to, unlike abilities and buffs.
    auto* e = make<KorSkillImpact>(c, soldier ? soldier->combat() : team->combat(), nullptr);
    e->skillData = &data;
    e->InitSoldier(soldier, team);
    return e;
}

}  // namespace Korvane
