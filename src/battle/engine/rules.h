// The rules that belong to no object: tables, kinds of effects, formulas, the computer's choices.
#pragma once
#include "battle/engine/geometry.h"
#include "battle/engine/soldier.h"

namespace Korvane {

// ---- Fighters on the grid (rules.cpp)

inline int32_t GetDistance(const KorSoldier* a, const KorSoldier* b) {
    return GetDistance(a->PosRow(), a->PosCol(), b->PosRow(), b->PosCol());
}
int32_t GetDir(const KorSoldier* a, const KorSoldier* b);
int32_t GetDirClosely(const KorSoldier* a, const KorSoldier* b);
bool IsSomeLine(const KorSoldier* a, const KorSoldier* b);
bool IsCloseRangeAttack(const KorSoldier* attacker, const KorSoldier* target, const KorDamage& wd);
inline bool IsCamp(const KorTeam* a, const KorTeam* b, SoldierCamp camp) {
    return camp == SoldierCamp::all || (a == b) == (camp == SoldierCamp::team);
}
inline bool IsCamp(const KorSoldier* a, const KorSoldier* b, SoldierCamp camp) {
    return IsCamp(a->side(), b->side(), camp);
}

// ---- Tables (rules.cpp). None: there is no such stat.

// The stat that scales another.
constexpr PropertyType GetRateKorAttribute(PropertyType type) {
    switch (type) {
        case PropertyType::MaxHp: return PropertyType::MaxHpRate;
        case PropertyType::PhysicalAttack: return PropertyType::PhysicalAttackRate;
        case PropertyType::PhysicalDefense: return PropertyType::PhysicalDefenseRate;
        case PropertyType::MagicDefense: return PropertyType::MagicDefenseRate;
        case PropertyType::Speed: return PropertyType::SpeedRate;
        default: return PropertyType::None;
    }
}
PropertyType GetCareerAtkAttribute(CareerRace career);  // attack against a career
PropertyType GetCareerDefAttribute(CareerRace career);  // defence against a career

// ---- Kinds of effects (rules.cpp)

bool IsDirectSkillType(SkillType type);  // cards that attack at once
bool IsYiChangBuffType(BuffType type);   // abnormal statuses
bool IsControlBuffType(BuffType type);
bool IsSingleBuff(BuffType type);
bool CanNotYiShenMoveBuff(BuffType type);  // a clone's master can't change places with it
bool CanNotMoveBuff(BuffType type);
bool IsSoldierHaveYiChangBuffType(const KorSoldier* s);

// ---- Damage formulas (formula.cpp)

KorDamage& CalculationDamage(KorSoldier* attacker, KorSoldier* target, int32_t atkRate, PropertyAtkType type,
                             bool ignorDodge, KorSkillImpact* skill, KorBaseInfo& info);
KorDamage& CalculationDamageNoDef(KorSoldier* attacker, KorSoldier* target, int32_t atkRate, PropertyAtkType type,
                                  bool ignorDodge, KorSkillImpact* skill, KorBaseInfo& info);
KorDamage& CalculationDamageValue(KorSoldier* attacker, KorSoldier* target, int32_t value, PropertyAtkType type,
                                  KorSkillImpact* skill, KorBaseInfo& info);
KorDamage& CalculationYiChangDamage(KorSoldier* attacker, KorSoldier* target, int32_t hp, KorBaseInfo& info);

// ---- The computer's play (autoplay.cpp, selectors.cpp)

void OnAiUseSkill(KorPlayer& player);
int32_t youHunRank(const KorSkillImpact* card);  // of spirit cards the lowest goes first
KorSoldier* GetAITarget(Soldiers& candidates, KorSkillImpact& skill);

// Selectors: of equal candidates the first wins.
struct PropertyChoice {
    bool includeChunCui = false;  // pure damage counts as attack
    SoldierPropertyType part = SoldierPropertyType::all;
    int32_t attackRange = 99;  // candidates that reach farther are passed over
    int32_t attackRate = 100;  // percent of `skilluser`'s attack
    const KorSoldier* skilluser = nullptr;
};
KorSoldier* GetBestSoldierByProperty(const Soldiers& list, PropertyType type, bool highest, PropertyChoice how = {});
Soldiers GetBestSoldiersByProperty(const Soldiers& list, PropertyType type, bool highest, PropertyChoice how = {});
KorSoldier* GetBestSoldierByOriginalProperty(const Soldiers& list, PropertyType type, bool highest, bool chunCui);
Soldiers GetBestSoldiersByOriginalProperty(const Soldiers& list, PropertyType type, bool highest, bool chunCui);
Soldiers GetBestQualitySoldiers(const Soldiers& list);  // most cards
KorSoldier* GetBestSoldierByHp(const Soldiers& list, bool highest, bool ignoreSummon);
KorSoldier* GetBestSoldierByHpAttack(const Soldiers& list, bool highest, bool summonsToo);
KorSoldier* GetBestSoldierByHpByPos(Soldiers& list);
Soldiers GetBestSoldiersBySP(const Soldiers& list, bool highest);
KorSoldier* GetSPHighest(const Soldiers& list);
KorSoldier* GetBestSoldierByEnemyProperty(const Soldiers& list, PropertyType type, bool highest);
KorSoldier* GetBestSoldierByEnemyBestProperty(const Soldiers& list, PropertyType type, bool highest);
List<int32_t> CountAttackers(const Soldiers& list);  // who would attack each of them next
KorSoldier* GetBestSoldierByAttacker(const Soldiers& list);
KorSoldier* AIGetBestSoldierByAttacker(const Soldiers& list);
KorSoldier* GetClampMost(const Soldiers& list, int32_t range, SoldierCamp camp);
KorSoldier* GetDirClampMost(const Soldiers& list, KorSkillImpact& skill, SoldierCamp camp);
KorSoldier* GetEnemyClampMost(const Soldiers& list, KorSkillImpact& skill, int32_t range);
KorSoldier* GetEnemyCampMostLeastOne(const Soldiers& list, KorSkillImpact& skill);
KorSoldier* GetRoundTeamerMostSoldier(const Soldiers& list, KorSkillImpact& skill);
KorSoldier* GetAbnormalMost(const Soldiers& list, KorSkillImpact& skill);
KorSoldier* GetSoldiersHasZaiE(const Soldiers& list);
KorSoldier* GetSoldiersEnemyBeAttackMost(const Soldiers& list, KorSkillImpact& skill, bool highest);
KorSoldier* GetAtkMostSoldierHasEnemy(const Soldiers& list, KorSkillImpact& skill);

}  // namespace Korvane
