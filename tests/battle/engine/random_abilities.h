// What random battles need to reach the inside of abilities: parameters that name what exists, abilities that call each
// other on one holder, and the cards, races and substitutes they look for.
#pragma once
#include "tests/battle/engine/random_rows.h"

namespace Korvane::randomAbilities {

using enum AbilityType;
using randomRows::among;
using Types = std::vector<AbilityType>;
using Readings = std::vector<randomRows::Reading<AbilityType>>;

// ---- Rows

inline const Readings namesBuff{
    {intParam, {MoHei, MoFei, ShadowGuard, JiXie, ZhiBa, LeiTingSix, MoJingSix, YuJin, NoMoveAddBuff, KuangRe, MaBi}},
    {rateParam, {LingDong, AttackMoveBack, BaoChou, CaoZong, NvWang, ChengJieSix, Ghost, ZouWei, MoDao}},
    {countParam,
     {AnMie, ShengHen, LunHui, Reflection, BeiCiAddBuff, TouXi, DuRen, PingFan, LowHPMianYi, XingLei, Power, Array,
      MoveAddBuffToFriends, FireDog, DaiMing, TunShi}},
    {rangeParam, {DeadClone}},
};
inline const Readings needsBuff{
    // that the target must hold
    {rateParam,
     {HitAddBuff, AnMie, ShengHen, MoHei, ZhanLing, DongJie, DuRen, FuShe, JianMo, RaoLuan, NoMatterHitAddBuff}}};
inline const Readings namesCard{
    {intParam, {JiaGu, ChengJieTwo, BugQween, ChengJieSix}},
    {rateParam, {HunQing}},
};
inline const Readings namesOwnCard{
    {intParam, {CritBack, CritBackAttackAgain, Wash, FireBath, YouQueen}},
    {rateParam, {Infinite}},
    {countParam, {BugBoom, CreateFire}},
};
inline const Readings namesRace{
    // or a career, or 0 for all
    {intParam, {FireHeal, QiDun, ZhiLiao}},
    {rateParam,
     {GuangHuan, BingJing, JiangWen, Wall,  Guard,  Special,     Power,   Destroy, NewMoonTwo, Array, HolyShied,
      QiHuo,     JiXie,    WeiDeng,  ZhiBa, WeiYan, ActionAgain, XingLei, DaiMing, YuSheng,    MuYu}},
    {countParam, {LingDong}},
    {probabilityParam, {EQuTwo}},
};
inline const Readings namesCount{
    // where most abilities have a percentage
    {rateParam, {YouHun, KaiYan, Refresh, HuanPeng, Master, CallDragon, BugDieBomb, MoFei}},
    {probabilityParam, {ZhiLiao, CallDragon, EQu, HunQing, GuangHuan, Special, Guard, DuWang, WeiDeng, ZhiBa, QiHuo}},
};
inline const Readings namesPercent{
    // where most have a small number
    {intParam,
     {ReCheng, BuDao, XueGe, IceShield, ShangYun, CaoZong, BuXiang, ActionAgain, DongChaSix, ZiBao, BrightRed}},
    {countParam, {JianMo, YiYan, DongChaSix, SoulBoom, QiangXi, XiuFu, KuiWei}},
};
inline const std::vector<randomRows::OwnBuff<AbilityType>> ownBuffs{
    {LunHui, rangeParam, BuffType::LunHuiTeam},
    {Reflection, rangeParam, BuffType::LunHuiTeam},
    {YouHun, rangeParam, BuffType::YouHunTeam},
    {YouHun, buffParam, BuffType::YouHun},
    {Destroy, buffParam, BuffType::AddChunCui},
    {HolyShied, buffParam, BuffType::AddPropertyByOther},
    {QiHuo, buffParam, BuffType::ReduceZhuoShaoRate},
    {Teen, buffParam, BuffType::XueQi},
    {BackToEgg, buffParam, BuffType::BugEgg},
    {ChengJieSix, buffParam, BuffType::ChengJieSix},
    {FemaleEmperor, buffParam, BuffType::FemaleEmperor},
    {Imprint, buffParam, BuffType::DemonMark},
    {JieZhen, buffParam, BuffType::JieZhenCount},
    {Master, buffParam, BuffType::DoubleAlive},
    {TeamBuffEffect, buffParam, BuffType::ColdSun},
    {DieAddBusiBuffForMe, buffParam, BuffType::SiGe},
    {TurnAddBuffLong, buffParam, BuffType::LongXi},
    {AnMie, buffParam, BuffType::AnMie},
    {ShiDu, buffParam, BuffType::ZhongDu},
    {DuRen, buffParam, BuffType::ZhongDu},
    {SiYao, buffParam, BuffType::LiuXue},
    {ChiYan, buffParam, BuffType::ZhuoShao},
    {DongJie, buffParam, BuffType::BingDong},
    {MaBi, buffParam, BuffType::MaBi},
    {DieAddBuffRange, buffParam, BuffType::JiSheng},
    {ShadowGuard, buffParam, BuffType::YinShen},
};

// Some effects answer a buff or a heal with another, or pass on a share of what they get. With a buff that is answered
// in turn, or a share that doesn't shrink, they would feed each other for ever; no designer gives them one.
inline const Types answersBuffs{WangFou, HuanHua, GetNegativeAddBuff, KuangBaoTwo, IceHeart,
                                XinLing, MoMian,  HpReduceAddBuff};
inline const Types passesShareOn{Telepathic, ShiQi, YichangRecoverHP, HealHurtRound};
// These bring a buff's stacks to a count again and again: it must be one that stacks.
inline const Types keepsCount{NoKnight, FireAddDefence, ChanGen,   ShengGuang,  Demons,     XueQiTwo,
                              BaoTuan,  WeiYan,         ButterFly, GroupsPower, FireBathTwo};
inline const int32_t quietBuff = RandomTables::buffId(BuffType::ShuXing);

inline void quieten(std::vector<KorBuffData>& buffs) {
    for (KorBuffData& b : buffs) {
        if (b.configID == quietBuff || b.buffType == BuffType::DianQiu) {
            b.negative = BuffClass::faculty;
            b.paramSet[overlyingParam] = 9;
            b.paramSet[removeParam] = 0;
        }
        if (among({BuffType::NvShen, BuffType::TeamCureAddProperty}, b.buffType)) b.paramSet[buffParam] = quietBuff;
    }
}

inline constexpr int32_t substitutes = 2, spiritID = 300;

inline void nameThings(KorAbilityData& a, Dice& dice, const RandomTables& tables) {
    using randomRows::fill;
    ParamSet& p = a.paramSet;
    AbilityType type = a.abilityType;
    auto someCard = [&] { return tables.skills.empty() ? 0 : dice.of(tables.skills).configID; };
    fill(p, type, namesBuff, dice, [&] { return tables.someBuff(dice); });
    fill(p, type, needsBuff, dice, [&] { return dice.chance(80) ? 0 : tables.someBuff(dice); });
    fill(p, type, namesCard, dice, someCard);
    fill(p, type, namesOwnCard, dice, someCard);
    fill(p, type, namesRace, dice,
         [&] { return dice.chance(85) ? randomRows::someCareerOrAll(dice) : dice(101, 120); });
    fill(p, type, namesCount, dice, [&] { return dice(0, 3); });
    fill(p, type, namesPercent, dice, [&] { return dice(5, 80); });
    fill(p, type, ownBuffs, dice);
    if (among(answersBuffs, type) || among(keepsCount, type)) p[buffParam] = quietBuff;
    if (among(passesShareOn, type)) p[rateParam] = dice(0, 35);
    if (type == DianQiu) p[buffParam] = RandomTables::buffId(BuffType::DianQiu);
    if (type == Special) p[buffParam] = quietBuff;  // it follows every change of poison
    if (type == YouHun) p[countParam] = RandomTables::cardId(SkillType::YouHun);
    if (type == GuLing) p[intParam] = spiritID;
    if (type == ZhaoHuan && dice.chance(50)) p[intParam] = RandomTables::insectMob;
    a.IsInitialAbility = dice.chance(50);
    a.IsUpAbility = dice.chance(20);
}

// ---- Fighters

// The first of each calls the others, or sets the stage for them.
inline const std::vector<Types> companies{
    {DuBao, DuSan, ShiDu},
    {ShiDu, KangTi, XuMing, ShuRen},
    {Accompany, MoveAddBuffToFriends, ZhuanShu},
    {BeHitAddHp, FuWei},
    {FireHeal, FireSword},
    {JiTui, TuJin, ShuiSheng, ZaiSheng, PigRoar},
    {ShenJian, PoXiao, AngelPower},
    {AttackAddJian, ZhenShe, KuangWuSix},
    {LuanWu, KuangWuSix},
    {TunShi, SelfInsurance, ZhaoHuan, BugQween},
    {Power, OutRangeEnemyBeHit},
    {TurnAddBuffRandom, ChanShen, Spell},
    {Lead, WeiYanTwo},
    {ZheYi, AngelWing},
    {FuHuo, TianQi},
    {BanSheng, HunZhan},
    {ZiBao, YuJin, GetBigger},
    {YouHun, HunLi, HunQing},
    {ShiSan, JiuShu, MoHuiSix},
    {GuLing, Ability, NewMoon},
    {Imprint, Engrave},
    {ZhaoHuan, EnterCombat, NvWang, ZaiESix},
    {TanXi, QinShi, MoHuiSix},
    {BingZhui, MoHuiSix, IceShield},
    {Master, ZaiESix},
    {CallDragon, Mount, Telepathic},
    {BingJing, BeHitAddHp},
    {KaiYan, KuiLeiAttack, KuiWei},
    {JianFeng, NianYa, LeiHong, JiXie},
    {AttackReduceHp, Teen},
    {AnMie, QunMang},
    {QiDun, ShiQi, AnMian},
    {MoHei, MoFei},
    {DianQiu, ElectricHeal, ZiTong, XingLei},
    {DieAddBuffRange, MiShu},
};
// Cards that abilities look for among their holder's.
inline constexpr std::pair<AbilityType, SkillType> soughtCards[] = {
    {AttackAddSkill, SkillType::YinLiu},
    {UseSkillAddBuff, SkillType::LieYanBaoPo},
    {MingXiang, SkillType::LieYanBaoPo},
    {Understand, SkillType::LieYanBaoPo},
    {PreSet, SkillType::YinBaoBomb},
    {Master, SkillType::DaJi},
    {BugDieBomb, SkillType::YinBao},
    {BugPower, SkillType::BugEgg},
    {EnterRoundAttackBomb, SkillType::YinBaoBomb},
    {ZiBao, SkillType::SetMapOil},
};
inline const std::vector soughtRaces{CareerRace::jingling, CareerRace::gebulin, CareerRace::emo,    CareerRace::shizhe,
                                     CareerRace::chongzu,  CareerRace::yeshou,  CareerRace::tianshi};

inline void giveAbility(KorSoldier& s, const KorAbilityData& a, const RandomTables& tables) {
    s.abilitys.add(&a);
    auto giveCard = [&](int32_t id) {
        if (const KorSkillData* card = tables.GetSkill(id, 1)) s.skills.add(card);
    };
    for (const auto& reading : namesOwnCard)
        if (among(reading.types, a.abilityType)) giveCard(a.paramSet.GetAttributeValue(reading.param));
    for (auto [type, card] : soughtCards)
        if (type == a.abilityType) giveCard(RandomTables::cardId(card));
}

inline void endow(KorSoldier& s, int32_t abilities, Dice& dice, const RandomTables& tables) {
    if (dice.chance(60)) s.careerRace.add(dice.of(soughtRaces));
    for (KorSoldierFlag flag : {KorSoldierFlag::yanmo, KorSoldierFlag::zhizhu}) s.SetSoldierFlag(flag, dice.chance(15));
    if (tables.abilities.empty()) return;
    if (dice.chance(25))
        for (AbilityType type : dice.of(companies))
            if (auto rows = std::ranges::equal_range(tables.abilities, type, {}, &KorAbilityData::abilityType);
                !rows.empty() && s.abilitys.size() < abilities)
                giveAbility(s, dice.of(rows), tables);
    while (s.abilitys.size() < abilities) giveAbility(s, dice.of(tables.abilities), tables);
}

// First an elf that can be brought along, then an archer that can be called. It is still to be filled in.
inline KorSoldier& addSubstitute(KorPlayer& p, int32_t number) {
    KorSoldier& s = *p.substitutes.add(&p.combat().NewSoldier(p));
    s.configID = spiritID + number;
    s.careerRace.add(number == 0 ? CareerRace::fashi : CareerRace::gongjianshou);
    s.careerRace.add(CareerRace::jingling);
    return s;
}

}  // namespace Korvane::randomAbilities
