// What random battles need to reach the inside of cards and buffs: fitting targets, and parameters that name what
// exists.
#pragma once
#include <algorithm>
#include <set>

#include "tests/battle/engine/random_battle.h"

namespace Korvane::randomRows {

// The effect types that read a parameter in some way.
template <class Type> struct Reading {
    // A type stands in several lists when its parameters differ in meaning: MoveBack has a buff in
    // rateParam and its own card in intParam.
    ParamType param;
    std::vector<Type> types;
};
// An effect that reaches into the buff it gives, or makes sense only with it.
template <class Type> struct OwnBuff {
    // Unlike in Reading, the value is settled beforehand: fill turns buff into the id of the first
    // of that type's two rows.
    Type type;
    ParamType param;
    BuffType buff;
};

template <class Type> bool among(const std::vector<Type>& types, Type type) {
    return std::ranges::count(types, type) > 0;
}

// Mostly, not always: the other cases must be survived too.
template <class Type, class Value>
void fill(ParamSet& params, Type type, const std::vector<Reading<Type>>& readings, Dice& dice, Value value) {
    // value is called anew for each match, so two parameters get separate draws. The roll is made
    // for matching types alone, and when it fails the number already in params stays.
    for (const Reading<Type>& r : readings)
        if (among(r.types, type) && dice.chance(90)) params[r.param] = value();
}
template <class Type> void fill(ParamSet& params, Type type, const std::vector<OwnBuff<Type>>& owns, Dice& dice) {
    // The loop goes on after a hit, since a type may have several entries: Wind has one for
    // buffParam and one for countParam, each with its own roll. The id is written even if that
    // buff type is not registered, and then leads to no row.
    for (const OwnBuff<Type>& own : owns)
        if (own.type == type && dice.chance(90)) params[own.param] = RandomTables::buffId(own.buff);
}

// 0 stands for all careers; each single one comes up in about 5 of 100 cases.
inline int32_t someCareerOrAll(Dice& dice) { return dice.chance(60) ? 0 : dice(1, 8); }

// ---- Cards

inline SkillTargetType targetOf(SkillType type, Dice& dice) {
    using enum SkillType;
    // These cards get a target kind without regard to their type. The rest go through the lists
    // below, where the first match decides.
    if (dice.chance(15)) return SkillTargetType{dice(1, 8)};
    if (among({TrapBomb, YinBaoBomb, ZhaoHuan, ZhaoHuanByPos, ZhaoHuanAddSkill, ChongDong, YouHun}, type))
        return SkillTargetType::EmptyPosition;
    if (among({AddTeamBuff,  AddTeamBuffByTeam,
               MagicCentury, NvShen,
               DemonArea,    DuLang,
               GeBuLinTime,  KingPower,
               MoFaShiDai,   NvShenZhiLi,
               ShangJin,     SheShouLingYu,
               YeHuo,        YongHeng,
               YouHunPower,  TeamSkillAddTeamBuff,
               SpiritTime,   DemonDance,
               HuoYanLuanWu, ZhaoHuanAtOwnSide,
               YiJieZhiMen,  AllIn,
               AllInTwo,     Hatch,
               Weak,         ChengJie},
              type))
        return SkillTargetType::DirectRelease;
    if (among({JingHua, TeamSkillJingHua}, type)) return SkillTargetType::AllSide;
    if (type == Transform) return SkillTargetType::OtherSide;
    if (type == AoYou) return SkillTargetType::OwnSide_Career_EmptyPosition;
    // Out of 100 cards that stand in no list, 85 get this far: about 60 take the career target and
    // 25 OwnSide.
    return dice.chance(70) ? SkillTargetType::OwnSide_Career : SkillTargetType::OwnSide;
}

inline void nameThings(KorSkillData& card, Dice& dice, const RandomTables& tables) {
    using enum SkillType;
    using Readings = std::vector<Reading<SkillType>>;
    // The lists sort parameters by what they hold: a buff, a card, the card itself, a career or a
    // percentage. A type left out of them keeps the small numbers from params, which are far below
    // the card ids from 5000 up.
    static const Readings namesBuff{{rateParam, {AddSelfBuffByTeam, ShouHu, MoveBack, ChaoFeng, HongLian}},
                                    {countParam, {JueDou, PoisonKill}},
                                    {intParam, {GasBomb, BingZhen, JianZhen}}};
    static const Readings namesCard{{intParam, {Hatch, AllIn, AllInTwo, BurnSkillGetSkill, GetOneSkillImpact}},
                                    {rangeParam, {Burn}}};
    static const Readings namesItself{{intParam, {MoveBack}}, {rangeParam, {LunHui}}};
    static const Readings namesCareer{{rateParam, {AllIn, AllInTwo}}, {countParam, {AddBuffByCareer}}};
    static const Readings namesPercent{{intParam, {TrapBomb, ZhiCaiZhiQiang, ShengYu, ZhiLiaoBo}},
                                       {countParam, {AttackMap, AroundFireAddDamage}}};
    static const std::vector<OwnBuff<SkillType>> ownBuffs{
        {DuLang, buffParam, BuffType::DuLang},
        {Transform, buffParam, BuffType::Transforming},
        {YiJieZhiMen, buffParam, BuffType::YiJieZhiMen},
        {Wind, buffParam, BuffType::Wind},
        {Wind, countParam, BuffType::MaxWind},
        {PoisonKill, buffParam, BuffType::PoisonKill},
        {SpiritTime, buffParam, BuffType::SpiritTime},
        {DieYingZhan, buffParam, BuffType::LiuXue},
        {DemonCut, buffParam, BuffType::LiuXue},
        {BiaoJi, buffParam, BuffType::CiKeMark},
        {ShiYanZhiYue, buffParam, BuffType::DelayDamage},
        {Illusion, countParam, BuffType::IsClone},
        {TheDemonTime, buffParam, BuffType::IsClone},
        {MoFang, buffParam, BuffType::MoFang},
        {SheShouLingYu, buffParam, BuffType::SheShouLingYu},
        {MoFaShiDai, buffParam, BuffType::MoFaYongDong},
        {MagicCentury, buffParam, BuffType::MagicWall},
        {AddTeamBuff, buffParam, BuffType::UseSkillGetSkill},
        {GasBomb, intParam, BuffType::ZhongDu},
    };
    ParamSet& p = card.paramSet;
    SkillType type = card.skillType;
    // The order counts where two lists set the same parameter. GasBomb first gets some buff in
    // intParam, then ownBuffs puts ZhongDu over it in 90 of 100 cases; some other draw remains in
    // about 9, the number from params in about 1.
    fill(p, type, namesBuff, dice, [&] { return tables.someBuff(dice); });
    // A draw from tables.skills needs at least one row, which holds as long as card is itself a
    // row of that table.
    fill(p, type, namesCard, dice, [&] { return dice.of(tables.skills).configID; });
    fill(p, type, namesItself, dice, [&] { return card.configID; });
    fill(p, type, namesCareer, dice, [&] { return someCareerOrAll(dice); });
    // Goes up to 110, so values past a full 100 percent turn up as well.
    fill(p, type, namesPercent, dice, [&] { return dice(10, 110); });
    fill(p, type, ownBuffs, dice);
    // These three are set without the 90 in 100 roll, and after the fills so that nothing replaces
    // them.
    if (type == Wind) p[intParam] = RandomTables::windMob;
    if (type == ChangeGird) p[intParam] = dice(0, 7);
    if (type == TheDemonTime) p[rateParam] = RandomTables::cardId(Illusion);
}

// ---- Buffs

inline void nameThings(KorBuffData& buff, Dice& dice, const RandomTables& tables) {
    using enum BuffType;
    using Readings = std::vector<Reading<BuffType>>;
    static const Readings namesBuff{{rateParam, {XuLi}}};
    static const Readings namesCard{{intParam, {ShieldArea, DoubleSon}}};
    static const Readings namesCareer{{rateParam, {GuangHuan}}};
    // The 0 also replaces the 1 to 8 that a tame table has put into the rateParam of
    // HitAddTargetBuff.
    static const Readings mostlyNone{{rateParam, {HitAddTargetBuff}}, {probabilityParam, {GuangHuan}}};
    static const Readings namesCount{{probabilityParam, {Chong, WuNiang}}};
    static const std::vector<OwnBuff<BuffType>> ownBuffs{
        {LieQu, buffParam, LieQuProperty},   {LieQu, intParam, LieQuProperty},  {JingJi, buffParam, LiuXue},
        {DoubleAlive, buffParam, DoubleSon}, {DemonArea, buffParam, DemonMark},
    };
    ParamSet& p = buff.paramSet;
    BuffType type = buff.buffType;
    // For XuLi this turns rateParam from a percentage into a buff id of 1000 or more, so it has to
    // run after the table has set its own values.
    fill(p, type, namesBuff, dice, [&] { return tables.someBuff(dice); });
    // Buffs can exist without a single skill row, and a draw from an empty list would divide by 0.
    fill(p, type, namesCard, dice, [&] { return tables.skills.empty() ? 0 : dice.of(tables.skills).configID; });
    fill(p, type, namesCareer, dice, [&] { return someCareerOrAll(dice); });
    fill(p, type, mostlyNone, dice, [] { return 0; });
    fill(p, type, namesCount, dice, [&] { return dice(0, 3); });
    fill(p, type, ownBuffs, dice);
}

// A buff that comes anew with every stack is reached by the very walk that gives it. Where buffs hand out such a one,
// or it spreads itself, they feed each other without end: these get one stack instead.
inline void breakCircles(std::vector<KorBuffData>& buffs) {
    // Ids are gathered in a first pass over the whole table, because a buff may be handed out by
    // one that stands after it.
    std::set<int32_t> handedOut;
    for (KorBuffData& b : buffs) {
        // rateParam is often a plain number and lands in the set too; small ones match nothing, as
        // buff ids start at 1000.
        handedOut.insert({b.paramSet[buffParam], b.paramSet[rateParam]});
        if (b.buffType == BuffType::Fear || b.buffType == BuffType::ZhanLing) handedOut.insert(b.configID);
    }
    // A buff 1008 with limit -1 gets 1 if some row has 1008 in its buffParam; with limit 3 it
    // would stay at 3. Tame tables pass through unchanged, since their limits are 1 to 5.
    for (KorBuffData& b : buffs)
        if (b.paramSet[overlyingParam] < 0 && handedOut.contains(b.configID)) b.paramSet[overlyingParam] = 1;
}

}  // namespace Korvane::randomRows
