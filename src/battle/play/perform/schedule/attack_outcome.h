// What an attack brings about once it hits: its damages, the abilities that ride along with it, and further actions.
#pragma once
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/schedule/performances.h"

namespace game {

// What carries an ability to its target. The numbers stand in the ability table.
enum class AbilityBulletType { Normal = 0, Thunder = 1, Bullet = 2, EffectBullet = 3 };

// An ability that plays as part of an attack, and not as an action of its own.
struct AbilityPerformAddtion {
    const AbilityData* ability;
    DamageList damages;
    int effectPos;  // as the engine numbers cells
};

class AttackOutcome {
public:
    AttackOutcome(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack);

    // Takes the additions out of the actions, and puts what they set off in their place.
    void CheckAddtionAbility();
    const AbilityPerformAddtion* Bomb() const;  // an addition that throws one
    bool HasDamages() const;                    // of its own or of its additions

    // Takes out the side hits that show while the attack is still on its way.
    NodePtr TakePreActionDamages(HitEffects effects);
    // The damages, then the actions. None when there is nothing. A bomb's queue, if given, gets the additions' damages.
    NodePtr Queue(HitEffects effects, BattleQueueNode* bombQueue = nullptr);
    // The additions' lightnings and effects.
    void AddAbilityEffectPerform(ContainerNode& container, BattleActor& actor, BattleActor* target) const;

    DamageList damages;
    ActionList& actions;
    std::vector<AbilityPerformAddtion> additions;
    bool multiHit = false;  // one of its abilities shoots for it
    Claim claim;            // of the whole attack

private:
    void AddAbilityDamagePerform(BattleQueueNode& queue, const DamageList& normal, HitEffects effects);

    BattleSchedule& schedule_;
    const std::int64_t attacker_, target_;
};

}  // namespace game
