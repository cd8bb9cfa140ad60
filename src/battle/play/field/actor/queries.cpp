// What a fighter is and may do, by its rows, buffs and abilities.
#include "battle/engine/core/effect_ids.h"
#include "battle/engine/rules.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_formation_helper.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

template <class List, class Test> auto* firstWhere(const List& list, Test test) {
    const auto found = std::ranges::find_if(list, test);
    return found == list.end() ? nullptr : &*found;
}

bool anyBuffType(const BattleBuffs& buffs, bool (*test)(Korvane::BuffType)) {
    return firstWhere(buffs, [test](const BattleBuffInst& buff) {
        return buff.mData && test(Korvane::BuffType(buff.mData->buffType));
    });
}

}  // namespace

int BattleActor::GetAttackType() const { return mModel->attackType; }
int BattleActor::GetCareer() const { return mModel->career; }
int BattleActor::DamageEffecId() const { return mModel->damageEffectID; }
int BattleActor::BulletEffectId() const { return mModel->bulletEffectID; }
int BattleActor::AttackRange() const { return attackRange == -1 ? mModel->attackRange : attackRange; }

void BattleActor::SetAttackRange(int range) {
    if (range) attackRange = range;
}

bool BattleActor::IsCareerRace(int careerRace) const {
    return careerRace == mModel->career || std::ranges::count(mModel->protectRaceList, careerRace);
}

// ---- buffs

const BattleBuffInst* BattleActor::GetBuff(BuffType type) const {
    return firstWhere(mBuffTab, [type](const BattleBuffInst& buff) { return buff.Is(type); });
}

bool BattleActor::IsSpirit() const { return std::ranges::any_of(mBuffTab, &BattleBuffInst::IsSpiritBody); }

bool BattleActor::FindBuffEffect(RendererState look) const {
    return std::ranges::count(mBuffTab, look, &BattleBuffInst::BodyEffect);
}

bool BattleActor::FindFreezeEffect() const { return std::ranges::any_of(mBuffTab, &BattleBuffInst::Freezes); }

std::string BattleActor::FindBuffIdle() const {
    const auto* posing = firstWhere(mBuffTab, [](const BattleBuffInst& buff) { return !buff.BuffIdleAni().empty(); });
    return posing ? posing->BuffIdleAni() : "";
}

RendererState BattleActor::GetBuffBodyEffect() const {
    for (const BattleBuffInst& buff : mBuffTab)
        if (buff.BodyEffect() != RendererState::Normal) return buff.BodyEffect();
    return RendererState::Normal;
}

BattleBuffs BattleActor::GetShowBuffList() const {
    BattleBuffs buffs = mBuffTab;
    std::ranges::sort(buffs, {}, &BattleBuffInst::ID);
    return buffs;
}

bool BattleActor::IsYinShen() const {
    return firstWhere(mBuffTab, [](const BattleBuffInst& buff) {
        const bool gathersStrength = buff.Is(BuffType::XuLi) || buff.Is(BuffType::XuLiBuff);
        return buff.Is(BuffType::YinShen) || (gathersStrength && buff.mData->intParam >= 1);
    });
}

bool BattleActor::CanMove() const { return !anyBuffType(mBuffTab, Korvane::CanNotMoveBuff); }
bool BattleActor::CanYiShenMove() const { return !anyBuffType(mBuffTab, Korvane::CanNotYiShenMoveBuff); }

// ---- abilities

Korvane::AbilityType BattleActor::AbilityInst::GetAbilityType() const {
    return AbilityType(mData ? mData->abilityType : 0);
}

void BattleActor::AddAbility(std::int64_t id, int configId) {
    const auto* data = row<AbilityData>(configId);
    if (!data) engine::error("not find ability config:", configId);
    std::erase_if(mAbilityTab, [id](const AbilityInst& one) { return one.ID == id; });
    mAbilityTab.push_back({id, data});
}

const BattleActor::AbilityInst* BattleActor::FindAbilityType(AbilityType type) const {
    return firstWhere(mAbilityTab, [type](const AbilityInst& one) { return one.GetAbilityType() == type; });
}

bool BattleActor::CanBeChoosen() const { return !HasAbility(AbilityType::Obstacle); }
bool BattleActor::IsObstacle() const { return !CanBeChoosen() || HasBuff(BuffType::Wind); }

const AbilityData* BattleActor::FindAbilityTypeData(AbilityType type) const {
    const AbilityInst* found = FindAbilityType(type);
    return found ? found->mData : nullptr;
}

// ---- targets

bool BattleActor::canAim(const BattleActor* target) const {
    return target && target->IsMyTeam != IsMyTeam && target->bActive && !target->IsDead() && !target->IsYinShen();
}

bool BattleActor::CanAttackOtherByPos(const BattleActor* target, int pos) const {
    return canAim(target) && BattleFormationHelper::GetDistance(pos, target->RawPos) <= AttackRange();
}

bool BattleActor::CanAttackOther(const BattleActor* target) const {
    return CanAttackOtherByPos(target, RawPos) ||
           (canAim(target) && target->HasBuff(BuffType::DemonMark) && HasAbility(AbilityType::AttackDemonMark));
}

}  // namespace game
