// What effects are told and asked. The arguments of a hook come as one struct; what an effect changes in it counts.
#pragma once
#include "battle/engine/core/sets.h"
#include "battle/engine/records.h"

namespace Korvane {

// Marks on an attack, for effects that must not answer each other. An attack carries none, or one list that it shares
// with its hits and the blows that follow from it: whoever adds a mark adds it for all of them.
class SkillLimits {
public:
    bool has(SkillLimit limit) const { return shared && shared->has(limit); }
    bool empty() const { return !shared; }
    // This list with one more mark. Where there was none it is a new one, which the running attack never sees.
    SkillLimits with(SkillLimit limit, const KorBaseInfo& info) const {
        SkillLimits list = *this;
        if (!shared) list.shared = info.arena->make<Marks>();
        list.shared->add(limit);
        return list;
    }

private:
    using Marks = Flags<SkillLimit, 6>;
    Marks* shared = nullptr;
};

// One attack, from its start to its end events.
struct Attack {
    KorSoldier* attacker;
    KorSoldier* target;  // at the end: who was hit, perhaps a protector
    KorBaseInfo& info;
    int32_t count;  // its number within the turn or the card's use, from 1
    int32_t rate;   // percent; changed only at the start
    KorSkillImpact* skill;
    KorAbilityImpact* ability;
    KorBuffImpact* buff;
    SkillLimits limits;
    HurtHandle hurt;  // in place of the hurt
    DamageAction onDamage;
    bool hit = false;              // at the end: not dodged
    KorBaseInfo* outer = nullptr;  // after the attack: the record that holds its action

    bool plain() const { return !skill && !ability && !buff; }
    void alsoHurt(HurtHandle more);  // at the start: several effects may replace the hurt, and each acts
};

// A hit about to be computed.
struct BeforeHurt {
    KorSoldier* attacker;
    KorSoldier* target;
    KorBaseInfo& info;
    PropertyAtkType atkType;
    int32_t rate;  // percent
    KorSkillImpact* skill;
    KorAbilityImpact* ability;
    KorBuffImpact* buff;
    bool isOnceAttack;  // the hit of an attack, not an extra one
};

// A hit with its damage.
struct Hurt {
    KorSoldier* attacker;
    KorSoldier* target;
    KorDamage& wd;
    KorBaseInfo& info;
    KorSkillImpact* skill;
    KorAbilityImpact* ability;
    KorBuffImpact* buff;
    bool isOnceAttack;
    SkillLimits limits;
};

// A damage or heal on its way to the HP.
struct DamageStep {
    KorDamage& wd;
    KorBaseInfo& info;
    KorSkillImpact* skill = nullptr;
    KorAbilityImpact* ability = nullptr;
    bool isOnceAttack = false;
    bool isOnceHurt = false;                  // the main hit of an attack
    int32_t trueDamage = 0;                   // collected apart from wd.hp ...
    KorAbilityImpact* trueAbility = nullptr;  // ... with the ability behind it
    int32_t lostHp = 0;                       // once the HP changed
};

struct Death {
    KorSoldier* soldier;
    KorSoldier* attacker;
    KorDamage& wd;
    KorBaseInfo& info;
};

struct BuffChange {
    KorBuffUser* holder;
    KorSoldier* soldier;  // the holder, null for a side's buff
    KorBuffImpact* buff;
    bool isAdd;
    KorDamage& wd;
    KorBaseInfo& info;
    KorImpact* cause;
};

// May this buff come to a fighter?
struct BuffGate {
    KorSoldier* soldier;
    const KorBuffData& buff;
    KorDamage* wd;  // null: added silently
    KorBaseInfo& info;
};

struct ShieldChange {
    KorSoldier* soldier;
    int32_t value;
    KorBaseInfo& info;
    bool isNormalAttack;
};

struct Move {
    KorSoldier* soldier;
    int32_t oldpos, nowpos;
    const List<XyNode>& path;
    KorBaseInfo& info;
    KorMoveFlag flag;
    KorSoldier* from;  // who forced it
};

struct TerrainChange {
    KorMapGird* grid;
    KorMapGirdType oldtype, newtype;
    KorSoldier* creater;
    int32_t count;  // rounds; an effect may change it before the terrain is laid
    KorBaseInfo& info;
};

struct CardPlay {
    KorSoldier* soldier;  // its user
    KorSkillImpact* skill;
    KorRoundInfo& info;  // follows the card's own record
    Rounds& rounds;      // all records of the play
};

struct CardGain {
    KorSkillImpact* skill;
    KorBaseInfo& info;
    KorDamage& wd;
};

struct CardLoss {
    KorPlayer* player;
    KorSkillImpact* skill;
    KorBaseInfo& info;
};

struct Spawn {
    KorSoldier* creater;
    Soldiers& soldiers;
    KorBaseInfo& info;
    CreatType type;
    bool isFromCreate;
    bool isCreateBySoldier;
};

// Someone may step in for a fighter under attack.
struct TargetChange {
    KorSoldier* soldier;  // who is attacked
    KorSoldier* attacker;
    KorBaseInfo& info;
    KorSoldier* target = nullptr;  // who takes its place
};

// A hit added a buff.
struct HitBuff {
    KorBuffImpact* buff;  // null: refused
    KorSkillImpact* skill;
    KorBaseInfo& info;
    KorDamage& wd;
};

// clang-format off

// The hooks that fighters and sides pass on to their effects. A class is asked only those that it overrides.
#define KORVANE_HOOKS(X) \
    X(AfterStartCombat) X(OnBeforeEnterRound) X(OnEnterRound) X(OnAfterEnterRound) X(OnExitRound) X(GetActionCount) \
    X(GetAttackCount) X(GetExEnterroundTime) X(GetDuoFaCount) X(IsSpecialFindTarget) X(SpecialWayGetTarget) \
    X(SpecialAttackType) X(LineAttack) X(OnBeattackChangeTarget) X(OnStartAttack) X(OnAfterOnceAttack) \
    X(OnEndAttack) X(OnCombatSoldierEndAttack) X(OnEndBeAttack) X(OnOnceAttackCrit) X(OnCombatSoldierHurtsCrit) \
    X(GetPropertyAtkType) X(OnBeforeHit) X(OnBeforeBeHit) X(OnAfterCalculateDamage) X(OnProcessKorDamage) \
    X(OnHitTarget) X(OnHurtResult) X(OnDodge) X(OnBeHit) X(OnAfterBeHit) X(OnAfterBeHurt) X(OnAfterHurt) X(OnCrit) \
    X(OnHitTargetAddBuff) X(HitTargetOnAddBuff) X(OnKill) X(GetExtraAtk) X(GetExMagicDefense) X(GetExtraProperty) \
    X(GetExtraJianSheRate) X(OnBearDamageBefore) X(OnYiChangDamageAdd) X(OnYiChangDamageSub) X(OnDamageAdd) \
    X(OnDamageSub) X(OnNatureDamageAdd) X(OnNatureDamageSub) X(OnAttackRangeDamageAdd) X(OnAttackRangeDamageSub) \
    X(OnSkillAbilityDamageAdd) X(OnSkillAbilityDamageSub) X(ZhenShiDamageAdd) X(ZhenShiDamageSub) \
    X(OnCareerDamageSub) X(OnCauseHP) X(OnBearHp) X(OnDelayHp) X(OnBearSP) X(OnPoDun) X(OnSPChange) X(OnHpChange) \
    X(OnSoldierHpChange) X(OnDie) X(OnCombatSoldierDie) X(CanLianHun) X(CanAddBuff) X(OnBuffChange) \
    X(OnTeamBuffChange) X(BuffMaxRoundEX) X(GetProperty) X(GetAddAttackRange) X(GetAddMoveRange) X(ProhibitGoTurn) \
    X(ProhibitUseSkill) X(ProhibitAttack) X(ProhibitWalk) X(ProhibitBeMove) X(ProhibitBeTakenAway) \
    X(ProhibitXiaoHuiCard) X(IsYinShen) X(RequiredForMovement) X(OnMove) X(OnPassGrid) X(OnEnterGrid) X(OnLeaveGrid) \
    X(OnGridChange) X(OnSetMapGrid) X(UseSkill) X(UseSkillMayFail) X(GetExtraMP) X(GetExtraSkillImpact) \
    X(AddSkillCost) X(OnSkillImpactGet) X(OnSkillRoundGetSkill) X(OnTeamGetSkill) X(OnBeforeGetSkill) \
    X(OnPlayerUseSkillXiaoHui) X(OnSoldierCreat) X(OnCreateSoldier) X(OnNatureAttack)

// Battle-wide events. An effect hears one by overriding it, from its first moment to its end, whoever is concerned.
#define KORVANE_EVENTS(X) \
    X(actionSoldierMove) X(actionSoldierUseSkill) X(actionSoldierAddBuff) X(actionMapGirdChange) \
    X(actionSoldierStartAttack) X(actionSoldierEndAttack) X(actionSoldierEndAttackTwo) \
    X(actionSoldierHPChangeByBuff) X(actionSoldierEnterBattle) X(actionSoldierZhaoHuan) X(actionSoldierFuHuo) \
    X(actionSoldierTunshiYinBao) X(actionSoldierHitTarget) X(actionSoldierDodge) X(OnstartChangeTarget) \
    X(actionZhuiJiaDamage) X(actionSoldierAfterHurt) X(actionOnExitRound) X(actionOnComeBack) \
    X(actionSoldierBeforeOnDamage) X(actionSoldierFuHuoClearBuff) X(actionSoldierDelayHP) X(actionBeforeAddSP) \
    X(actionSpChange) X(actionYiChangDamageAdd) X(actionBeforeAddBuff)

// clang-format on

#define KORVANE_NAME(n) n,
enum class Hook : uint8_t { KORVANE_HOOKS(KORVANE_NAME) count };
enum class Event : uint8_t { KORVANE_EVENTS(KORVANE_NAME) count };
#undef KORVANE_NAME

using HookSet = Flags<Hook, static_cast<int32_t>(Hook::count)>;
using EventSet = Flags<Event, static_cast<int32_t>(Event::count)>;

}  // namespace Korvane
