// What random battles need to reach the inside of abilities: parameters that name what exists.
#pragma once
#include <algorithm>

#include "tests/battle/engine/random_battle.h"

namespace Korvane::randomAbilities {

using enum AbilityType;
using Types = std::vector<AbilityType>;

inline bool among(const Types& types, AbilityType type) { return std::ranges::count(types, type) > 0; }

// Which abilities read a parameter as an id of some kind.
struct Naming {
    ParamType param;
    Types types;
};

inline const Naming namesBuff[] = {
    {intParam, {MoHei, MoFei, ShadowGuard, JiXie, ZhiBa, LeiTingSix, MoJingSix, YuJin, NoMoveAddBuff, KuangRe, MaBi}},
    {rateParam, {LingDong, AttackMoveBack, BaoChou, CaoZong, NvWang, ChengJieSix, Ghost, ZouWei, MoDao}},
    {countParam,
     {AnMie, ShengHen, LunHui, Reflection, BeiCiAddBuff, TouXi, DuRen, PingFan, LowHPMianYi, XingLei, Power, Array,
      MoveAddBuffToFriends, FireDog, DaiMing, TunShi}},
    {rangeParam, {DeadClone}},
};
// A buff that the target must hold; mostly none.
inline const Types needsBuff{HitAddBuff, AnMie, ShengHen, MoHei,   ZhanLing,          DongJie,
                             DuRen,      FuShe, JianMo,   RaoLuan, NoMatterHitAddBuff};
inline const Naming namesCard[] = {
    {intParam, {CritBack, CritBackAttackAgain, JiaGu, ChengJieTwo, BugQween, Wash, ChengJieSix, FireBath, YouQueen}},
    {rateParam, {HunQing, Infinite}},
    {countParam, {BugBoom, YouHun, CreateFire}},
};
// A career or race, or 0 for all.
inline const Naming namesRace[] = {
    {intParam, {FireHeal, QiDun, ZhiLiao}},
    {rateParam,
     {GuangHuan, BingJing, JiangWen, Wall,  Guard,  Special,     Power,   Destroy, NewMoonTwo, Array, HolyShied,
      QiHuo,     JiXie,    WeiDeng,  ZhiBa, WeiYan, ActionAgain, XingLei, DaiMing, YuSheng,    MuYu}},
    {countParam, {LingDong}},
    {probabilityParam, {EQuTwo}},
};
// Small numbers where most abilities have a percentage.
inline const Naming namesCount[] = {
    {rateParam, {YouHun, KaiYan, Refresh, HuanPeng, Master, CallDragon, BugDieBomb, MoFei}},
    {probabilityParam, {ZhiLiao, CallDragon, EQu, HunQing, GuangHuan, Special, Guard, DuWang, WeiDeng, ZhiBa, QiHuo}},
};
// Percentages where most have a small number.
inline const Naming namesPercent[] = {
    {intParam,
     {ReCheng, BuDao, XueGe, IceShield, ShangYun, CaoZong, BuXiang, ActionAgain, DongChaSix, ZiBao, BrightRed}},
    {countParam, {JianMo, YiYan, DongChaSix, SoulBoom, QiangXi, XiuFu, KuiWei}},
};

// Abilities that reach into the buff they give.
struct OwnBuff {
    AbilityType type;
    ParamType param;
    BuffType buff;
};
inline constexpr OwnBuff ownBuffs[] = {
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
};

inline void nameThings(KorAbilityData& a, Dice& dice, const RandomTables& tables) {
    auto set = [&](const auto& namings, auto value) {
        for (const Naming& n : namings)
            if (among(n.types, a.abilityType) && dice.chance(90)) a.paramSet[n.param] = value();
    };
    auto someBuff = [&] { return tables.buffs.empty() ? 0 : dice.of(tables.buffs).configID; };
    set(namesBuff, someBuff);
    set(namesCard, [&] { return tables.skills.empty() ? 0 : dice.of(tables.skills).configID; });
    set(namesRace, [&] { return dice.chance(60) ? 0 : dice.chance(60) ? dice(1, 8) : dice(101, 120); });
    set(namesCount, [&] { return dice(0, 3); });
    set(namesPercent, [&] { return dice(5, 80); });
    if (among(needsBuff, a.abilityType)) a.paramSet[rateParam] = dice.chance(80) ? 0 : someBuff();
    for (const OwnBuff& own : ownBuffs)
        if (own.type == a.abilityType) a.paramSet[own.param] = RandomTables::buffId(own.buff);
    a.IsInitialAbility = dice.chance(50);
    a.IsUpAbility = dice.chance(20);
}

}  // namespace Korvane::randomAbilities
