// Which skills and abilities have a node of their own, and what their rows say about effects.
// Wherever a row or a fighter is a pointer, there may be none; an id of 0 is no effect.
#pragma once
#include "battle/engine/core/ids.h"
#include "battle/play/perform/attacks/skill_node_base.h"

namespace game {

// How a skill is shown. The numbers stand in the action table.
enum class SkillActionType {
    Normal = 0,
    Bullet = 1,
    BulletLine = 2,
    HaoHanXingChen = 3,  // stars fall on a sector
    TanShe = 4,          // bounces
    ShiJianZhiYI = 5,    // a volley of swords
    Thunder = 6,
    LunHuiZhiRen = 7,  // a fan of arrows
    ImmediatelyThunder = 8,
    SelfThunder = 9,
    ZhiLiaoBo = 10,  // a healing wave that hops
    FuLu = 11,       // a hook
    ShiZu = 12,      // a bullet that comes back from the target
    ActorBulletLine = 13,
};

namespace BattleSkillFactor {

// None: it is shown as a plain attack.
Owned<SkillNodeBase> GetPerformNode(BattleSchedule& schedule, BattleActor* user, const SkillData* skill,
                                    std::int64_t target, std::int64_t protector, int count);

const SkillActionData* GetAction(const SkillData* skill);
SkillActionType GetActionType(const SkillData* skill);
bool useModelAttackType(const SkillData* skill);
float GetDamageDelay(const SkillData* skill);
int GetDamageEffectId(const BattleActor* actor, const SkillData* skill);  // the actor's only without a skill
int GetHealEffectId(const BattleActor* actor, const SkillData* skill);
int GetBulletEffectId(const BattleActor* actor, const SkillData* skill);
int GetFirstReleaseEffectId(const BattleActor* actor, const SkillData* skill);

// The effect on one who is hit, lasting at least 0.2 real seconds. None for id 0.
NodePtr GetDamageEffectNode(std::int64_t attacker, BattleActor* target, int effect);

}  // namespace BattleSkillFactor

namespace BattleAbilityFactory {

enum class AbilityPerformType {
    Normal = 0,
    FireRing = 1,
    EffectAttack = 2,
    SeqBulletAppend = 3,
    MultiBullet = 4,
    MultiTargetBullet = 5,
    TanSheThunder = 6,  // chain lightning
};

AbilityPerformType GetPerformType(const AbilityData& ability);
AbilityPerformType GetPerformType(Korvane::AbilityType type);  // knows neither fire ring nor chain lightning
// None: it is shown as a plain attack.
Owned<AbilityNodeBase> GetPerformNode(BattleSchedule& schedule, BattleActor* owner, const AbilityData* ability);

// The ability's own, else its action row's.
int GetBulletEffectId(const AbilityData* ability);
int GetDamageEffectId(const AbilityData* ability);
int GetHealEffectId(const AbilityData* ability);
const std::vector<int>& GetReleaseEffectId(const AbilityData* ability);

}  // namespace BattleAbilityFactory

}  // namespace game
