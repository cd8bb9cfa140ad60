// A character model in any scene: its points, clips, movement, effects and look. It comes from the ActorPool.
#pragma once
#include <map>

#include "content/particle_ctrl.h"
#include "core/animation_curve.h"
#include "core/timers.h"
#include "engine/physics/collider.h"
#include "figures/actor_animation.h"
#include "figures/actor_renderer_helper.h"
#include "figures/body_bullet_set.h"
#include "figures/ex_actor_effect.h"
#include "model/hero/effect_places.h"

namespace game {

// Whoever stands behind a model: a fighter, a figure of the formation grid.
struct IActorController {
    virtual ~IActorController() = default;
};

enum class ActorMoveType { None = 0, Move = 1, Jump = 2, Path = 3 };

struct ActorPlaceData {  // any may be missing
    REF(engine::Object, top)
    REF(engine::Object, center)
    REF(engine::Object, shoot)
    REF(engine::Object, ui)
    REF(engine::Object, weapon)
};

class Actor : public engine::Component {
public:
    using Vec3 = engine::Vec3;
    using Callback = std::function<void()>;

    DECLARE_COMPONENT(Actor)
    ActorPlaceData ActorPoints;
    BodyBulletSet BodyBullet;
    REF(engine::BoxCollider, boxCollider)  // what a finger or a bullet hits
    REF_LIST(engine::MeshRenderer, mBaseRenderer)
    REF_LIST(engine::LookAtBone, mLookatTargetList)

    engine::Handle<engine::Object> modelRoot;  // turns the body without the root
    IActorController* owner = nullptr;         // until the model goes back
    std::string PrefabName;
    int ModelID = 0;  // the row it was taken for

    void Reset();  // when it is handed out
    void Clear();  // when it is given back: all it does ends, and nobody is told

    // ---- points
    engine::Object& GetPointTrans(ActorPlace place) const;  // the root, where it has no such point
    Vec3 GetPos(ActorPlace place) const { return GetPointTrans(place).position(); }
    Vec3 GetRotationForward() const { return object().forward(); }

    // ---- clips
    void PlayAnim(PlayAnimInfo info);
    void PlayAnim(std::string name, float speed = 1, AnimEvent event = {}, AnimFinish finish = {});
    void PlayAnimOnce(std::string name, float speed = 1, AnimEvent event = {}, AnimFinish finish = {});  // then idle
    void PlayAnimLoop(std::string name, float speed = 1);
    void Move() { PlayAnimLoop("move"); }
    void Idle();
    void Freeze();
    void FreezeAfter(float realSeconds);
    bool IsFreeze() const { return AniCtr->GetFreeze(); }
    void StopAni() { AniCtr->Stop(); }
    void SetAniIdle(const std::string& name);  // empty: the usual one
    const std::string& GetIdleName() const { return AniCtr->IdleAnimation(); }
    const std::string& CurrAnimation() const { return AniCtr->CurrAnimation(); }
    bool HasAnim(const std::string& name) const { return AniCtr->HasAnim(name); }
    bool IsPlayAnim(std::string_view name) const { return AniCtr->IsPlayAnim(name); }
    float GetAnimTime(const std::string& name) const { return AniCtr->GetAnimClipTime(name); }
    void UpdateMoveAnim(float speed) { AniCtr->UpdateAnimSpeed("move", speed); }
    void ClearAnimCallback(std::string_view name) { AniCtr->ClearAnimCallback(name); }
    std::shared_ptr<const engine::Clip> LoadAnimClip(const std::string& name) const;

    // ---- movement in the world. `end`: on arrival; `cancel`, for a move that has an `end`: another has replaced it.
    void MoveTo(Vec3 target, Callback end = {}, Callback cancel = {});
    void MovePath(std::vector<Vec3> points, Callback end = {}, Callback cancel = {});
    void TranslateTo(Vec3 target, Callback end = {}, Callback cancel = {});  // neither turns nor walks
    void JumpTo(Vec3 target, Callback end = {}, Callback cancel = {});
    void TryMoveCancel();  // the move itself goes on
    void OnMoveEnd();      // as if it had arrived
    void StopMotions();    // its move and its tweens, without a word to anyone
    ActorMoveType CurrMove() const { return currMove; }
    void SetSpecialSpeed(float unitsPerSecond) { mSpecialSpeed = unitsPerSecond; }
    void ClearSpecialSpeed() { mSpecialSpeed = 0; }
    void RotateTo(Vec3 direction);

    // ---- effects, by the path of their row
    ParticleCtrl* ShowEffect(ActorPlace place, const std::string& name, EffectRotation rotation, EffectAttach attach);
    void HideEffect(ParticleLoan effect);
    void ShowBuffEffect(ActorPlace place, const std::string& name, EffectRotation rotation, EffectAttach attach);
    void HideBuffEffect(const std::string& name) { hide(effectTab, name); }
    void HideBuffEffectAll();
    bool HasBuffEffect() const { return !effectTab.empty(); }
    void ShowBodyBuffEffect(ActorPlace place, const std::string& name, EffectRotation rotation, EffectAttach attach);
    void HideBodyBuffEffect(const std::string& name) { hide(bodyEffectTab, name); }
    void SetExEffect(ExActorEffect::EffectType type, int stacks);
    void ClearExEffect(ExActorEffect::EffectType type);
    void ClearAllExEffect();
    void ClearAllEffect();  // the look too

    // ---- look and bones
    const std::vector<engine::Handle<engine::MeshRenderer>>& GetRenderer();
    ActorRendererHelper& GetRenderHelper();
    void SetRenderState(RendererState state) { GetRenderHelper().ChangeBaseState(state); }
    void Highlight(bool active);
    void ActiveLookatTarget(engine::Object* target);
    void InActiveLookatTarget();

    // ---- none: no part of it flies
    std::optional<BodyBulletSet> GetBodyBullet() const;
    std::optional<BodyBulletSet> GetNewBodyBullet() const;  // for a flight of a copy

    void onCreated() override;
    void onUpdate() override;

private:
    using EffectTab = std::map<std::string, ParticleLoan>;
    struct AttachPrrticle {
        ParticleLoan particle;
        engine::Handle<engine::Object> attachPoint;
        bool attached() const { return particle && attachPoint == particle->object().parent(); }
    };
    void hide(EffectTab& table, const std::string& name);
    void beginMove(ActorMoveType type, Vec3 target, bool forward, Callback end, Callback cancel);
    void stepWalk();
    void stepJump();

    engine::Handle<ActorAnimation> AniCtr;
    TimerCtrl freezeTimer_;

    ActorMoveType currMove = ActorMoveType::None;
    bool bForwardMove = false;
    Vec3 mMoveTarget{0}, mJumpBeginPos{0};
    Callback mMoveCB, mMoveCancel;
    std::vector<Vec3> mMovePath;
    std::size_t mPathIndex = 0;
    float mSpecialSpeed = 0;
    AnimationCurve curve;  // a jump's height over its way

    std::optional<ActorRendererHelper> mRenderCtr;
    EffectTab effectTab, bodyEffectTab;
    std::vector<AttachPrrticle> mAttachList;
    std::map<ExActorEffect::EffectType, std::unique_ptr<ExActorEffect>> mExEffectTab;
};

}  // namespace game
