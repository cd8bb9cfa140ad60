// Wheels fly out across the field and back to the user, and hit on both ways.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/perform/skills/rays.h"
#include "battle/play/perform/skills/skill_nodes.h"

namespace game {
namespace {

// One bullet makes both flights, so it arrives twice. Hits for the way out are in the base's
// hits_, those for the way back in backHits_, and returning_ says which group a fighter it meets
// gets.
class StarWheelBulletNode final : public CommonBulletNode {
public:
    StarWheelBulletNode() { SetBulletPathTrail(BulletPathTrail::cycle, 0); }
    void SetBackPos(Vec3 back) { mBackPos = back; }  // zero: its start
    void AddBackNode(BattleActor* sceneObj, NodePtr node) { backHits_.Add(sceneObj, std::move(node)); }

private:
    void OnHitActor(BattleActor& actor) override { Hit(returning_ ? backHits_ : hits_, actor); }

    // The exchange gives the old value: false on the first arrival, which only sends the wheel
    // back, true on the second, which ends it. StartAll then plays back hits that didn't start on
    // the way, so they aren't lost.
    void OnArrive() override {
        if (!std::exchange(returning_, true)) return Send(mEndPos, mBackPos != Vec3(0) ? mBackPos : mStartPos);
        mBullet->bulletEnd();
        backHits_.StartAll();
        CommonBulletNode::OnArrive();
    }

    // The base knows nothing of the back hits, so the node keeps running while any of them still
    // plays.
    ActionResult OnExcute() override {
        const ActionResult result = CommonBulletNode::OnExcute();
        return backHits_.Run() ? ActionResult::Running : result;
    }

    Vec3 mBackPos{0};
    HitGroups backHits_;
    bool returning_ = false;
};

// A record's helpParam2 marks its pass: 1 and 2 are the first wheel out and back, 3 and 4 the second, and so on.
// A record without a mark plays with the marked one before it.
class StarWheelAttackNode final : public SkillNodeBase {
public:
    // Clamped before the conversion, as a negative count would turn into a huge size; -1 gives 0
    // wheels.
    explicit StarWheelAttackNode(const SkillCast& cast)
        : SkillNodeBase(cast), Count(std::size_t(std::clamp(cast.count, 0, mostWheels))) {}

    // Marks 1, 0, 2, 3 give two wheels: 1 opens the first, 0 stays on its way out, 2 goes on its
    // way back, and 3 opens the second. A mark that opens none while there is no wheel, such as a
    // first 5, goes to noTargetNode.
    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        BattleActor* currentActor = nullptr;
        int currparam = 0;
        for (const BattleDamage& damage : damages) {
            NodePtr hit = CreateAndDisplay(damage, actions, effects);
            BattleActor* target = ActorOf(damage.targeter);
            const bool marked = target && damage.helpParam2 != 0;
            if (marked) {
                currentActor = target;
                currparam = damage.helpParam2;
                if (opensWheel(currparam)) starWheels.push_back({.target = target});
            }
            if (!starWheels.empty() && currparam % 2 == 1)
                starWheels.back().bullet->AddNode(currentActor, std::move(hit));
            else if (!starWheels.empty())
                starWheels.back().bullet->AddBackNode(currentActor, std::move(hit));
            else if (marked)
                noTargetNode.push_back(std::move(hit));
            else
                BeforeNode->AddNode(std::move(hit));
        }
        // Only adds wheels, which have no target; those that the records opened stay, even if they
        // are more than Count.
        if (starWheels.size() < Count) starWheels.resize(Count);
        mDamage = damages;
    }

private:
    static constexpr int mostWheels = 64;  // without a target, whatever a record says
    struct StarWheel {
        BattleActor* target = nullptr;
        Owned<StarWheelBulletNode> bullet = NodePool::GetNode<StarWheelBulletNode>();
    };

    // Odd marks must fit the next wheel exactly: with one thrown, 3 / 2 = 1 opens the second. An
    // even mark opens a wheel only if its way out had no record: with none thrown, 2 / 2 = 1 > 0.
    bool opensWheel(int marker) const {
        const int thrown = int(starWheels.size());
        return marker % 2 == 1 ? marker / 2 == thrown : marker / 2 > thrown;
    }

    void OnEnter() override {
        DoTrigger(std::move(BeforeNode));
        // An id that is set but whose fighter isn't found takes neither branch, and the user keeps
        // the way he faces.
        if (const BattleActor* target = ActorOf(mTargetID); !target && mTargetID == 0)
            Face(nullptr);
        else if (target && mActor)
            mActor->DoRotateTo(BattleFormationHelper::GetDir(*mActor, *target));

        Owned<ContainerNode> swing = Swing();
        FreeDirections directions;
        for (StarWheel& wheel : starWheels) {
            if (mActor) aim(wheel, directions);
            swing->AddNode(std::move(wheel.bullet));
        }
        DoTrigger(Sequence(PrepareEffect(mDamage), std::move(swing)));
        Succeed();
    }

    // Past eight wheels the free directions run out, and those without a target fly where the user
    // faces. Unlike the offset in aimFrom, the end here is a point on the field in both branches.
    void aim(StarWheel& wheel, FreeDirections& directions) const {
        const engine::Vec3 heading =
            wheel.target ? directions.TakeToward(*mActor, *wheel.target) : directions.TakeAny(mActor->Dir);
        const engine::Vec3 center = mActor->GetPos(ActorPlace::center), end = center + heading * rayLength;
        DressBullet(*wheel.bullet);
        if (const Actor* model = mActor->OwnerActor())
            wheel.bullet->SetBulletEndPos(&model->GetPointTrans(ActorPlace::center), end);
        else
            wheel.bullet->SetBulletPath(center, end);
        // The way back ends where the center was at the throw, whatever the transform at the start
        // of the path does meanwhile.
        wheel.bullet->SetBackPos(center);
        if (const EffectData* look = BulletRow()) RowEffect::PlaySound(look->sound);
    }

    const std::size_t Count;
    std::vector<StarWheel> starWheels;
    Owned<ParallelNode> BeforeNode = ParallelNode::Get();
    DamageList mDamage;
};

}  // namespace

SkillNodePtr NewStarWheelAttackNode(const SkillCast& cast) { return NodePool::GetNode<StarWheelAttackNode>(cast); }

}  // namespace game
