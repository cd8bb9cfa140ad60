// Abilities that heal, reward and reinforce as a round ends.
#include "battle/effects/abilities/attack/extra_attacks.h"
#include "battle/effects/abilities/hit/hurt_results.h"
#include "battle/effects/abilities/partners.h"
#include "battle/effects/buffs/state_buffs.h"

namespace Korvane {
namespace {

// ---- Healing

// The most hurt around it, as many as probabilityParam says; more for one career or race.
struct ZhiLiaoAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        if (!soldier->CanGoTurn()) return;
        Soldiers waiting =
            patients(only(side()->findable(), [this](const KorSoldier* s) { return within(s, cfg(rangeParam)); }));
        if (waiting.empty()) return;
        KorBaseInfo& prayer = act(info);
        int32_t amount = ofAttack(cfg(rateParam));
        for (int32_t n = cfg(probabilityParam); n > 0; --n) {
            KorSoldier* s = GetBestSoldierByHp(waiting, false, true);
            if (!s) break;
            heal(s, amount + (isFavoured(s, cfg(intParam)) ? percent(amount, cfg(countParam)) : 0), prayer);
            waiting.remove(s);
        }
        fired();
    }
};

// All around it.
struct AddHpAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        Soldiers near = allies(cfg(rangeParam));
        if (!soldier->CanGoTurn() || near.empty()) return;
        KorBaseInfo& prayer = act(info);
        bool healed = false;
        for (KorSoldier* s : near) {
            if (!s->needsHealing()) continue;
            heal(s, ofAttack(cfg(rateParam)) + cfg(intParam), prayer, flagged(KorDamageFlag::zhiliao));
            healed = true;
        }
        if (healed) fired();
    }
};

// Itself, when it is low.
struct FuSuTwoAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        if (!soldier->IsDie() && soldier->hp < ofMaxHp(cfg(rateParam)))
            heal(soldier, ofMaxHp(cfg(countParam)), info, signature());
    }
};

// Its companion; awake, itself too.
struct ZhuanShuAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        const auto* bond = partner<AccompanyAbilityImpact>();
        if (!bond || !bond->AccompanySoldier || !bond->AccompanySoldier->CanFind()) return;
        int32_t amount = ofAttack(cfg(rateParam));
        heal(bond->AccompanySoldier, amount, info);
        if (IsAwake()) heal(soldier, amount, info);
    }
};

// After every hit on its side a priest nearby heals. Awake, each heal of a round (the run-time countParam) is stronger.
struct JieZhenAbilityImpact : PassiveAbility {
    void AfterHurt(Hurt& h) override {
        KorSoldier* patient = h.wd.targeter;
        if (patient->IsDie()) return;
        KorSoldier* priest = pick(only(patient->around(cfg(rangeParam), SoldierCamp::team, true), mayHeal));
        if (!priest) return;
        auto* left = priest->GetBuffImpact<JieZhenCountBuffImpact>();
        if (!left) left = dynamic_cast<JieZhenCountBuffImpact*>(give(priest, cfg(buffParam), h.info, FromNobody));
        if (left) --left->Count;

        int32_t rate = cfg(rateParam);
        if (IsAwake()) rate += percent(rate, cfg(countParam) * run(countParam));
        heal(patient, percent(priest->GetProperty(PropertyType::PhysicalAttack), rate), h.info,
             [=](KorDamage& wd) { wd.attacker = priest; });
        showName(h.info.add(priest));
        ++run(countParam);
        fired();
    }
    void OnExitRound(KorRoundInfo&) override { run(countParam) = 0; }

    static bool mayHeal(const KorSoldier* s) {
        if (!s->IsCareerRace(CareerRace::mushi)) return false;
        const auto* left = buffOf<JieZhenCountBuffImpact>(s, BuffType::JieZhenCount);
        return !left || left->CanJieZhen();
    }
};

// Ice that hurts enemies near it shields it, up to a limit each round.
struct IceShieldAbility : PassiveAbility {
    int32_t maxValue = 0, nowValue = 0;

    void OnInit() override { maxValue = ofMaxHp(cfg(intParam)); }
    void OnExitRound(KorRoundInfo&) override { nowValue = 0; }
    void actionSoldierAfterHurt(Hurt& h) override {
        if (h.wd.nature != SkillNature::ice || !isMagic(h.wd) || h.wd.hp <= 0) return;
        if (!isEnemy(h.target) || !within(h.target, cfg(rangeParam))) return;
        int32_t shield = std::min(percent(h.wd.hp, cfg(rateParam)), maxValue - nowValue);
        if (shield <= 0) return;
        fired();
        nowValue += shield;
        soldier->AddSP(shield, h.info, false, [this](KorDamage& wd) { showName(wd); });
    }
};

struct ExitRemoveDeBuffAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override { cleanse(soldier, nullptr, info, cfg(intParam)); }
};

// ---- Rewards for the round

// A buff for the first rounds.
struct XianZhiAbilityImpact : PassiveAbility {
    void OnInit() override { give(soldier, cfg(buffParam), combat().noRecord(), Nameless); }
    void OnExitRound(KorRoundInfo& info) override {
        if (combat().combatRound >= cfg(intParam) && soldier->HasBuff(cfg(buffParam)))
            take(soldier, cfg(buffParam), info, NoAttacker | After);
    }
};

// Meditation: rounds without a card strengthen the next. Run-time intParam: cards in this round; countParam: rounds
// without one since a card last did damage.
struct MingXiangAbilityImpact : PassiveAbility {
    void UseSkill(CardPlay& p) override {
        ++run(intParam);
        int32_t calm = -stacksTo(cfg(buffParam), 0, p.info, After);
        if (calm > 0 && IsAwake() && calm >= cfg(countParam)) handOutCopy(SkillType::LieYanBaoPo, p.info);
    }
    void OnExitRound(KorRoundInfo& info) override {
        if (std::exchange(run(intParam), 0)) return;
        ++run(countParam);
        give(soldier, cfg(buffParam), info, After);
    }
    void OnSkillAbilityDamageAdd(DamageStep& s) override {
        if (s.skill) addPercent(s.wd, std::exchange(run(countParam), 0) * cfg(rateParam));
    }
};

// Gains by playing cards; awake, so do some allies.
struct MoDaoAbilityImpact : PassiveAbility {
    void UseSkill(CardPlay& p) override {
        give(soldier, cfg(buffParam), p.info, NoAttacker);
        fired();
        if (IsAwake())
            forDrawn(allies(cfg(rangeParam)), cfg(countParam), [&](KorSoldier* s) { give(s, cfg(rateParam), p.info); });
    }
};

// The more attacks it has made, the likelier its buff.
struct YanHuoSixAbilityImpact : MagicAbility<SkillNature::fire> {
    void OnEndAttack(Attack&) override { ++run(intParam); }
    void OnExitRound(KorRoundInfo& info) override {
        int32_t more = cfg(intParam) * std::max(0, run(intParam) - 1);
        if (IsProbabilityParam(sum(probabilityParam) + more)) give(soldier, cfg(buffParam), info, Nameless);
        run(intParam) = 0;
    }
};

// For a round in which it dealt thunder.
struct ZiTongAbilityImpact : PassiveAbility {
    void OnCauseHP(DamageStep& s) override {
        if (s.wd.hp > 0 && s.wd.nature == SkillNature::thunder) run(intParam) = 1;
    }
    void OnExitRound(KorRoundInfo& info) override {
        if (run(intParam)) give(soldier, cfg(buffParam), info, After);
        run(intParam) = 0;
    }
    void BeforeChangeData(KorBaseInfo&) override { OnRevert(); }
};

// Gains as long as it is not the strongest on the field.
struct DominateAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        KorSoldier* strongest = strongestOf(everybody());
        if (strongest && strongest->GetProperty(PropertyType::PhysicalAttack) != ofAttack(100))
            give(soldier, cfg(buffParam), info, Nameless);
    }
};

// Begins with divine swords; awake, one more comes every round.
struct AngelPowerAbilityImpact : PassiveAbility {
    void AfterStartCombat() override {
        const auto* shenjian = partner<ShenJianAbilityImpact>();
        if (!shenjian) return;
        give(soldier, shenjian->cfg(buffParam), combat().noRecord(), Nameless, cfg(countParam));
        if (auto* dawn = partner<PoXiaoAbilityImpact>()) dawn->PoXiao(combat().noRecord(), cfg(countParam));
    }
    void OnExitRound(KorRoundInfo& info) override {
        auto* shenjian = IsAwake() ? partner<ShenJianAbilityImpact>() : nullptr;
        if (shenjian && !isFull(soldier->GetBuffImpactByConifg(shenjian->cfg(buffParam)))) shenjian->AddShenJian(info);
    }
};

// Immortal: rewards the mages that end the round with no less HP than the last. The run-time intParam counts how often
// it has shown itself.
struct BuXiuAbilityImpact : PassiveAbility {
    void OnInit() override { FaShi = List<Mage>(combat().memory()); }
    void AfterStartCombat() override {
        for (KorSoldier* s : only(side()->living(), ofRace(CareerRace::fashi))) FaShi.add({s, s->hp});
    }
    void OnExitRound(KorRoundInfo& info) override {
        Soldiers unharmed = only(side()->select(ofRace(CareerRace::fashi)), [this](KorSoldier* s) { return check(s); });
        giveAll(unharmed, cfg(buffParam), info, Nameless | After);
        if (!anyOf(FaShi, [this](const Mage& m) { return m.rewards > run(intParam); })) return;
        fired();
        ++run(intParam);
    }

private:
    struct Mage {
        KorSoldier* soldier;
        std::optional<int32_t> hp;  // at the last check; none after it was found dead
        int32_t rewards = 0;
    };
    List<Mage> FaShi;

    bool check(KorSoldier* s) {
        Mage* mage = std::ranges::find(FaShi, s, &Mage::soldier);
        if (mage == FaShi.end()) mage = &FaShi.add({s});
        if (!mage->hp) {
            *mage = {s, s->hp};
            return false;
        }
        bool unharmed = *mage->hp <= s->hp;
        mage->hp = s->IsDie() ? std::nullopt : std::optional<int32_t>(s->hp);
        mage->rewards += unharmed;
        return unharmed;
    }
};

// Standing by: one buff for those of its side who stood still, another for each move of the rest.
struct DaiMingAbilityImpact : PassiveAbility {
    Soldiers targets;  // who moved, once for each move

    void OnInit() override { targets = Soldiers(combat().memory()); }
    void actionSoldierMove(Move& m) override {
        if (isAlly(m.soldier) && active()) targets.add(m.soldier);
    }
    void OnExitRound(KorRoundInfo& info) override {
        auto fits = [this](const KorSoldier* s) { return s->CanFind() && fitsRace(s, cfg(rateParam)); };
        giveAll(side()->select([&](KorSoldier* s) { return fits(s) && !targets.has(s); }), cfg(buffParam), info,
                NoAttacker);
        giveAll(select(targets, fits), cfg(countParam), info, NoAttacker);
        targets.clear();
    }
};

// Poisons some enemies by chance.
struct ShiDuAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        if (soldier->IsDie() || !IsProbability()) return;
        Soldiers all = enemies(100);
        if (!all.empty() && spreadPoison(*this, std::move(all), cfg(countParam), info)) fired();
    }
};

// ---- Reinforcements

// Calls friends: every few rounds an archer from among the substitutes, and a mob. Run-time intParam: rounds until
// then; countParam: how many have come.
struct HuanPengAbilityImpact : PassiveAbility {
    void OnInit() override { run(intParam) = cfg(intParam); }
    void OnExitRound(KorRoundInfo& info) override {
        if (run(countParam) >= cfg(countParam)) return;
        int32_t wait = run(intParam) - 1;
        if (wait == 0) callFriends(info);
        run(intParam) = wait == 0 ? cfg(rateParam) + 1 : wait;
    }

private:
    void callFriends(KorBaseInfo& info) {
        if (KorSoldier* archer = waitingSubstitute(ofRace(CareerRace::gongjianshou)))
            bringIn(archer, soldier->nearestEmpty(), info);
        // The mob is started when it is made and again when it comes in, so it holds each of its abilities twice. The
        // server does the same.
        if (int32_t pos = soldier->nearestEmpty(); pos >= 0)
            bringIn(combat().CreateKorSoldier(player(), cfg(rangeParam), pos), pos, info);
    }
    void bringIn(KorSoldier* s, int32_t pos, KorBaseInfo& info) {
        if (!s || pos < 0) return;
        combat().CreateNotInBattleSoldier(soldier, s, pos, info, cfg(probabilityParam));
        ++run(countParam);
    }
};

}  // namespace

void addRoundExitAbilities(Registry& r) {
    r.add<ZhiLiaoAbilityImpact>(AbilityType::ZhiLiao);
    r.add<AddHpAbilityImpact>(AbilityType::AddHp);
    r.add<FuSuTwoAbilityImpact>(AbilityType::FuSuTwo);
    r.add<ZhuanShuAbilityImpact>(AbilityType::ZhuanShu);
    r.add<JieZhenAbilityImpact>(AbilityType::JieZhen);
    r.add<IceShieldAbility>(AbilityType::IceShield);
    r.add<ExitRemoveDeBuffAbilityImpact>(AbilityType::ExitRemoveDeBuff);
    r.add<XianZhiAbilityImpact>(AbilityType::XianZhi);
    r.add<MingXiangAbilityImpact>(AbilityType::MingXiang);
    r.add<MoDaoAbilityImpact>(AbilityType::MoDao);
    r.add<YanHuoSixAbilityImpact>(AbilityType::YanHuoSix);
    r.add<ZiTongAbilityImpact>(AbilityType::ZiTong);
    r.add<DominateAbilityImpact>(AbilityType::Dominate);
    r.add<AngelPowerAbilityImpact>(AbilityType::AngelPower);
    r.add<BuXiuAbilityImpact>(AbilityType::BuXiu);
    r.add<DaiMingAbilityImpact>(AbilityType::DaiMing);
    r.add<ShiDuAbilityImpact>(AbilityType::ShiDu);
    r.add<HuanPengAbilityImpact>(AbilityType::HuanPeng);
}

}  // namespace Korvane
