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
    int32_t boon(int32_t id, BuffType type, Params params, int32_t rounds = 0, AttributeProtectSet its = {}) {
        buff(id, type, params, rounds, its);
        buffs.back().negative = BuffClass::state;
        return id;
    }
    void sideHolds(int side, int32_t id) {
        combat.teamList[side]->AddBuff(nullptr, id, 1, nullptr, nullptr, combat.noRecord());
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
    Scene& holds(int32_t id) { return last->buffs.add(id), *this; }
    Scene& is(CareerRace race) { return last->careerRace.add(race), *this; }
    static int32_t cardId(SkillType type) { return 700 + static_cast<int32_t>(type); }
    Scene& card(SkillType type, Params params, int32_t cost = 1, SkillTargetType aim = SkillTargetType::OwnSide_Career,
                PropertyAtkType kind = PropertyAtkType::Physical, SkillNature nature = SkillNature::normal) {
        cards.push_back({.configID = cardId(type),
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
    const KorSkillData* GetSkill(int32_t id, int32_t) const override {
        for (const KorSkillData& c : cards)
            if (c.configID == id) return &c;
        return nullptr;
    }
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

// A charge, a hook, a shove, and an assassin that hides behind its clone.
std::string moves() {
    Scene s(16);
    s.boon(1, BuffType::IsClone, {{rateParam, 50}, {intParam, 200}}, 3);
    s.left(qishi, 17).card(SkillType::ChongFeng, {{rateParam, 100}, {intParam, 20}});
    s.left(cike, 4).card(SkillType::Illusion, {{countParam, 1}, {rateParam, 50}});
    s.right(zhanshi, 2).card(SkillType::QuZhu, {{rateParam, 110}});
    s.right(gongjianshou, 13).card(SkillType::FuLu, {{rateParam, 80}, {countParam, 10}});
    return s.tell();
}

// Magic that comes back from the wall, against archers that shoot in volleys.
std::string lines() {
    Scene s(17);
    s.sideHolds(0, s.boon(1, BuffType::MagicWall, {{rateParam, 50}}));
    s.sideHolds(1, s.boon(2, BuffType::SheShouLingYu, {}));
    constexpr auto own = SkillTargetType::OwnSide_Career;
    s.left(fashi, 6).card(SkillType::HuoYanFengBao, {{rateParam, 90}, {countParam, 1}}, 1, own, PropertyAtkType::Magic);
    s.left(jianshi, 2).card(SkillType::GodKill, {{rateParam, 60}}, 1, own, PropertyAtkType::Magic);
    s.right(gongjianshou, 1).card(SkillType::StarWheel, {{rateParam, 50}});
    s.right(gongjianshou, 8);
    return s.tell();
}

// Mobs in a series and from holes, and a gate that takes an enemy away for two rounds.
std::string summons() {
    Scene s(18);
    s.buff(1, BuffType::YiJieZhiMen, {{countParam, 2}, {rateParam, 20}}, 0);
    s.left(shushi, 12)
        .card(SkillType::ChongDong, {{intParam, 50}, {countParam, 3}}, 1, SkillTargetType::EmptyPosition)
        .card(SkillType::YiJieZhiMen, {{intParam, 1}, {buffParam, 1}}, 2);
    s.right(fashi, 7).card(SkillType::ZhaoHuanAddSkill, {{intParam, 50}, {rangeParam, 1}}, 0,
                           SkillTargetType::EmptyPosition);
    return s.tell();
}

// Cards that are hatched, locked and burnt.
std::string hands() {
    Scene s(19);
    s.buff(1, BuffType::YeHuo, {{rateParam, 5}}, 2);
    constexpr auto direct = SkillTargetType::DirectRelease;
    s.left(jianshi, 2)
        .card(SkillType::Attack, {{rateParam, 120}})
        .card(SkillType::Hatch, {{intParam, Scene::cardId(SkillType::Attack)}, {countParam, 2}}, 1, direct);
    s.right(shushi, 2, {{MaxHp, 3000}})
        .card(SkillType::SuoDing, {{countParam, 1}, {intParam, 2}}, 1, direct)
        .card(SkillType::AddTeamBuff, {{buffParam, 1}, {targetParam, 1}}, 1, direct);
    return s.tell();
}

// Counter-attacks, thorns that open wounds, and goblins that join in.
std::string counters() {
    Scene s(20);
    s.buff(1, BuffType::LiuXue, {{rateParam, 50}});
    s.sideHolds(0, s.boon(2, BuffType::GeBuLin, {{rateParam, 50}}));
    s.left(zhanshi, 1).is(CareerRace::gebulin).holds(s.boon(3, BuffType::FanJi, {{rateParam, 60}}));
    s.left(gongjianshou, 7).is(CareerRace::gebulin);
    s.right(qishi, 1).holds(3).holds(s.boon(4, BuffType::FanShang, {{rateParam, 20}}));
    s.right(qishi, 2).holds(s.boon(5, BuffType::JingJi, {{probabilityParam, 70}, {rateParam, 40}, {buffParam, 1}}));
    return s.tell();
}

// A shield that bursts, one that grows from wounds, and knights that begin behind theirs.
std::string shields() {
    Scene s(21);
    s.boon(1, BuffType::MoFaDun, {{intParam, 80}, {rangeParam, 1}}, 2);
    s.sideHolds(1, s.boon(2, BuffType::QiShiJiBan, {{rateParam, 20}}));
    s.left(zhanshi, 1).card(SkillType::MoFaDun, {{buffParam, 1}});
    s.left(zhanshi, 2).holds(s.boon(3, BuffType::DaoTiHuDun, {{rateParam, 30}}));
    s.right(qishi, 1).holds(s.boon(4, BuffType::LianJie, {{rateParam, 25}}));
    s.right(qishi, 2).holds(4);
    return s.tell();
}

// Elves that come back, one that stands up again, one that can't die yet, one that takes an enemy along.
std::string revivals() {
    Scene s(22);
    s.sideHolds(0, s.boon(1, BuffType::SpiritTime, {{intParam, 2}, {countParam, 1}, {rateParam, 50}}));
    s.left(jianshi, 1, {{MaxHp, -2000}}).is(CareerRace::jingling).holds(s.boon(2, BuffType::TongGui, {}));
    s.left(zhanshi, 2, {{MaxHp, -1500}}).holds(s.boon(3, BuffType::FuHuo, {{rateParam, 60}}));
    s.right(zhanshi, 1, {{MaxHp, -2000}}).holds(s.boon(4, BuffType::BuSi, {}, 4));
    s.right(qishi, 2);
    s.right(gongjianshou, 7);
    return s.tell();
}

// A bomb that grows before it goes off and leaves embers, beside a mage who feeds on fire.
std::string embers() {
    using enum AbilityType;
    Scene s(23);
    s.boon(1, BuffType::ShuXing, {{overlyingParam, 5}}, 0, {{PhysicalAttack, 50}});
    s.buff(2, BuffType::ZhuoShao, {{rateParam, 3}});
    s.left(zhanshi, 1, {{MaxHp, -1500}})
        .can(GetBigger, {{buffParam, 1}, {countParam, 2}})
        .can(ZiBao, {{rangeParam, 1}, {rateParam, 60}, {intParam, 30}})
        .can(YuJin, {{probabilityParam, 60}, {countParam, 3}, {rateParam, 70}, {intParam, 2}})
        .can(KuangWuSix, {{rateParam, 50}});
    s.left(fashi, 6)
        .can(FenShao, {{rangeParam, 2}, {rateParam, 5}, {intParam, 1}})
        .can(FireAttack, {{rangeParam, 2}, {rateParam, 30}, {intParam, -3}});
    s.right(qishi, 1);
    s.right(zhanshi, 2).can(BingFengTwo, {{rangeParam, 1}});
    return s.tell();
}

// A swordsman whose flames send another to attack, and who lends that one its shove.
std::string swords() {
    using enum AbilityType;
    Scene s(24);
    s.boon(1, BuffType::ShuXing, {{overlyingParam, 3}});
    s.boon(2, BuffType::ShuXing, {{overlyingParam, 5}}, 2, {{PhysicalAttack, 40}});
    s.left(jianshi, 1)
        .can(FireHeal, {{buffParam, 1}, {rateParam, 2}, {rangeParam, 1}})
        .can(FireSword, {{countParam, 2}, {intParam, 1}})
        .can(JiTui, {{probabilityParam, 50}, {rateParam, 5}})
        .can(TuJin, {{buffParam, 2}})
        .can(PigRoar, {{probabilityParam, 50}, {rangeParam, 2}});
    s.left(jianshi, 2).can(LianZhan, {{countParam, 1}, {rateParam, 80}, {rangeParam, 2}});
    s.right(qishi, 1).can(FirstHand, {{rateParam, 40}});
    s.right(qishi, 2).can(CanNotMove, {});
    return s.tell();
}

// A summoner whose mobs come in pairs and feed a gatherer of souls, against two who answer every summons.
std::string broods() {
    using enum AbilityType;
    Scene s(25);
    s.buff(1, BuffType::ShuXing, {{overlyingParam, 3}}, 2, {{PhysicalAttack, -60}});
    s.buff(2, BuffType::ChanRao, {}, 1);
    s.left(shushi, 6)
        .can(ZhaoHuan, {{intParam, 50}, {countParam, 2}})
        .can(ZaiESix, {{probabilityParam, 70}})
        .can(EnterCombat, {{rateParam, 40}});
    s.left(mushi, 12).can(ShiSan, {{rateParam, 70}}).can(JiuShu, {{rateParam, 30}});
    s.right(gongjianshou, 1, {{PhysicalAttack, 400}}).can(XianZhao, {{intParam, 1}, {countParam, 2}, {rateParam, 60}});
    s.right(zhanshi, 2)
        .can(Spell, {{probabilityParam, 100}})
        .can(ShuShiEYun, {{countParam, 1}, {buffParam, 1}})
        .can(ChanShen, {{probabilityParam, 50}, {buffParam, 2}});
    return s.tell();
}

// A leader that drives everybody on, with a companion that keeps up with it and heals it.
std::string escort() {
    using enum AbilityType;
    Scene s(26);
    s.boon(1, BuffType::ShuXing, {}, 1, {{PhysicalDefense, 80}});
    s.left(zhanshi, 1)
        .can(Lead, {{intParam, 1}, {rateParam, 100}})
        .can(WeiYanTwo, {{countParam, 1}, {rangeParam, 1}, {rateParam, 25}});
    s.left(mushi, 6)
        .can(Accompany, {{rateParam, 20}})
        .can(ZhuanShu, {{rateParam, 10}})
        .can(MoveAddBuffToFriends, {{buffParam, 1}, {rangeParam, 1}});
    s.right(qishi, 1).can(ResetPos, {{countParam, 1}, {intParam, 2}});
    s.right(zhanshi, 6).can(TouXi, {{buffParam, 1}});
    return s.tell();
}

// The hashes of many battles with every effect: they notice what no hand-made one tells of.
std::string many() {
    std::string all;
    for (uint64_t number = 0; number < 400; ++number) {
        bool wild = number % 2;
        RandomTables tables(number, wild);
        RandomBattle battle(number, tables, tables, {.wild = wild, .mixed = wild, .byComputer = !wild});
        Story story(false);
        battle.combat.listen(story);
        battle.play();
        all += std::to_string(number) + " " + std::to_string(story.hash) + "\n";
    }
    return all;
}

}  // namespace

const std::vector<GoldenBattle>& goldenBattles() {
    static const std::vector<GoldenBattle> all{
        {"blades", blades}, {"statuses", statuses}, {"ground", ground},   {"company", company},
        {"deaths", deaths}, {"moves", moves},       {"lines", lines},     {"summons", summons},
        {"hands", hands},   {"counters", counters}, {"shields", shields}, {"revivals", revivals},
        {"embers", embers}, {"swords", swords},     {"broods", broods},   {"escort", escort}, {"many", many},
    };
    return all;
}

}  // namespace Korvane
