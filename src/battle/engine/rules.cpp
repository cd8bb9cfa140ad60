/*
 * Answers small questions about fighters and effect types. The questions on direction and line
 * unpack two fighters into rows and columns and pass them to the grid functions of the same name.
 * Those on effect types look the type up in sets built at compile time, so a new type joins a kind
 * by being added to its list here.
 */
#include "battle/engine/rules.h"

#include "battle/engine/combat.h"

namespace Korvane {

int32_t GetDir(const KorSoldier* a, const KorSoldier* b) {
    return GetDir(a->PosRow(), a->PosCol(), b->PosRow(), b->PosCol());
}

// The facing of a goes in as well, so the two fighters are not interchangeable here.
int32_t GetDirClosely(const KorSoldier* a, const KorSoldier* b) {
    return GetDirClosely(a->dir, a->PosRow(), a->PosCol(), b->PosRow(), b->PosCol());
}

bool IsSomeLine(const KorSoldier* a, const KorSoldier* b) {
    return IsSomeLine(a->PosRow(), a->PosCol(), b->PosRow(), b->PosCol());
}

// Distance 1 or less counts as close, but a magic hit never does, even from the next cell.
bool IsCloseRangeAttack(const KorSoldier* attacker, const KorSoldier* target, const KorDamage& wd) {
    return GetDistance(target, attacker) <= 1 && !wd.HasFlag(KorDamageFlag::magic);
}

namespace {

// The first eight careers have a pair of stats each, attack and defence, in their order.
PropertyType careerStat(CareerRace career, PropertyType first) {
    // Attack and defence stats alternate, hence the step of 2: the third career has at = 2 and
    // gets the stat 4 places after first. Careers before zhanshi or past the eighth get None, so
    // no unrelated stat is read. Reordering either enum breaks this.
    int32_t at = static_cast<int32_t>(career) - static_cast<int32_t>(CareerRace::zhanshi);
    return at < 0 || at >= 8 ? PropertyType::None : static_cast<PropertyType>(static_cast<int32_t>(first) + 2 * at);
}

template <int32_t count, class E> constexpr Flags<E, count> setOf(std::initializer_list<E> members) {
    Flags<E, count> set;
    for (E e : members) set.add(e);
    return set;
}

// Kept as a list besides the set below, because IsSoldierHaveYiChangBuffType has to walk through
// the types. The control and single sets hold only types from this list; the fixed master set goes
// beyond it.
constexpr std::initializer_list<BuffType> yiChang{
    BuffType::ZhongDu, BuffType::ZhuoShao, BuffType::LiuXue,   BuffType::MaBi,    BuffType::XuanYun,
    BuffType::ChenMo,  BuffType::HunLuan,  BuffType::BingDong, BuffType::ChanRao, BuffType::JiSheng,
    BuffType::YiYan,   BuffType::MinMie,   BuffType::ShiHua};
constexpr auto yiChangSet = setOf<buffTypeCount>(yiChang);
constexpr auto controlSet = setOf<buffTypeCount>(
    {BuffType::XuanYun, BuffType::ChenMo, BuffType::HunLuan, BuffType::BingDong, BuffType::MinMie, BuffType::ShiHua});
constexpr auto singleSet =
    setOf<buffTypeCount>({BuffType::ZhongDu, BuffType::ZhuoShao, BuffType::BingDong, BuffType::ShiHua});
constexpr auto fixedMasterSet = setOf<buffTypeCount>(
    {BuffType::MaBi, BuffType::XuanYun, BuffType::BingDong, BuffType::LongXi, BuffType::BuDong, BuffType::MoTong,
     BuffType::ShiHua, BuffType::WangQu, BuffType::ChanShen, BuffType::JianShou, BuffType::Prison});
constexpr auto directSet = setOf<skillTypeCount>({
    SkillType::JueDou,
    SkillType::Attack,
    SkillType::PropertyAttack,
    SkillType::AttackTanShe,
    SkillType::AttackRange,
    SkillType::ZhiMingAttack,
    SkillType::CuiDuJian,
    SkillType::LieYanBaoPo,
    SkillType::JuJi,
    SkillType::ZhiCaiZhiQiang,
    SkillType::LiuXue,
    SkillType::AttackReduceMp,
    SkillType::JiFei,
    SkillType::JiTui,
    SkillType::CritAttackRange,
    SkillType::KuoSan,
    SkillType::AddOtherBuff,
    SkillType::ShiZiAttack,
    SkillType::AttackLineRow,
    SkillType::TeamSkillAttack,
    SkillType::AttackWeakSoldier,
    SkillType::AroundFireAddDamage,
    SkillType::ThunderHit,
    SkillType::AddBuffToTarget,
    SkillType::Prison,
    SkillType::CauseAttack,
    SkillType::BiaoJi,
    SkillType::KongJu,
    SkillType::EatShield,
    SkillType::GasBomb,
    SkillType::ShiHuaZhiChui,
    SkillType::DaJi,
    SkillType::ZhongJi,
    SkillType::HuoYan,
});

}  // namespace

PropertyType GetCareerAtkAttribute(CareerRace career) { return careerStat(career, PropertyType::ZhanShiAttackRate); }
PropertyType GetCareerDefAttribute(CareerRace career) { return careerStat(career, PropertyType::ZhanShiDefenseRate); }

bool IsDirectSkillType(SkillType type) { return directSet.has(type); }
bool IsYiChangBuffType(BuffType type) { return yiChangSet.has(type); }
bool IsControlBuffType(BuffType type) { return controlSet.has(type); }
bool IsSingleBuff(BuffType type) { return singleSet.has(type); }
bool CanNotYiShenMoveBuff(BuffType type) { return fixedMasterSet.has(type); }
// ChanRao is the one difference between the two questions: it stops a move, yet does not stop a
// master from changing places with its clone.
bool CanNotMoveBuff(BuffType type) { return type == BuffType::ChanRao || CanNotYiShenMoveBuff(type); }

bool IsSoldierHaveYiChangBuffType(const KorSoldier* s) {
    // Asks the fighter about one type after another and stops at the first it has.
    return std::any_of(yiChang.begin(), yiChang.end(), [s](BuffType type) { return s->HasBuff(type); });
}

}  // namespace Korvane
