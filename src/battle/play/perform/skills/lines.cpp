// Skills that hit all along a line. When a record carries the skill's own mark, the line doesn't start at the user,
// who then doesn't move, but at the skill's first position.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/perform/skills/rays.h"
#include "battle/play/perform/skills/skill_nodes.h"

namespace game {
namespace {

namespace Grid = BattleFormationHelper;

// From where that point of the user is when the bullet leaves.
void aimFrom(CommonBulletNode& bullet, const BattleActor& user, ActorPlace place, engine::Vec3 heading) {
    // With a model the path starts at its transform and takes a bare offset; without one it takes
    // two fixed points, so the start has to be added to the end. Mixing up the two forms sends the
    // bullet to the wrong place.
    if (const Actor* model = user.OwnerActor())
        bullet.SetBulletPath(&model->GetPointTrans(place), heading * rayLength);
    else
        bullet.SetBulletPath(user.GetPos(place), user.GetPos(place) + heading * rayLength);
}

// One line. The second position of a positioned one is a direction.
class LineSkillNode : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // The base sorts the hits by fighter into actorDamagePerform, where Line finds them later. The
    // records are copied as well, because PrepareEffect needs them in OnEnter.
    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        SkillNodeBase::AddDamageListNode(damages, actions);
        mDamage = damages;
        isEffect = IsPositioned(damages);
    }

protected:
    // Builds the part that runs along the line and takes its hits out of actorDamagePerform.
    // OnEnter calls it with a null target when none is found; mActor may be null only when
    // isEffect is set.
    virtual NodePtr Line(const BattleActor* target) = 0;
    // Without a position this reads mActor, so OnEnter has to turn back before Line when there is
    // no user.
    int StartCell() const { return isEffect ? Grid::HomeCourtPos(releaseEffectPos[0]) : mActor->RawPos; }
    int PositionedDir() const { return Grid::HomeCourtDir(releaseEffectPos[1]); }
    bool isEffect = false;  // positioned

private:
    void OnEnter() override {
        // Success is set first, so the early return below ends the skill as succeeded too.
        Succeed();
        if (!isEffect && !mActor) return;
        const BattleActor* target = ActorOf(mTargetID);
        if (!isEffect) Face(target);
        // A positioned line gets a plain parallel node in place of the swing, which keeps the user
        // still.
        Owned<ContainerNode> carrier = isEffect ? ParallelNode::Get() : Swing();
        carrier->AddNode(Line(target));
        DoTrigger(Sequence(PrepareEffect(mDamage), std::move(carrier)));
    }

    DamageList mDamage;
};

// A bullet runs through all that stand in its way.
class LineEffectAttackNode final : public LineSkillNode {
public:
    using LineSkillNode::LineSkillNode;

private:
    // Puts the hits of each fighter on the bullet under that fighter, so the flight decides when
    // they play. Aimed at a target, the heading is the exact one between the two fighters, not one
    // of the grid's eight; without a target it is the way the user faces.
    NodePtr Line(const BattleActor* target) override {
        Owned<CommonBulletNode> bullet = NodePool::GetNode<CommonBulletNode>();
        DressBullet(*bullet);
        if (!isEffect)
            aimFrom(*bullet, *mActor, startPlace(),
                    target ? HeadingTo(*mActor, *target) : Grid::Dir2Vector(mActor->Dir));
        else if (const engine::Object* cell = battleCtr.GetFieldPos(StartCell()))
            bullet->SetBulletPath(cell->position(), cell->position() + Grid::Dir2Vector(PositionedDir()) * rayLength);
        if (const EffectData* look = BulletRow()) RowEffect::PlaySound(look->sound);
        for (NodesByActor::Entry& hit : actorDamagePerform.TakeAll()) bullet->AddNode(hit.actor, std::move(hit.node));
        return bullet;
    }

    // The row's own place counts only if it is one on an actor. Otherwise a null row goes to
    // PlaceOn, and the bullet starts from the center.
    ActorPlace startPlace() const {
        const EffectData* own = RowEffect::Row(actiondata.bulletEffectID);
        const bool onModel = own && GameUtils::IsActorEffect(EffectPlace(own->place));
        return RowEffect::PlaceOn(onModel ? own : nullptr, ActorPlace::center);
    }
};

// Lightning is called down on one cell after the other. Who stands on none of them is hit afterwards.
class YinLeiShuNode final : public LineSkillNode {
public:
    using LineSkillNode::LineSkillNode;

private:
    // In game time, unlike the intervals of the staged skills.
    static constexpr float cellTime = 0.25f;

    NodePtr Line(const BattleActor* target) override {
        // FindMapGridByLine needs a direction number, so a target that stands off the grid's
        // directions gives the one GetDir picks, and the strikes may pass beside it.
        const int dir = isEffect ? PositionedDir() : target ? Grid::GetDir(*mActor, *target) : mActor->Dir;
        const std::vector<int> cells = Grid::FindMapGridByLine(dir, StartCell());
        Owned<ParallelNode> strikes = ParallelNode::Get();
        // The delay follows the index in the line, not the number of strikes shown. If the second
        // cell has no point, the third still waits 2 * 0.25 = 0.5, so the pace over the field
        // stays even.
        for (std::size_t i = 0; i < cells.size(); ++i)
            if (const engine::Object* point = battleCtr.GetFieldPos(cells[i]))
                strikes->AddNode(Sequence(WaitGameTimeNode(float(i) * cellTime),
                                          NodePool::GetNode<EffectShowNode>(BulletRow(), point->position()),
                                          actorDamagePerform.Take(battleCtr.GetActorByPos(cells[i]))));
        return strikes;
    }
};

// Eight bullets leave the user at once; a record's helpParam2 numbers its bullet from 1. Positioned, it is one bullet,
// and the second position is the cell that it heads for.
class MultiLineEffectNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // The bullets must exist before the records are sorted, since AddDamage checks numbers against
    // their count and AddWallDamage takes the first.
    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        isWallEffect = IsPositioned(damages);
        bullets.resize(isWallEffect ? 1 : Korvane::dirCount);
        if (isWallEffect)
            AddWallDamage(damages, actions);
        else
            AddDamage(damages, actions);
    }

private:
    // A new entry draws its bullet from the pool at once, so resize alone makes it ready to take
    // hits. A null target leaves the heading open.
    struct EffectClass {
        Owned<CommonBulletNode> bullet = NodePool::GetNode<CommonBulletNode>();
        BattleActor* target = nullptr;
    };

    // A number holds until the next one: after a record of the user's with helpParam2 = 3, an
    // unmarked record also goes to bullets[2]. Records before the first number play ahead of the
    // volley, and a number beyond the bullets, such as 9 of 8, puts its hit in noTargetNode.
    void AddDamage(const DamageList& damages, ActionList& actions) {
        std::size_t number = 0;
        for (const BattleDamage& damage : damages) {
            NodePtr hit = CreateAndDisplay(damage, actions, effects);
            // A mark on another fighter's record, such as a counter, doesn't change the number.
            if (damage.helpParam2 != 0 && damage.attacker == GetActionActorId())
                number = std::size_t(damage.helpParam2);
            if (number == 0)
                beforeNode->AddNode(std::move(hit));
            else if (number > bullets.size())
                noTargetNode.push_back(std::move(hit));
            else
                load(bullets[number - 1], damage, std::move(hit));
        }
    }

    // A hit without a fighter goes on the bullet itself. The last marked record that isn't aimed
    // at the user sets the heading, so what the user does to himself can't turn the bullet.
    void load(EffectClass& line, const BattleDamage& damage, NodePtr hit) const {
        BattleActor* target = ActorOf(damage.targeter);
        if (!target) return line.bullet->AddNode(std::move(hit));
        line.bullet->AddNode(target, std::move(hit));
        if (damage.helpParam2 != 0 && target != mActor) line.target = target;
    }

    // The skill's own records play on whom they name, the others on the main target. An own record
    // whose fighter isn't found does not fall back to the main target but goes to noTargetNode.
    void AddWallDamage(const DamageList& damages, ActionList& actions) {
        EffectClass& line = bullets.front();
        line.target = ActorOf(mTargetID);
        for (const BattleDamage& damage : damages) {
            NodePtr hit = CreateAndDisplay(damage, actions, effects);
            if (BattleActor* at = IsOwn(damage) ? ActorOf(damage.targeter) : line.target)
                line.bullet->AddNode(at, std::move(hit));
            else
                noTargetNode.push_back(std::move(hit));
        }
    }

    void OnEnter() override {
        Owned<ContainerNode> carrier = isWallEffect ? ParallelNode::Get() : Swing();
        // Shared by the whole volley, so that bullets without a target spread over directions not
        // yet taken. One call uses up at most one direction, so eight bullets don't run out of
        // them.
        FreeDirections directions;
        for (int number = 0; EffectClass & line : bullets) {
            DressBullet(*line.bullet);
            if (isWallEffect)
                aimFromCell(line);
            else if (mActor)
                aimFrom(*line.bullet, *mActor, ActorPlace::bottom,
                        line.target ? directions.TakeToward(*mActor, *line.target) : directions.TakeAny(number));
            carrier->AddNode(std::move(line.bullet));
            ++number;
        }
        if (const EffectData* look = BulletRow()) RowEffect::PlaySound(look->sound);
        // These hits are started before the carrier, as their records came before the first
        // numbered bullet.
        DoTrigger(std::move(beforeNode));
        DoTrigger(std::move(carrier));
        Succeed();
    }

    // The second cell gives only the heading; the bullet flies on through it for the full
    // rayLength. If either cell has no point on the field, the shot goes from the user to the main
    // target instead.
    void aimFromCell(EffectClass& line) const {
        const engine::Object* from = battleCtr.GetFieldPos(Grid::HomeCourtPos(releaseEffectPos[0]));
        const engine::Object* toward = battleCtr.GetFieldPos(Grid::HomeCourtPos(releaseEffectPos[1]));
        if (from && toward) {
            const engine::Vec3 heading = engine::normalized(toward->position() - from->position());
            line.bullet->SetBulletPath(from->position(), from->position() + heading * rayLength);
        } else if (mActor && line.target) {
            aimFrom(*line.bullet, *mActor, ActorPlace::bottom, HeadingTo(*mActor, *line.target));
        }
    }

    // Filled by AddDamageListNode; OnEnter moves the bullets out, so the entries can't be fired
    // twice.
    std::vector<EffectClass> bullets;
    Owned<ParallelNode> beforeNode = ParallelNode::Get();
    bool isWallEffect = false;
};

}  // namespace

SkillNodePtr NewLineEffectAttackNode(const SkillCast& cast) { return NodePool::GetNode<LineEffectAttackNode>(cast); }
SkillNodePtr NewYinLeiShuNode(const SkillCast& cast) { return NodePool::GetNode<YinLeiShuNode>(cast); }
SkillNodePtr NewMultiLineEffectNode(const SkillCast& cast) { return NodePool::GetNode<MultiLineEffectNode>(cast); }

}  // namespace game
