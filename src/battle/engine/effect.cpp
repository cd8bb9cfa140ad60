#include "battle/engine/effect.h"

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {

// ---- Stats

template <class Edit> void ImpactStats::edit(Edit change) {
    if (!own) own = arena->make<AttributeProtectSet>();
    if (set != own) own->Clear(), addTo(*own);
    if (counted && set) holder->shift(*set, wrapSub(0, times));
    change(*own);
    set = own, times = 1;
    if (counted)
        holder->shift(*own, 1);
    else if (holder)
        holder->change();
}

void ImpactStats::SetAttributeValue(PropertyType type, int32_t value) {
    if (GetAttributeValue(type) != value) edit([=](AttributeProtectSet& v) { v.SetAttributeValue(type, value); });
}

void ImpactStats::AddAttributeProtectSet(const AttributeProtectSet* other) {
    if (other && !other->keys().empty()) edit([=](AttributeProtectSet& v) { v.AddAttributeProtectSet(*other); });
}

void ImpactStats::SetAttributeProtectSet(const AttributeProtectSet* other, int32_t factor) {
    if (empty() && (!other || other->keys().empty())) return;
    if (counted && set == other) {
        holder->shift(*set, wrapSub(factor, times));
    } else if (counted) {
        if (set) holder->shift(*set, wrapSub(0, times));
        if (other) holder->shift(*other, factor);
    } else if (holder) {
        holder->change();
    }
    set = other, times = factor;
}

void ImpactStats::SetAttributeProtectSet(const ImpactStats& other) {
    if (!other.set || other.set != other.own) return SetAttributeProtectSet(other.set, other.times);
    edit([&](AttributeProtectSet& v) { v = *other.own; });
}

// ---- All effects

KorTeam* KorImpact::side() const { return soldier ? soldier->side() : team; }

KorPlayer* KorImpact::player() const {
    if (soldier) return soldier->player();
    return team && !team->player.empty() ? team->player[0] : nullptr;
}

void KorImpact::InitSoldier(KorSoldier* holder, KorTeam* holdingSide) {
    soldier = holder;
    team = holdingSide;
    battle = holder ? &holder->combat() : &holdingSide->combat();
    id = battle->GetInstance();
    battle->join(this);
    if (impactClass->inits) OnInit();
}

int32_t KorImpact::random(int32_t n) const { return battle->Random(0, n); }

bool KorImpact::IsProbabilityParam(int32_t percent) const { return random(100) < percent; }

KorBuffImpact* KorImpact::give(KorBuffUser* to, int32_t buffID, KorBaseInfo& info, GiveFlag how, int32_t count) {
    return giveFor(soldier, to, buffID, info, how, count);
}

KorBuffImpact* KorImpact::giveFor(KorSoldier* creater, KorBuffUser* to, int32_t buffID, KorBaseInfo& info, GiveFlag how,
                                  int32_t count) {
    KorDamage& wd = info.make(to->asSoldier(), how & NoAttacker ? nullptr : creater);
    if (!(how & After)) info.append(wd);
    KorBuffImpact* buff =
        to->AddBuff(how & NoCreator ? nullptr : creater, buffID, count, &wd, how & NoCause ? nullptr : this, info);
    if (how & After) info.append(wd);
    return buff;
}

KorBuffImpact* KorImpact::giveInto(KorDamage& wd, int32_t buffID, KorBaseInfo& info, GiveFlag how, int32_t count) {
    return wd.targeter->AddBuff(how & NoCreator ? nullptr : soldier, buffID, count, &wd, how & NoCause ? nullptr : this,
                                info);
}

KorBuffImpact* KorImpact::giveSilently(KorBuffUser* to, int32_t buffID, GiveFlag how, int32_t count) {
    return to->AddBuff(how & NoCreator ? nullptr : soldier, buffID, count, nullptr, this, battle->noRecord());
}

int32_t KorImpact::stacksTo(int32_t buffID, int32_t count, KorBaseInfo& info, GiveFlag how) {
    int32_t more = wrapSub(count, soldier->GetBuffOverlyingByConifg(buffID));
    if (more > 0) give(soldier, buffID, info, how, more);
    if (more < 0) take(soldier, buffID, info, how, wrapSub(0, more));
    return more;
}

KorBuffImpact* KorImpact::take(KorBuffUser* from, int32_t buffID, KorBaseInfo& info, GiveFlag how, int32_t count) {
    KorDamage& wd = info.make(from->asSoldier(), how & NoAttacker ? nullptr : soldier);
    if (!(how & After)) info.append(wd);
    KorBuffImpact* buff = from->RemoveBuff(buffID, count, wd, how & NoCause ? nullptr : this, info);
    if (how & After) info.append(wd);
    return buff;
}

KorDamage& KorImpact::harm(KorSoldier* target, int32_t amount, KorBaseInfo& info, KorSoldier* from, DamageAction mark) {
    KorDamage& wd = CalculationYiChangDamage(from, target, amount, info);
    if (mark) mark(wd);
    target->OnDamage(wd, info);
    return wd;
}

KorDamage& KorImpact::heal(KorSoldier* target, int32_t amount, KorBaseInfo& info, DamageAction mark) {
    KorDamage& wd = info.make(target, soldier);
    wd.hp = wrapSub(0, amount);
    if (mark) mark(wd);
    target->OnRecovery(wd, info);
    return wd;
}

void KorImpact::devour(KorSoldier* victim, KorBaseInfo& info, KorSoldier* by) {
    KorDamage& wd = info.make(victim, by);
    wd.SetFlag(KorDamageFlag2::tunshi);
    wd.hp = victim->hp;
    victim->OnDamage(wd, info);
}

// ---- Abilities

void KorAbilityImpact::AddBuff(KorBaseInfo& info, KorSoldier* from) {
    KorDamage& wd = info.add(soldier, from);
    soldier->AddBuff(from, cfg(buffParam), 1, &wd, this, info);
}

void KorAbilityImpact::FloatAbility(KorBaseInfo& info) {
    KorDamage& wd = info.add(soldier);
    wd.SetFlag(KorDamageFlag2::floatflag);
    wd.helpParam = -abilityData->configID;  // negative: an ability's name
}

void KorAbilityImpact::fired() { battle->tellHost(&KorListener::actionAbilityTrigger, *player(), *this); }

// ---- Buffs

int32_t KorBuffImpact::GetConfigParam(ParamType p) const { return cfg(p); }

int32_t KorBuffImpact::withMore(int32_t own, ParamType p) const {
    return mCreater->exbuffs.empty() ? own : wrapAdd(own, mCreater->GetBuffExConfigParam(BuffID(), p));
}

const AttributeProtectSet* KorBuffImpact::GetConfigPropertySet() const {
    int32_t set = cfg(propertyParam);
    const AttributeProtectSet* own = set > 0 ? battle->host.GetPropertySet(set) : nullptr;
    if (!mCreater || !mCreater->GetExBuffData(BuffID(), false)) return own;
    auto* all = battle->memory().make<AttributeProtectSet>(mCreater->GetBuffExConfigPropertySet(BuffID()));
    if (own) all->AddAttributeProtectSet(*own);
    return all;
}

int32_t KorBuffImpact::MaxRound() {
    return wrapAdd(cfg(roundParam), soldier ? soldier->BuffMaxRoundEX(*this) : team->BuffMaxRoundEX(*this));
}

void KorBuffImpact::SetOverlying(int32_t stacks) {
    if (stacks == Overlying()) return;
    SetParam(overlyingParam, stacks);
    OnUpdateOverlying();
}

}  // namespace Korvane
