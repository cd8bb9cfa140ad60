// The bases of the skills and abilities that have a choreography of their own. A node comes from factories.h, gets its
// damages, then its actions, and is queued. Its OnEnter begins the show, which releases each fighter's display when the
// hit is seen and at last stores Success. The node ends when all that was released has played, and after it the rest.
#pragma once
#include <string>

#include "battle/play/perform/battle_schedule.h"
#include "battle/play/perform/hit_groups.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

class CommonBulletNode;

class CastNode : public PerformNode {
public:
    // A creation that has to play before a damage is taken out of `actions`.
    virtual void AddDamageListNode(const DamageList& damages, ActionList& actions);
    virtual void AddActionListNode(ActionList& actions);

protected:
    enum class Join { InTurn, Together };  // how two records on one fighter play
    CastNode(BattleSchedule& schedule, BattleActor* actor, HitEffects effects, Join join);

    // ---- while it is built
    NodePtr Display(const BattleDamage& damage, HitEffects shown);
    // The same behind the creation of its target, if that is among the actions. Look the target up afterwards.
    NodePtr CreateAndDisplay(const BattleDamage& damage, ActionList& actions, HitEffects shown);
    NodePtr QueueOf(ActionList& actions);
    NodePtr QueueOf(NFMsg::BattleAction& action);
    BattleActor* ActorOf(std::int64_t soldier) const;  // none: not on the field
    std::int64_t GetActionActorId() const;

    // ---- the show
    struct Cast {
        std::string clip;
        std::function<void()> release;                           // at the clip's first event, else when it ends
        enum class Then { Hold, Idle, Once } then = Then::Idle;  // Once: played as a clip that returns by itself
        std::function<void()> end{};
    };
    // Both calls come exactly once, after ten game seconds at the latest. Without a clip or a user that can act: now.
    void PlayCast(Cast cast);
    void PlayClip(Cast cast);  // the same, whether the user can act or not
    bool CanAct() const;
    void Idle() const;                           // if it can act
    void Face(const BattleActor* target) const;  // none: along the user's facing
    void DoTrigger(NodePtr node);
    void RunBeside(NodePtr node);            // holds back the end, and nothing else
    bool Release(const BattleActor* actor);  // false: no display waited for it
    void ReleaseAll();
    void DoAllNoTargetNode();
    bool IsTriggerEmpty() const { return mListTrigger.empty(); }
    void Succeed() { actionResult = ActionResult::Success; }
    void Fail();  // what hasn't been released is never shown

    ActionResult OnExcute() override;
    void ResetData() override;
    virtual void OnStep() {}  // every frame before the released nodes run, unless it has failed

    BattleSchedule& schedule;
    BattleFieldController& battleCtr;
    BattleActor* const mActor;
    const HitEffects effects;
    NodesByActor actorDamagePerform;    // displays that wait
    std::vector<NodePtr> noTargetNode;  // play after the show

private:
    void releaseCast();
    void endCast(bool cancelled);
    ActionResult complete();

    const Join join_;
    std::vector<NodePtr> mListTrigger, mDamageTrigger;
    Cast cast_;
    double castDeadline_ = 0;  // game time; 0: no clip is waited for
};

struct SkillCast {
    BattleSchedule& schedule;
    BattleActor* user;
    const SkillData& skill;
    const SkillActionData& action;
    std::int64_t target, protector;  // 0: none
    int count;                       // of wheels
};

class SkillNodeBase : public CastNode {
public:
    explicit SkillNodeBase(const SkillCast& cast);
    // Of a line skill that doesn't start at its user: the first cell, and where the line heads,
    // numbered as the engine does.
    void SetPos(const std::vector<int>& positions);

protected:
    bool IsOwn(const BattleDamage& damage) const { return damage.helpParam2 == mSkill.id; }  // marked by the skill
    bool IsPositioned(const DamageList& damages) const;
    Owned<ContainerNode> Swing(BattleActor* target = nullptr) const;  // turns to a target
    std::string ClipOr(const char* otherwise) const;
    void ShowReleaseEffects() const;  // whatever the player's setting
    NodePtr PrepareEffect(const DamageList& damages) const;

    // ---- its bullet: the action row's, else the user's
    const EffectData* BulletRow() const;
    float BulletSpeed() const;
    void DressBullet(CommonBulletNode& bullet) const;

    const SkillData mSkill;  // a copy: attacks without a card pass a changed row
    const SkillActionData& actiondata;
    const std::int64_t mTargetID, mProtectorID;
    std::vector<int> releaseEffectPos;
};

struct AbilityCast {
    BattleSchedule& schedule;
    BattleActor* owner;
    const AbilityData& ability;
};

class AbilityNodeBase : public CastNode {
public:
    explicit AbilityNodeBase(const AbilityCast& cast);

protected:
    const AbilityData& mAbility;
    const SkillActionData* const action;  // may be none
};

}  // namespace game
