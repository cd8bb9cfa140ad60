#include "tests/battle/engine/golden_battles.h"

#include <deque>

#include "tests/battle/engine/random_battle.h"

namespace Korvane {
namespace {

using enum PropertyType;
using CareerRace::zhanshi, CareerRace::jianshi, CareerRace::gongjianshou, CareerRace::qishi, CareerRace::cike,
    CareerRace::fashi, CareerRace::mushi, CareerRace::shushi;
using Params = std::initializer_list<std::pair<ParamType, int32_t>>;

// A battle with the tables it needs.
class Scene : KorHost {
public:
    explicit Scene(uint32_t seed) : combat(1, *this, allEffects()) {
        combat.listen(story);
        combat.randomSeed = seed;
        combat.maxTurn = 8;
        for (int64_t id : {1, -1}) {
            KorTeam& t = combat.AddTeam(id, id > 0);
            t.teamPropertySet = {{SkillRoundNum, 2}, {SkillRoundMp, 5}, {SkillMaxMp, 10}};
            combat.AddPlayer(t, id > 0 ? -2 : -1);
        }
    }

    // A buff with a number; its stats, if any, have the same.
    int32_t buff(int32_t id, BuffType type, Params params, int32_t rounds = 2, AttributeProtectSet its = {}) {
        buffs.push_back({.configID = id, .buffType = type, .negative = BuffClass::state_negative, .paramSet = params});
        buffs.back().paramSet[roundParam] = rounds;
        buffs.back().paramSet[overlyingParam] = std::max(1, buffs.back().paramSet[overlyingParam]);
        buffs.back().paramSet[propertyParam] = id;
        stats.emplace_back(id, its);
        return id;
    }
    void ground(int32_t set, AttributeProtectSet its) { stats.emplace_back(set, its); }

    // Fighters stand in formation order from the middle line outwards.
    Scene& left(CareerRace c, int32_t place, AttributeProtectSet more = {}) { return fighter(0, c, place, more); }
    Scene& right(CareerRace c, int32_t place, AttributeProtectSet more = {}) { return fighter(1, c, place, more); }
    Scene& can(AbilityType type, Params params) {
        abilities.push_back(
            {.configID = 100 + static_cast<int32_t>(type), .level = 1, .abilityType = type, .paramSet = params});
        last->abilitys.add(&abilities.back());
        return *this;
    }
    Scene& card(SkillType type, Params params, int32_t cost = 1, SkillTargetType aim = SkillTargetType::OwnSide_Career,
                PropertyAtkType kind = PropertyAtkType::Physical, SkillNature nature = SkillNature::normal) {
        cards.push_back({.configID = 700 + static_cast<int32_t>(type),
                         .skillType = type,
                         .propertyAtkType = kind,
                         .targetType = aim,
                         .skillNature = nature,
                         .needCareer = last->Career(),
                         .aiType = SkillAiType::atk_highest,
                         .CD = 2,
                         .costMp = cost,
                         .paramSet = params});
        last->skills.add(&cards.back());
        return *this;
    }

    std::string tell() {
        combat.InitCombat();
        combat.SetCombatReady(-2);
        for (int i = 0; i < 20 && combat.winResult == KorResult::none; ++i) combat.SetRoundFinish(-2);
        return story.text;
    }

    KorCombat combat;
    Story story{true};

private:
    Scene& fighter(int side, CareerRace c, int32_t place, const AttributeProtectSet& more) {
        last = &combat.AddSoldier(*combat.teamList[side]->player[0]);
        last->soldierID = (side ? -100 : 100) + (side ? -place : place);
        last->combatPos = place;
        last->careerRace.add(c);
        bool far = c == CareerRace::gongjianshou || c == CareerRace::fashi || c == CareerRace::mushi;
        last->attackRange = far ? 3 : 1;
        last->moveRange = 2;
        last->propertySet = {
            {MaxHp, 3000}, {PhysicalAttack, 600}, {PhysicalDefense, 200}, {MagicDefense, 100}, {Speed, 100 - place}};
        last->propertySet.AddAttributeProtectSet(more);
        return *this;
    }

    const KorBuffData* GetBuff(int32_t id) const override {
        for (const KorBuffData& b : buffs)
            if (b.configID == id) return &b;
        return nullptr;
    }
    const KorSkillData* GetSkill(int32_t, int32_t) const override { return nullptr; }
    const AttributeProtectSet* GetPropertySet(int32_t id) const override {
        for (auto& [number, set] : stats)
            if (number == id) return &set;
        return nullptr;
    }
    bool GetSoldier(int32_t mobID, int32_t, KorSoldier& out) const override {
        out.configID = mobID;
        out.soldierType = SoldierType::mob;
        out.careerRace.add(CareerRace::zhanshi);
        out.attackRange = 1;
        out.moveRange = 3;
        out.propertySet = {{MaxHp, 4000}, {PhysicalAttack, 5000}, {Speed, 10000}};  // of its summoner's
        return mobID == 50;
    }

    KorSoldier* last = nullptr;
    std::deque<KorBuffData> buffs;
    std::deque<KorAbilityData> abilities;
    std::deque<KorSkillData> cards;
    std::deque<std::pair<int32_t, AttributeProtectSet>> stats;
};

// Critical, split and splashing hits, stolen life, blows that are answered, an assassin's leap.
std::string blades() {
    Scene s(11);
    s.left(zhanshi, 1, {{FenLieRate, 5000}, {Critical, 4000}, {CriticalDamage, 5000}})
        .can(AbilityType::DamageAdd, {{rateParam, 20}});
    s.left(jianshi, 2, {{XiXueRate, 3000}, {Dodge, 3000}}).card(SkillType::Attack, {{rateParam, 130}, {countParam, 2}});
    s.left(cike, 8, {{JianSheRate, 2500}});
    s.right(qishi, 1, {{PhysicalDefense, 300}})
        .can(AbilityType::EndAttackFanJi, {{probabilityParam, 60}, {rateParam, 50}});
    s.right(qishi, 2).can(AbilityType::QiangShi, {{rateParam, 10}}).can(AbilityType::HuFa, {{rateParam, 50}});
    s.right(gongjianshou, 11).can(AbilityType::ZhongLi, {{rateParam, 10}});
    return s.tell();
}

// Poison, burns, bleeding, and what stuns, silences and confuses.
std::string statuses() {
    Scene s(12);
    s.buff(1, BuffType::ZhongDu, {{rateParam, 4}, {overlyingParam, 3}}, 3);
    s.buff(2, BuffType::ZhuoShao, {{rateParam, 6}, {intParam, 10}});
    s.buff(3, BuffType::XuanYun, {}, 1);
    s.buff(4, BuffType::HunLuan, {}, 1);
    s.buff(5, BuffType::ChenMo, {}, 2, {{PhysicalAttack, -100}});
    s.buff(6, BuffType::DelayDamage, {}, 2);
    s.left(zhanshi, 0).can(AbilityType::HitAddBuff, {{probabilityParam, 70}, {buffParam, 1}});
    s.left(fashi, 6).card(SkillType::Attack,
                          {{rateParam, 120}, {probabilityParam, 100}, {buffParam, 2}, {targetParam, 1}}, 1,
                          SkillTargetType::OwnSide_Career, PropertyAtkType::Magic, SkillNature::fire);
    s.left(mushi, 7).card(SkillType::AddTeamHp, {{rateParam, 60}}, 3);
    s.right(qishi, 0).can(AbilityType::BeHitAddBuff, {{probabilityParam, 40}, {buffParam, 3}});
    s.right(gongjianshou, 6).can(AbilityType::HitAddBuff, {{probabilityParam, 50}, {buffParam, 4}});
    s.right(shushi, 7)
        .card(SkillType::AddBuff, {{buffParam, 6}}, 2)
        .can(AbilityType::HitAddBuff, {{probabilityParam, 90}, {buffParam, 5}});
    return s.tell();
}

// Fire, oil, buried bombs and traps.
std::string ground() {
    Scene s(13);
    s.ground(1821, {{PhysicalDefense, -50}});
    s.ground(1829, {{Speed, -20}});
    s.left(zhanshi, 1).can(AbilityType::AttackChangeMapType, {{probabilityParam, 80}, {countParam, 2}});
    s.left(shushi, 6, {{Speed, 50}})
        .can(AbilityType::CreateBomb,
             {{probabilityParam, 100}, {rateParam, 80}, {rangeParam, 1}, {countParam, 2}, {intParam, 2}})
        .card(SkillType::ChangeGird, {{intParam, 5}, {rangeParam, 1}, {countParam, 3}});
    s.right(zhanshi, 1).can(AbilityType::FireAddDefence, {});
    s.right(qishi, 2);
    s.right(gongjianshou, 7)
        .card(SkillType::TrapBomb, {{countParam, 4}, {rateParam, 150}}, 2, SkillTargetType::EmptyPosition);
    return s.tell();
}

// Mobs come, auras follow everybody, a strike meets who comes near.
std::string company() {
    Scene s(14);
    s.buff(1, BuffType::ShuXing, {{overlyingParam, 5}}, 0, {{PhysicalAttack, 50}, {Speed, 5}});
    s.buff(2, BuffType::ShuXing, {{overlyingParam, 5}}, 0, {{PhysicalDefense, -40}});
    s.left(shushi, 6).card(SkillType::ZhaoHuanByPos, {{intParam, 50}}, 2, SkillTargetType::EmptyPosition);
    s.left(qishi, 1).can(AbilityType::GuangHuan, {{buffParam, 1}, {rangeParam, 2}});
    s.left(zhanshi, 2).can(AbilityType::ShengGuang, {{buffParam, 1}});
    s.right(gongjianshou, 6).can(AbilityType::FirstHand, {{rateParam, 60}});
    s.right(qishi, 1).can(AbilityType::GuangHuan, {{buffParam, 2}, {rangeParam, 1}, {intParam, 1}});
    s.right(zhanshi, 3);
    return s.tell();
}

// Who dies, who comes back, and who can't.
std::string deaths() {
    Scene s(15);
    s.buff(1, BuffType::PoLing, {}, 5);
    s.buff(2, BuffType::ShuXing, {}, 0, {{MaxHp, 500}});
    s.left(zhanshi, 1, {{MaxHp, -1500}}).can(AbilityType::FuHuo, {{rateParam, 50}});
    s.left(jianshi, 2, {{PhysicalAttack, 500}}).can(AbilityType::HitAddBuff, {{probabilityParam, 50}, {buffParam, 1}});
    s.left(gongjianshou, 7).can(AbilityType::GuangHuan, {{buffParam, 2}, {rangeParam, 9}});
    s.right(zhanshi, 1, {{MaxHp, -1500}}).can(AbilityType::FuHuo, {{rateParam, 50}});
    s.right(zhanshi, 2, {{MaxHp, -1500}}).can(AbilityType::FuHuo, {{rateParam, 100}});
    s.right(gongjianshou, 7, {{PhysicalAttack, 400}});
    return s.tell();
}

}  // namespace

const std::vector<GoldenBattle>& goldenBattles() {
    static const std::vector<GoldenBattle> all{
        {"blades", blades}, {"statuses", statuses}, {"ground", ground}, {"company", company}, {"deaths", deaths}};
    return all;
}

}  // namespace Korvane
