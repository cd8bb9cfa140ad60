// Cards that put buffs on their user, or on those around it.
#include <algorithm>

#include "battle/engine/combat.h"
#include "battle/engine/core/sort.h"

namespace Korvane {
namespace {

struct AddBuffSkillImpact : KorSkillImpact {
    const KorBuffData* buff() const { return combat().host.GetBuff(cfg(buffParam)); }

    int32_t GetSkillRange() override { return cfg(rangeParam); }
    bool NeedAttackTarget() override {
        const KorBuffData* b = buff();
        return b && skillData->aiType != SkillAiType::be_attacker_most && b->negative != BuffClass::faculty &&
               b->negative != BuffClass::buff_effect;
    }
    void OnUseSkill(CardUse& use) override { OnAddBuff(use.user(), use.info); }
    bool IsLegalAISoldier(KorSoldier* s) override {
        if (!s || s->IsLingTi()) return false;
        const KorBuffData* b = buff();
        bool cube = b && b->buffType == BuffType::MoFang;
        if (!cube && !KorSkillImpact::IsLegalAISoldier(s)) return false;
        if (b && b->buffType == BuffType::FuJi && s->HasSoldierFlag(KorSoldierFlag::summon)) return false;
        if (b && b->buffType == BuffType::AddHp && s->hp >= s->MaxHp()) return false;
        const KorBuffImpact* held = s->GetBuffImpactByConifg(cfg(buffParam));
        if (held && held->Overlying() >= held->MaxOverlying()) return false;
        if (cube) return isSecondPriest(s);
        if (skillData->aiType == SkillAiType::atk_highest_needcard && !hasAttackCard(s)) return false;
        return skillData->aiType != SkillAiType::soldier_dir_most ||
               !combat().GetSoldierByDir(s, s->PosRow(), s->PosCol(), SoldierCamp::enemy).empty();
    }

private:
    static bool hasAttackCard(const KorSoldier* s) {
        const Cards& hand = s->player()->skillImps;
        return std::any_of(hand.begin(), hand.end(), [=](const KorSkillImpact* card) {
            return card->skillData->skillClass == SkillClass::attack && s->IsCareerRace(card->skillData->needCareer);
        });
    }
    // The strongest priest fights; the one after it takes the cube.
    bool isSecondPriest(const KorSoldier* who) const {
        Soldiers priests = combat().found<KorSoldier*>();
        for (KorSoldier* s : side()->soldiers)
            if (!s->IsDie() && s->IsCareerRace(CareerRace::mushi)) priests.add(s);
        auto attack = [](KorSoldier* s) {
            return wrapAdd(s->GetProperty(PropertyType::PhysicalAttack), s->GetProperty(PropertyType::ChunCuiDamage));
        };
        listSort(priests, [=](KorSoldier* a, KorSoldier* b) { return order(attack(b), attack(a)); });
        return priests.size() >= 2 && priests[1] == who;
    }
};

// Awake, it reaches everyone of a career around the user.
template <CareerRace career> struct AddBuffToCareer : AddBuffSkillImpact {
    void OnAddBuff(KorSoldier* target, KorBaseInfo& info) override {
        if (!target || cfg(buffParam) == 0) return;
        if (!IsAwake()) {
            give(target, cfg(buffParam), info, NoAttacker | NoCause);
            return;
        }
        for (KorSoldier* s : target->around(cfg(rangeParam), SoldierCamp::team, true))
            if (s->IsCareerRace(career)) give(s, cfg(buffParam), info, NoAttacker | NoCause);
    }
};

// Awake, it is dealt in the first round.
struct AddBuffFirst : AddBuffSkillImpact {
    void OnInit() override {
        if (IsAwake()) SetFlag(KorSkillFlag::firstGet);
    }
};

}  // namespace

void addBuffCards(Registry& r) {
    r.add<AddBuffSkillImpact>(SkillType::AddBuff);
    r.add<AddBuffSkillImpact>(SkillType::YinLiu);
    r.add<AddBuffToCareer<CareerRace::zhanshi>>(SkillType::BuDong);
    r.add<AddBuffToCareer<CareerRace::jianshi>>(SkillType::KuangNu);
    r.add<AddBuffToCareer<CareerRace::mushi>>(SkillType::MoFang);
    r.add<AddBuffFirst>(SkillType::ReXue);
    r.add<AddBuffFirst>(SkillType::SheShouTianFu);
    r.add<AddBuffFirst>(SkillType::ShenYou);
}

}  // namespace Korvane
