/*
 * Builds a fighter's working state, either from its own configuration or from another fighter:
 * properties, abilities, cards, start buffs and place on the map. StartCombat, CloneSoldier and
 * SetSoldierData are the large entries, and they share takeExBuff, makeAbility and addCard, which
 * turn configuration records into live effects. Records and effects are kept in parallel: abilitys
 * and skills hold the first, abilityImps and skillImps the second, so a change to one usually
 * needs its counterpart. The last part sums up what a fighter adds to its own buffs and takes held
 * buffs off.
 */
#include <algorithm>

#include "battle/engine/combat.h"

namespace Korvane {

// A config that names a buff and a second one adds the second's parameters to all such buffs the fighter makes.
void KorSoldier::takeExBuff(const ParamSet& config) {
    int32_t buff = config.GetAttributeValue(buffParam), ex = config.GetAttributeValue(buffParamEx);
    // Both ids must be above zero; with only one of them set, no entry is created for the buff.
    if (buff <= 0 || ex <= 0) return;
    GetExBuffData(buff, true)->exbuffID.add(ex);
    for (KorTeam* t : combat().teamList) t->stats.change();  // a parameter names whom they help
}

// With `like`, in the state of another fighter's ability.
KorAbilityImpact* KorSoldier::makeAbility(const KorAbilityData& data, const KorAbilityImpact* like) {
    // No effect may come of it; then nothing is listed and the condition stays as it was.
    KorAbilityImpact* made = combat().effects.GetAbilityImp(this, data);
    if (!made) return nullptr;
    if (like) {
        made->paramSet = like->paramSet;
        made->propertySet.SetAttributeProtectSet(like->propertySet);
    }
    // The effect is listed before the side learns its type. GetTeamOnlyAbility asks the side first
    // and gives up on a type it doesn't know, so an ability added without learn() would not be
    // found there.
    abilityImps.add(made, data.abilityType);
    side()->learn(data.abilityType);
    // Some condition bits, such as obstacle, are read from the listed abilities, so this has to
    // follow the add.
    noteCondition();
    return made;
}

// Makes a card from its record and lists it in skillImps only. The record is not put into skills;
// callers that need it there do so themselves.
KorSkillImpact* KorSoldier::addCard(const KorSkillData& data) {
    KorSkillImpact* card = combat().effects.GetSkillImp(this, nullptr, data);
    return card ? skillImps.add(card) : nullptr;
}

// The effects leave the battle while they are still listed, then both lists are emptied together.
// The condition comes last, so that a bit an ability gave goes with it.
void KorSoldier::dropAbilities() {
    for (KorAbilityImpact* a : abilityImps) combat().leave(a);
    abilityImps.clear();
    abilitys.clear();
    noteCondition();
}

void KorSoldier::addStartBuffs() {
    for (int32_t id : buffs) AddBuff(nullptr, id, 1, nullptr, nullptr, combat().noRecord());
}

void KorSoldier::StartCombat(bool left) {
    SetMapPos(Combat2MapPos(combat().mapRowCount, combat().mapColCount, combatPos, left));
    SetDir(left ? 0 : 4);
    IsLeftTeam = left;
    hp = fullHp();
    // A rate of 0 means full hp, not none, and the cap of 10000 keeps a larger rate from counting.
    if (initHpRate != 0) hp = points(hp, std::min(10000, initHpRate));
    // The capitalised ranges are those in use; the lower-case ones are the base they are reset
    // from.
    AttackRange = attackRange;
    MoveRange = moveRange;

    for (const KorAbilityData* data : abilitys) {
        takeExBuff(data->paramSet);
        KorAbilityImpact* a = makeAbility(*data, nullptr);
        // Goes straight into the fighter's own properties: with an intParam of 30 and 4 kills,
        // PhysicalAttack rises by 120.
        if (a && SoldierKillingCount > 0 && data->abilityType == AbilityType::KillingAddAttack)
            propertySet.AddAttributeValue(PropertyType::PhysicalAttack, wrapMul(a->cfg(intParam), SoldierKillingCount));
    }
    RefreshAttackMoveRange(combat().noRecord());

    // Asked only now, because the abilities it looks for were made in the loop above.
    bool top = HasAbility(AbilityType::TopGetSkill);
    for (const KorSkillData* data : skills) {
        takeExBuff(data->paramSet);
        KorSkillImpact* card = addCard(*data);
        if (card && top) card->SetFlag(KorSkillFlag::topskill);
    }
    addStartBuffs();
    Protector = nullptr;
}

void KorSoldier::CloneSoldier(KorSoldier* target, int32_t mapPos, int32_t withHp) {
    soldierID = combat().GetInstance();
    soldierType = target->soldierType;
    configID = target->configID;
    clothesID = target->clothesID;
    // The ranges in use become the clone's base, so whatever has changed the target's reach is
    // lasting for the clone. SetSoldierData takes the base ranges instead.
    attackRange = target->AttackRange;
    moveRange = target->MoveRange;
    SetSoldierFlag(KorSoldierFlag::clone, true);
    careerRace.clear();
    careerRace.addAll(target->careerRace);
    ChangeModel = target->ChangeModel;
    modelID = target->modelID;
    GetTargetProperty(target);
    IsLeftTeam = target->IsLeftTeam;
    SetDir(target->dir);
    // A withHp of 0 or less copies the target's hp; 1 or more is taken as it is.
    hp = withHp >= 1 ? withHp : target->hp;
    SetMapPos(mapPos);
    AttackRange = attackRange;
    MoveRange = moveRange;
    // Walks the live effects, not the records, so each copy can take over the current parameters
    // and properties of its model.
    for (int32_t i = 0; i < target->abilityImps.size(); ++i) {
        const KorAbilityImpact* a = target->abilityImps[i];
        abilitys.add(a->abilityData);
        takeExBuff(a->abilityData->paramSet);
        makeAbility(*a->abilityData, a);
    }
    addStartBuffs();
    target->player()->soldiers.add(this);
    target->side()->soldiers.add(this);
    combat().place(this, mapPos);
    // Links stay one step deep: if A is cloned to B and B to C, C's Master is A as well, and
    // GetSelfCloneSoldiers of A finds both.
    Master = target->Master ? target->Master : target;
}

// A transformation sets the fighter's own identity aside in a fighter nobody sees, takes over another's, and later
// takes the first back (`changeBack` both times).
void KorSoldier::SetSoldierData(KorSoldier* target, KorBaseInfo& info, bool changeBack) {
    if (changeBack)
        for (int32_t i = 0; i < target->abilityImps.size(); ++i) target->abilityImps[i]->BeforeChangeData(info);
    configID = target->configID;
    clothesID = target->clothesID;
    // Base and used range both start from the target's base; RefreshAttackMoveRange further down
    // works on these.
    attackRange = AttackRange = target->attackRange;
    moveRange = MoveRange = target->moveRange;
    // Flags are replaced, not merged: the fighter's own are lost, and the target's clone flag does
    // not come along.
    soldierFlag = target->soldierFlag & ~static_cast<int32_t>(KorSoldierFlag::clone);
    combat().judged = false;  // it may be a boss now, or no longer
    careerRace.clear();
    careerRace.addAll(target->careerRace);
    ChangeModel = target->ChangeModel;
    modelID = target->modelID;

    skills.clear();
    skills.addAll(target->skills);
    skillImps.clear();
    // Otherwise new cards are made from the records just copied, so skills must be filled before
    // this point.
    if (changeBack)
        skillImps.addAll(target->skillImps);  // the very cards, with their cooldowns
    else
        for (const KorSkillData* data : skills) addCard(*data);

    // The old abilities must still be listed to take back their buffers; dropAbilities empties the
    // list right after.
    for (int32_t i = 0; i < abilityImps.size(); ++i) abilityImps[i]->RemoveAllBuffer(info);
    dropAbilities();
    for (int32_t i = 0; i < target->abilityImps.size(); ++i) {
        const KorAbilityImpact* a = target->abilityImps[i];
        abilitys.add(a->abilityData);
        takeExBuff(a->abilityData->paramSet);
        KorAbilityImpact* made = makeAbility(*a->abilityData, a);
        if (!made) continue;
        // Running state is carried over only when the abilities of both fighters are in effect.
        if (AbilityEffect() && target->AbilityEffect()) made->CopyFrom(*a);
        // makeAbility has just copied the target's properties into it; this type starts without
        // them.
        if (made->abilityType() == AbilityType::ZiTong) made->propertySet.Clear();
    }
    // The hooks wait until all new abilities are listed, and RefreshBuff also until the ranges are
    // settled.
    for (int32_t i = 0; i < abilityImps.size(); ++i) abilityImps[i]->AfterChangeAbility(info);
    RefreshAttackMoveRange(info);
    for (int32_t i = 0; i < abilityImps.size(); ++i) abilityImps[i]->RefreshBuff(info);
    if (!side()->soldiers.has(this) && !side()->utilsSoldiers.has(this))
        for (KorAbilityImpact* a : abilityImps) combat().leave(a);  // nobody: it only keeps an identity
}

void KorSoldier::GetTargetProperty(const KorSoldier* target) {
    propertySet = target->propertySet;
    protectPropertySet = target->protectPropertySet;
}

// Unlike SetSoldierData it runs no hooks, takes no extra buffs and leaves the ranges alone. The
// target must be another fighter, since the own abilities are dropped before the target's are
// read.
void KorSoldier::GetTargetAbilityImpacts(KorSoldier* target) {
    dropAbilities();
    for (int32_t i = 0; i < target->abilityImps.size(); ++i) {
        const KorAbilityImpact* a = target->abilityImps[i];
        abilitys.add(a->abilityData);
        makeAbility(*a->abilityData, a);
    }
}

void KorSoldier::GetTargetSkillImpacts(KorSoldier* target) {
    skills.clear();
    skills.addAll(target->skills);
    skillImps.clear();
    // New cards, in the order of the target's effects; they share no card object with it.
    for (int32_t i = 0; i < target->skillImps.size(); ++i) addCard(*target->skillImps[i]->skillData);
}

void KorSoldier::GetTargetBuffImpacts(KorSoldier* target, KorBaseInfo& info) {
    for (KorBuffImpact* b : buffImps) combat().leave(b);
    forgetBuffs();
    for (int32_t i = 0; i < target->buffImps.size(); ++i) {
        const KorBuffImpact* b = target->buffImps[i];
        // A transformation belongs to the one who is transformed and is not handed on.
        if (b->buffType() == BuffType::Transforming) continue;
        KorDamage& wd = info.make(this);
        if (KorBuffImpact* made = AddBuff(nullptr, b->BuffID(), b->Overlying(), &wd, nullptr, info)) {
            made->paramSet = b->paramSet;
            made->propertySet.SetAttributeProtectSet(b->propertySet);
        }
        // The record is appended even if no buff was made.
        info.append(wd);
    }
}

KorAbilityImpact* KorSoldier::AddAbilityImpact(const KorAbilityImpact& like) {
    // Back to the base values, from which the refresh below starts once the new ability is listed.
    MoveRange = moveRange;
    AttackRange = attackRange;
    abilitys.add(like.abilityData);
    KorAbilityImpact* made = makeAbility(*like.abilityData, &like);
    if (made && made->abilityType() == AbilityType::ZiTong) made->propertySet.Clear();
    RefreshAttackMoveRange(combat().noRecord());
    return made;
}

KorAbilityImpact* KorSoldier::AddAbilityImpact(const KorAbilityData& data, KorBaseInfo& info) {
    MoveRange = moveRange;
    AttackRange = attackRange;
    abilitys.add(&data);
    KorAbilityImpact* made = makeAbility(data, nullptr);
    RefreshAttackMoveRange(info);
    return made;
}

KorAbilityImpact* KorSoldier::GainAbility(const KorAbilityData& data, KorBaseInfo& info) {
    KorAbilityImpact* made = makeAbility(data, nullptr);
    if (!made) return nullptr;
    // The record is listed only once there is an effect; both AddAbilityImpact overloads list it
    // beforehand.
    abilitys.add(&data);
    RefreshAttackMoveRange(info);
    return made;
}

// ---- Cards

KorSkillImpact* KorSoldier::GetSkillImpactBySkill(int32_t config, std::initializer_list<KorSkillFlag> flags) {
    // Makes a new card that is in no list yet, so the caller has to place it. The first record
    // with this id decides, even when no card comes of it.
    for (const KorSkillData* data : skills) {
        if (data->configID != config) continue;
        KorSkillImpact* s = combat().effects.GetSkillImp(this, nullptr, *data);
        if (s) s->enter(flags);
        return s;
    }
    return nullptr;
}

KorSkillImpact* KorSoldier::AddSkillImpactBySkill(int32_t config, KorBaseInfo& info,
                                                  std::initializer_list<KorSkillFlag> flags) {
    KorSkillImpact* s = GetSkillImpactBySkill(config, flags);
    if (!s) return nullptr;
    // The card is in the player's list before the side is told of it.
    player()->skillImps.add(s);
    KorDamage& wd = info.add(this);
    wd.addCard().add(s);
    side()->OnGetSkill(s, player(), info, wd);
    return s;
}

// ---- What it adds to its buffs

int32_t KorExBuffData::GetConfigParam(const KorCombat& c, ParamType p) const {
    // Extra buffs with values 20 and 5 give 25; an id without configuration adds nothing.
    int32_t total = 0;
    if (p == propertyParam) return total;  // ids don't add up: see GetConfigPropertySet
    for (int32_t id : exbuffID)
        if (const KorBuffData* b = c.host.GetBuff(id)) total = wrapAdd(total, b->paramSet.GetAttributeValue(p));
    return total;
}

AttributeProtectSet KorExBuffData::GetConfigPropertySet(const KorCombat& c) const {
    AttributeProtectSet all;
    for (int32_t id : exbuffID) {
        const KorBuffData* b = c.host.GetBuff(id);
        int32_t set = b ? b->paramSet.GetAttributeValue(propertyParam) : 0;
        if (const AttributeProtectSet* own = set ? c.host.GetPropertySet(set) : nullptr)
            all.AddAttributeProtectSet(*own);
    }
    return all;
}

KorExBuffData* KorSoldier::GetExBuffData(int32_t buffid, bool create) {
    // A buff id has at most one entry, since a new one is made only after this search fails. The
    // const getters below can therefore stop at the first match.
    for (KorExBuffData* ex : exbuffs)
        if (ex->buffid == buffid) return ex;
    return create ? exbuffs.add(combat().memory().make<KorExBuffData>(combat().memory(), buffid)) : nullptr;
}

int32_t KorSoldier::GetBuffExConfigParam(int32_t buffid, ParamType p) const {
    for (const KorExBuffData* ex : exbuffs)
        if (ex->buffid == buffid) return ex->GetConfigParam(combat(), p);
    return 0;
}

AttributeProtectSet KorSoldier::GetBuffExConfigPropertySet(int32_t buffid) const {
    for (const KorExBuffData* ex : exbuffs)
        if (ex->buffid == buffid) return ex->GetConfigPropertySet(combat());
    return {};
}

// ---- Buffs taken off

template <class Keep> void KorSoldier::clearState(KorDamage& wd, KorBaseInfo& info, Keep keep) {
    // Collected first, because RemoveBuff changes the list being walked. PingFan and Transforming
    // stay whatever `keep` says.
    List<KorBuffImpact*> held = combat().found<KorBuffImpact*>();
    for (KorBuffImpact* b : buffImps)
        if (BuffType t = b->buffType(); t != BuffType::PingFan && t != BuffType::Transforming && !keep(b)) held.add(b);
    for (int32_t i = held.size(); i-- > 0;) RemoveBuff(held[i]->BuffID(), -1, wd, nullptr, info);
}

void KorSoldier::ClearAllState(KorDamage& wd, KorBaseInfo& info, KorBuffImpact* but) {
    // With a null `but` no further buff is spared.
    clearState(wd, info, [=](const KorBuffImpact* b) { return b == but; });
}

void KorSoldier::ClearAllState(KorDamage& wd, KorBaseInfo& info, BuffClass but) {
    clearState(wd, info, [=](const KorBuffImpact* b) { return b->buffClass() == but; });
}

}  // namespace Korvane
