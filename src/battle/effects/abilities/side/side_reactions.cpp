// Abilities that answer their side's destroyed cards, its lasting buffs, and their holder's shield.
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {
namespace {

// ---- Destroyed cards

// The abyss: perhaps a card for warlocks, and always a curse on an enemy.
struct ShenYuanAbilityImpact : PassiveAbility {
    void OnPlayerUseSkillXiaoHui(CardLoss& loss) override {
        if (loss.player != player()) return;
        if (IsProbability()) player()->AddNextSkill(1, loss.info.add(soldier), true, CareerRace::shushi);
        if (KorSoldier* enemy = pick(preferring(side()->enemy()->living(), std::not_fn(isSummon))))
            give(enemy, cfg(buffParam), loss.info, Nameless | After);
    }
};

// Awake, by the enemy's too.
struct CausePowerAbilityImpact : PassiveAbility {
    void OnPlayerUseSkillXiaoHui(CardLoss& loss) override {
        if (loss.player == player() || IsAwake()) give(soldier, cfg(buffParam), loss.info, NoCreator | After);
    }
};

struct AstersAbilityImpact : PassiveAbility {
    void OnPlayerUseSkillXiaoHui(CardLoss& loss) override {
        if (loss.player == player()) give(soldier, cfg(buffParam), loss.info, NoAttacker);
    }
};

struct DriveAbilityImpact : PassiveAbility {
    void OnPlayerUseSkillXiaoHui(CardLoss& loss) override {
        if (loss.player == player()) soldier->PerformOnceAbilityAttack(soldier->FindAttackTarget(), this, loss.info);
    }
};

// ---- Buffs of the side

constexpr int32_t lastingRounds = 90;

// The side gets a buff for the rest of the battle, in a step that is told.
bool isLastingGift(const BuffChange& c) { return c.isAdd && !c.info.absent && c.buff->Round() > lastingRounds; }

// MP, and perhaps a card.
struct CreateFireAbilityImpact : PassiveAbility {
    void OnTeamBuffChange(BuffChange& c) override {
        if (!isLastingGift(c)) return;
        side()->AddMp(cfg(intParam), c.wd.attrs());
        if (IsProbability())
            soldier->AddSkillImpactBySkill(cfg(countParam), c.info,
                                           {KorSkillFlag::xiaohuiByUse, KorSkillFlag::xiaohuiExitRound});
    }
};

// Heals the mages.
struct LightAbilityImpact : PassiveAbility {
    void OnTeamBuffChange(BuffChange& c) override {
        if (!isLastingGift(c)) return;
        int32_t amount = ofAttack(cfg(rateParam));
        for (KorSoldier* mage : side()->findable(CareerRace::fashi)) heal(mage, amount, c.info);
    }
};

// Heals some hurt mages, also for a shield card; awake, itself the most.
struct LightTwoAbilityImpact : PassiveAbility {
    void OnTeamBuffChange(BuffChange& c) override {
        if (isLastingGift(c)) shine(c.info);
    }
    void actionSoldierUseSkill(CardPlay& p) override {
        if (active() && (isAlly(p.soldier) || p.skill->side() == side()) && p.skill->IsHuDunSkill()) shine(p.info);
    }

private:
    Soldiers mages() const {
        if (cfg(intParam) == 0) return only(wholeSide(), ofRace(CareerRace::fashi));
        List<CareerRace> careers = listOf(CareerRace::fashi);
        return combat().GetRandomSoldiersByCampCareer(soldier, 0, 0, 10, SoldierCamp::team, cfg(intParam), &careers);
    }
    void shine(KorBaseInfo& info) {
        int32_t amount = ofAttack(cfg(rateParam));
        for (KorSoldier* mage : mages())
            if (mage->needsHealing())
                heal(mage, IsAwake() && mage == soldier ? ofAttack(cfg(rateParam) + cfg(countParam)) : amount, info);
    }
};

// A stack for each lasting buff that cards have given the side.
struct CreedAbilityImpact : PassiveAbility {
    void OnTeamBuffChange(BuffChange& c) override {
        if (c.info.absent) return;
        if (c.isAdd && c.buff->Round() < lastingRounds) c.buff->isTeamBuff = false;
        int32_t more = std::ranges::count_if(side()->buffImps, &KorBuffImpact::isTeamBuff) - stacksOf(cfg(buffParam));
        if (more > 0) give(soldier, cfg(buffParam), c.info, Nameless, more);
        if (more < 0) take(soldier, cfg(buffParam), c.info, NoAttacker, -more);
    }
};

// ---- Shields

// Morale: the envoys share in every shield it gets.
struct ShiQiAbilityImpact : PassiveAbility {
    Relay relay;

    void OnSPChange(ShieldChange& c) override {
        if (c.value <= 0) return;
        relay.pass(c.value, [&] {
            for (KorSoldier* envoy : without(side()->findable(CareerRace::shizhe), soldier))
                envoy->AddSP(percent(c.value, cfg(rateParam)), c.info, c.isNormalAttack);
        });
    }
};

}  // namespace

void addSideReactionAbilities(Registry& r) {
    r.add<ShenYuanAbilityImpact>(AbilityType::ShenYuan);
    r.add<CausePowerAbilityImpact>(AbilityType::CausePower);
    r.add<AstersAbilityImpact>(AbilityType::Asters);
    r.add<DriveAbilityImpact>(AbilityType::Drive);
    r.add<CreateFireAbilityImpact>(AbilityType::CreateFire);
    r.add<LightAbilityImpact>(AbilityType::Light);
    r.add<LightTwoAbilityImpact>(AbilityType::LightTwo);
    r.add<CreedAbilityImpact>(AbilityType::Creed);
    r.add<ShiQiAbilityImpact>(AbilityType::ShiQi);
}

}  // namespace Korvane
