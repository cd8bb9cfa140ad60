/*
 * Gives buffs and extra draws to a fighter or its side around the start of a battle, and passes
 * abilities from one fighter to another. Effects that need no head count act in OnInit, while
 * those that count mages or abilities wait for AfterStartCombat. For passing on, learnable lists
 * the candidates and learn adds one, then tells the pupil's abilities that react to a gain.
 */
#include "battle/effects/abilities/side/battle_start.h"

#include "battle/effects/abilities/partners.h"

namespace Korvane {
namespace {

struct AddBuffAbilityImpact : PassiveAbility {
    void OnInit() override { giveSilently(soldier, cfg(buffParam)); }
};

struct AddTeamBuffAbilityImpact : PassiveAbility {
    void OnInit() override { giveSilently(side(), cfg(buffParam)); }
};

// A gem: the same without what the holder adds to its buffs.
struct BaoShiAbilityImpact : PassiveAbility {
    void OnInit() override { giveSilently(side(), cfg(buffParam), NoCreator); }
};

// One stack, however many have the ability.
struct KorTeamOnlyOneAbilityImpact : PassiveAbility {
    void OnInit() override {
        // The first holder to get here gives the buff, and later ones find it on the side and do
        // nothing.
        if (!side()->HasBuff(cfg(buffParam))) giveSilently(side(), cfg(buffParam), NoCreator);
    }
};

// More cards in every draw.
struct SkillCountAbilityImpact : PassiveAbility {
    void OnInit() override { side()->teamPropertySet.AddAttributeValue(PropertyType::SkillRoundNum, cfg(countParam)); }
};

// The mentor: the side's mages gain by outnumbering the enemy's, counted in full groups.
struct DaoShiAbilityImpact : PassiveAbility {
    void AfterStartCombat() override {
        Soldiers mages = side()->select(ofRace(CareerRace::fashi));
        int32_t grouped = ratio(mages.size(), cfg(countParam)) * cfg(countParam);
        // With groups of 3, 7 mages count as 6. Against 2 enemy mages that makes (6 - 2) / 2 = 2
        // stacks for each mage, and an odd lead is rounded down.
        int32_t stacks = (grouped - side()->enemy()->select(ofRace(CareerRace::fashi)).size()) / 2;
        if (stacks <= 0) return;
        for (KorSoldier* mage : mages) giveSilently(mage, cfg(buffParam), {}, stacks);
    }
};

// A stack for each ability it has or learns.
struct AbilityAbilityImpact : PassiveAbility {
    void AfterStartCombat() override {
        auto counts = [](const KorAbilityImpact* a) { return a->abilityType() != AbilityType::TurnProperty; };
        giveSilently(soldier, cfg(buffParam), NoCreator, std::ranges::count_if(soldier->abilityImps, counts));
    }
    // Called by learn, so that the count made at the start needn't be repeated: one more stack for
    // each gain.
    void OnGetAbility(KorBaseInfo& info) { give(soldier, cfg(buffParam), info, Nameless); }
};

}  // namespace

List<KorAbilityImpact*> learnable(const KorSoldier* from, const KorSoldier* pupil) {
    List<KorAbilityImpact*> list = from->combat().found<KorAbilityImpact*>();
    for (KorAbilityImpact* a : from->abilityImps) {
        // Compared by config ID, since each fighter has its own object for the same ability.
        auto same = [=](const KorAbilityImpact* own) { return own->abilityData->configID == a->abilityData->configID; };
        if (a->abilityData->IsInitialAbility && a->abilityType() != AbilityType::SpiritDieGetAbility &&
            !anyOf(pupil->abilityImps, same))
            list.add(a);
    }
    return list;
}

void learn(KorSoldier* pupil, const KorAbilityImpact& ability, KorBaseInfo& info) {
    // A refused ability must not set off the reactions below.
    if (!pupil->GainAbility(*ability.abilityData, info)) return;
    if (auto* talent = pupil->GetAbilityImpact<AbilityAbilityImpact>()) talent->OnGetAbility(info);
    if (auto* moon = pupil->GetAbilityImpact<NewMoonAbilityImpact>()) moon->OnGetAbility(info);
}

void addBattleStartAbilities(Registry& r) {
    r.add<AddBuffAbilityImpact>(AbilityType::AddBuff);
    r.add<AddTeamBuffAbilityImpact>(AbilityType::AddTeamBuff);
    r.add<BaoShiAbilityImpact>(AbilityType::BaoShi);
    r.add<KorTeamOnlyOneAbilityImpact>(AbilityType::KorTeamOnlyOne);
    r.add<SkillCountAbilityImpact>(AbilityType::SkillCount);
    r.add<DaoShiAbilityImpact>(AbilityType::DaoShi);
    r.add<AbilityAbilityImpact>(AbilityType::Ability);
}

}  // namespace Korvane
