#include "battle/play/perform/moves/teleport_nodes.h"

#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/bullets/bullet.h"
#include "battle/play/perform/moves/timed_node.h"
#include "content/particle_pool.h"
#include "core/game_setting.h"
#include "engine/base/log.h"
#include "engine/scene/tween.h"
#include "model/rows.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

constexpr int portalEffect = 422, otherWorldEffect = 434;  // the second leads off the field, and back onto it
constexpr int offField = -1;
constexpr float FlyTime = 1, growTime = 0.9f, tinyScale = 0.01f;

int unlessSkipped(int effect) { return GameSetting::IsEffectSkip ? 0 : effect; }

// A teleport doesn't wait for the move before it, which would still take the model to its own cell.
void endEarlierMove(const BattleActor& actor) {
    if (Actor* model = actor.OwnerActor()) model->OnMoveEnd();
}

// One fighter's way through portals. Whenever it ends, the fighter is left as the registry has it.
class Passage {
public:
    explicit Passage(BattleActor& actor) : actor_(actor) {}
    Passage(const Passage&) = delete;
    ~Passage() { Settle(); }

    // The model shrinks at once, and drifts into the portal if there is one. True: there is.
    bool Leave(int effect, float driftSeconds) {
        underWay_ = true;
        endEarlierMove(actor_);
        actor_.SetUIView(false);
        engine::Object* model = actor_.Model();
        if (!model) return false;
        model->setLocalScale(engine::Vec3(tinyScale));
        if (!open(effect, model->position())) return false;
        actor_.SetBuffEffectView(false);
        if (driftSeconds > 0) motions_.push_back(&engine::tween::move(*model, anchor(), driftSeconds));
        return true;
    }

    void Vanish() {
        stop();
        actor_.ShowActor(false);
    }

    // It grows out of a portal on its cell.
    void Arrive(int effect, float growSeconds, float driftSeconds) {
        underWay_ = true;
        const engine::Object* point = cell();
        engine::Object* model = actor_.Model();
        if (!point || !model || !actor_.IsActive()) return;
        model->setPosition(open(effect, point->position()) ? anchor() : point->position());
        actor_.ShowActor(true);
        motions_.push_back(&engine::tween::scale(*model, actor_.ScaleVector(), growSeconds));
        motions_.push_back(&engine::tween::move(*model, point->position(), driftSeconds));
    }

    void Settle() {
        stop();
        if (!std::exchange(underWay_, false)) return;
        const engine::Object* point = cell();
        if (engine::Object* model = actor_.Model(); model && point) {
            model->setLocalScale(actor_.ScaleVector());
            // Unless a push has taken it over meanwhile.
            if (actor_.OwnerActor()->CurrMove() == ActorMoveType::None) model->setPosition(point->position());
        }
        actor_.ShowActor(point && actor_.IsActive());
        if (!point) return;
        actor_.SetBuffEffectView(true);
        if (!actor_.HasBuff(Korvane::BuffType::SiGe)) actor_.SetUIView(true);
    }

    // Out of sight for good: nothing brings it back.
    void Abandon() {
        Vanish();
        underWay_ = false;
    }

private:
    const engine::Object* cell() const { return BattleFieldController::Inst().GetFieldPos(actor_.RawPos); }

    bool open(int effect, engine::Vec3 at) {
        if (const EffectData* portal = row<EffectData>(effect))
            portal_ = BattleFieldController::Inst().CreateEffectParticle(nullptr, portal->path, EffectPlace::fullscreen,
                                                                         EffectRotation::World, EffectAttach::NoAttach);
        if (portal_) portal_->object().setPosition(at);
        return bool(portal_);
    }
    engine::Vec3 anchor() const {
        const engine::Object* first = portal_->object().child(0);
        return (first ? *first : portal_->object()).position();
    }
    void stop() {
        portal_.Revert();
        for (const engine::Handle<engine::tween::Motion>& motion : std::exchange(motions_, {}))
            if (motion) motion->kill();
    }

    BattleActor& actor_;
    ParticleLoan portal_;
    std::vector<engine::Handle<engine::tween::Motion>> motions_;
    bool underWay_ = false;
};

// For a fighter that can't be seen going there.
void placeAtOnce(BattleActor& actor, int cell) {
    BattleFieldController& field = BattleFieldController::Inst();
    endEarlierMove(actor);
    field.MoveActorPos(actor, cell);
    if (const engine::Object* point = field.GetFieldPos(cell); point && actor.Model())
        actor.Model()->setPosition(point->position());
}

struct TeleportStyle {
    bool waitsForIdle = false;
    bool soulFlies = false;
    BattleActor* replaced = nullptr;  // stands on the target cell, and vanishes as the other arrives
};

class TeleportNode final : public TimedNode {
public:
    TeleportNode(BattleActor& actor, int cell, TeleportStyle style)
        : actor(actor), targetIndex(cell), style_(style), passage_(actor) {}

private:
    static constexpr int bulletid = 64;
    static constexpr float speed = 5;
    static constexpr float longestWaitForIdle = 5;

    void OnEnter() override { enteredAt_ = engine::clock().time(); }

    ActionResult OnExcute() override {
        if (!isstart && mayStart()) StartNode();
        return TimedNode::OnExcute();
    }

    bool mayStart() const {
        const Actor* model = actor.OwnerActor();
        return !style_.waitsForIdle || !actor.CanPerform() || !model || model->IsFreeze() ||
               model->IsPlayAnim(model->GetIdleName()) || engine::clock().time() - enteredAt_ > longestWaitForIdle;
    }

    void StartNode() {
        isstart = true;
        BattleFieldController& field = BattleFieldController::Inst();
        const bool fromOffField = actor.RawPos == offField;
        if (style_.replaced) field.RemoveActorOnPos(*style_.replaced);
        if (!actor.Model() || !(fromOffField || actor.CanPerform())) {
            placeAtOnce(actor, targetIndex);
            actionResult = ActionResult::Failure;
            return;
        }
        field.MoveActorPos(actor, targetIndex);
        if (fromOffField) return OnInBegin(otherWorldEffect);

        const engine::Vec3 from = actor.Model()->position();
        const int portal = unlessSkipped(targetIndex == offField ? otherWorldEffect : portalEffect);
        const bool portalShown = passage_.Leave(portal, style_.soulFlies ? 0 : FlyTime);
        if (const engine::Object* to = field.GetFieldPos(targetIndex); style_.soulFlies && portalShown && to)
            ReleaseBullet(from, to->position());
        else
            after(style_.soulFlies ? 0 : FlyTime, [this] { OnOutEnd(); });
    }

    void ReleaseBullet(engine::Vec3 from, engine::Vec3 to) {
        const EffectData* soul = row<EffectData>(bulletid);
        const float height = soul ? soul->isParabolic : 0;
        bullet =
            Bullet::NewBullet({EffectPath(soul && !soul->path.empty() ? soul->path : "xiaoyanqiu_bullet")}, to - from);
        bullet->Send(height > 0 ? Bullet::BulletPathTrail::parabola : Bullet::BulletPathTrail::line, from, to, height,
                     speed, {}, [this] { OnOutEnd(); });
    }

    void OnOutEnd() {
        passage_.Vanish();
        if (targetIndex == offField)
            actionResult = ActionResult::Success;
        else
            OnInBegin(portalEffect);
    }

    void OnInBegin(int portal) {
        if (!BattleFieldController::Inst().GetFieldPos(targetIndex)) {
            engine::error("Cant move to target point:", targetIndex);
            actionResult = ActionResult::Failure;
            return;
        }
        if (style_.replaced) {
            Passage gone(*style_.replaced);
            gone.Leave(0, 0);
            gone.Abandon();
        }
        passage_.Arrive(unlessSkipped(portal), growTime, FlyTime);
        after(FlyTime, [this] { actionResult = ActionResult::Success; });
    }

    BattleActor& actor;
    const int targetIndex;
    const TeleportStyle style_;
    Passage passage_;
    std::unique_ptr<Bullet> bullet;
    double enteredAt_ = 0;
    bool isstart = false;
};

class EffectTeleportNode final : public TimedNode {
public:
    EffectTeleportNode(BattleActor& actor, int cell, const EffectData* effect, float waitTime)
        : actor(actor), targetIndex(cell), showEffect(effect), waitTime(waitTime), passage_(actor) {}

private:
    void OnEnter() override {
        if (!actor.CanPerform()) {
            if (targetIndex != offField) placeAtOnce(actor, targetIndex);
            actionResult = ActionResult::Failure;
            return;
        }
        flash();
        passage_.Leave(0, 0);
        passage_.Vanish();
        if (targetIndex != offField) BattleFieldController::Inst().MoveActorPos(actor, targetIndex);
        if (waitTime > 0)
            after(waitTime, [this] { appear(); });
        else
            appear();
    }
    void appear() {
        passage_.Settle();
        actor.DoRotateTo(actor.Dir);
        flash();
        actionResult = ActionResult::Success;
    }
    void flash() {
        if (showEffect && !GameSetting::IsEffectSkip)
            BattleFieldController::Inst().CreateEffectParticle(&actor, *showEffect);
    }

    BattleActor& actor;
    const int targetIndex;
    const EffectData* showEffect;
    const float waitTime;
    Passage passage_;
};

class ExchangeNode final : public PerformNode {
public:
    ExchangeNode(BattleActor& a, BattleActor* b, int cellA, int cellB)
        : actorA(a), actorB(b), targetIndexA(cellA), targetIndexB(cellB) {}

private:
    void OnEnter() override {
        const bool able = actorB && actorA.CanPerform() && actorB->CanPerform() && actorA.Model() && actorB->Model();
        actionResult = able ? ActionResult::Success : ActionResult::Failure;
        if (actorB) placeAtOnce(*actorB, targetIndexB);
        placeAtOnce(actorA, targetIndexA);
        if (!able) return;
        const engine::Quat rotationA = actorA.Model()->rotation();
        actorA.Model()->setRotation(actorB->Model()->rotation());
        actorB->Model()->setRotation(rotationA);
    }

    BattleActor &actorA, *actorB;
    const int targetIndexA, targetIndexB;
};

class FailedExchangeNode final : public TimedNode {
public:
    FailedExchangeNode(BattleActor& a, BattleActor* b) : actorA(a), actorB(b) {}

private:
    static constexpr float returnTime = 0.5f;

    void OnEnter() override {
        if (!actorB || !actorA.CanPerform() || !actorB->CanPerform()) {
            actionResult = ActionResult::Failure;
            return;
        }
        for (BattleActor* actor : {&actorA, actorB}) passages_.emplace_back(*actor).Leave(portalEffect, 0);
        after(0, [this] { comeBack(); });
    }
    void comeBack() {
        for (Passage& passage : passages_) {
            passage.Vanish();
            passage.Arrive(otherWorldEffect, returnTime, returnTime);
        }
        after(returnTime, [this] { actionResult = ActionResult::Success; });
    }

    BattleActor &actorA, *actorB;
    std::deque<Passage> passages_;
};

}  // namespace

NodePtr BattleTeleportNode(BattleActor& actor, int cell) {
    return NodePool::GetNode<TeleportNode>(actor, cell, TeleportStyle{});
}
NodePtr BattleTeleportTwoNode(BattleActor& actor, int cell) {
    return NodePool::GetNode<TeleportNode>(actor, cell, TeleportStyle{.waitsForIdle = true});
}
NodePtr BattleYouHunTeleportNode(BattleActor& actor, int cell) {
    return NodePool::GetNode<TeleportNode>(actor, cell, TeleportStyle{.soulFlies = true});
}
NodePtr BattleEffectTeleportNode(BattleActor& actor, int cell, const EffectData* effect, float waitTime) {
    return NodePool::GetNode<EffectTeleportNode>(actor, cell, effect, waitTime);
}

NodePtr BattleChangeSoldierNode(BattleActor& a, BattleActor* b, int cellA) {
    if (!b || b == &a) return BattlePosChangeNode(a, nullptr, cellA, offField);
    return NodePool::GetNode<TeleportNode>(a, cellA, TeleportStyle{.replaced = b});
}
NodePtr BattlePosChangeNode(BattleActor& a, BattleActor* b, int cellA, int cellB) {
    return NodePool::GetNode<ExchangeNode>(a, b, cellA, cellB);
}
NodePtr BattleNoChangePosNode(BattleActor& a, BattleActor* b) { return NodePool::GetNode<FailedExchangeNode>(a, b); }

}  // namespace game
