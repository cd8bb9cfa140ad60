// A fighter's model and its head display.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/screen/overlay/battle_head_ui.h"
#include "content/language_manager.h"
#include "content/particle_pool.h"
#include "core/event_bus.h"
#include "core/generator_type.h"
#include "core/scene_helpers.h"
#include "engine/base/log.h"
#include "engine/scene/tween.h"
#include "figures/actor_pool.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

BattleActor* BattleActor::Of(const Actor* model) { return model ? dynamic_cast<BattleActor*>(model->owner) : nullptr; }

void BattleActor::CreateActorModel() {
    if (mModel->actorPath.empty()) return engine::error(" model path null :", mModel->id);
    mActor = ActorPool::Instance().GetModelActor(*mModel);
    if (!mActor) return;
    IsModelView = IsLoadEnd = true;
    mActor->owner = this;
    Model()->setLocalScale(ScaleVector());
    Model()->setName(std::to_string(ID));
}

void BattleActor::RecycleActorModel() { ActorPool::Instance().RevertModelActor(std::exchange(mActor, {})); }

// The new one stands on the fighter's cell, and is as hidden as the old one.
void BattleActor::exchangeModel(const ModelData& row) {
    const bool hidden = mActor && !IsModelView;
    const Vec3 facing = mActor ? mActor->GetRotationForward() : BattleFormationHelper::Dir2Vector(Dir);
    if (mActor) mActor->StopAni();  // whoever waits for its clip is told
    RecycleActorModel();
    mModel = &row;
    CreateActorModel();
    if (!mActor) return;
    if (const engine::Object* point = BattleFieldController::Inst().GetFieldPos(RawPos))
        Model()->setPosition(point->position());
    mActor->RotateTo(facing);
    ShowActor(!hidden);
    ReBindUIPos();
}

// ---- place

engine::Object* BattleActor::UITran() const { return mActor ? &mActor->GetPointTrans(ActorPlace::ui) : nullptr; }

engine::Vec3 BattleActor::GetPos(ActorPlace place) const {
    if (mActor) return mActor->GetPos(place);
    const engine::Object* point = BattleFieldController::Inst().GetFieldPos(RawPos);
    return point ? point->position() : Vec3(0);
}

void BattleActor::BattleBegin(const engine::Object* point) {
    if (!mActor) return;
    if (point) {
        Model()->setPosition(point->position());
        Model()->setRotation(point->rotation());
    }
    Model()->setLocalScale(ScaleVector());
    Idle();
}

void BattleActor::InitDir(int dir) {
    Dir = dir;
    DoRotateTo(dir);
}

void BattleActor::DoRotateTo(int dir) {
    if (mActor) mActor->RotateTo(BattleFormationHelper::Dir2Vector(dir));
}

// ---- look

void BattleActor::ShowActor(bool shown) {
    IsModelView = shown;
    Utils::SetActive(Model(), shown);
}

void BattleActor::SetModelView(bool shown) {
    ShowActor(shown);
    showHeadDisplay();
}

void BattleActor::Idle(bool rebirth) {
    if (!mActor) return;
    const bool frozen = FindFreezeEffect();
    if (frozen && !rebirth) return mActor->Freeze();
    mActor->Idle();
    if (frozen) mActor->FreezeAfter(0.3f);  // when it has got up
}

bool BattleActor::HasAnimClip(const std::string& name) const { return bActive && mActor && mActor->HasAnim(name); }

ParticleCtrl* BattleActor::ShowEffect(ActorPlace place, const std::string& name, EffectRotation rotation,
                                      EffectAttach attach) {
    ParticleCtrl* effect = mActor ? mActor->ShowEffect(place, name, rotation, attach) : nullptr;
    if (effect && rotation == EffectRotation::Formation)
        effect->object().setRotation(engine::lookRotation({IsMyTeam ? 1 : -1, 0, 0}));
    return effect;
}

void BattleActor::Highlight(bool active) {
    if (!bActive) return;
    if (mActor) mActor->Highlight(active);
    if (actorUI_) actorUI()->SetCareer(active, *this);
}

void BattleActor::OnHover(bool active) {
    if (!active) return hoverEffect.Revert();
    if (hoverEffect || !mActor) return;
    hoverEffect = ParticlePool::Instance().Show(EffectPath("eff_batring01"), GetBasePostion() + Vec3(0, 0.01f, 0));
    if (hoverEffect) hoverEffect->object().setLocalEuler({-90, 0, 0});
}

void BattleActor::DoModelScaleChange(float scale, bool grow, float seconds) {
    BaseScale = mConfigScale * (grow ? scale : 1);
    if (mActor) engine::tween::scale(*Model(), ScaleVector(), seconds);
}

// ---- transformations

// One that takes another's shape takes its reach, and what it can turn into.
const ModelData* BattleActor::chooseModel(bool change, const BattleActor* target, int modelId, int configId) {
    if (target ? change : !configId) return row<ModelData>(change ? mChangeModelId : mModelId);
    const ModelData* shape = target ? target->mModel : row<ModelData>(modelId ? modelId : mModelId);
    if (shape) attackRange = shape->attackRange;
    if (const PartnerData* hero = target ? target->mPartner : row<PartnerData>(configId)) {
        mPartner = hero;
        mChangeModelId = hero->changeModelID;
    } else if (const auto* mob = row<MobData>(target ? target->MobId : configId)) {
        mChangeModelId = mob->changeModelID;
    }
    return shape;
}

void BattleActor::DoModelChange(bool change, const BattleActor* target, int modelId, int configId) {
    constexpr int dragonModel = 107;
    ReadyToChangeModel = false;
    const ModelData* shape =
        target || configId || mChangeModelId ? chooseModel(change, target, modelId, configId) : nullptr;
    if (!shape) return engine::info("not set change model id !!");
    BattleName = LanguageManager::GetLanguage(shape->nameLid);
    HasChangeModel = shape->id == dragonModel;
    if (shape != mModel) {
        exchangeModel(*shape);
        if (mActor) {
            Model()->setLocalScale(ScaleVector() * 0.1f);
            engine::tween::scale(*Model(), ScaleVector(), 0.3f).done([self = engine::Handle<BattleActor>(this)] {
                if (self) self->RefreshBuffEffect();
            });
        }
    }
    RefreshEffect();
}

// ---- head display

BattleHeadUI* BattleActor::actorUI() const { return static_cast<BattleHeadUI*>(actorUI_.get()); }

void BattleActor::SetActorUI(BattleHeadUI* display) {
    actorUI_ = display;
    if (display) SetUIView(true);
}

void BattleActor::SetUIView(bool wanted) {
    IsUIView = wanted && !IsObstacle();
    showHeadDisplay();
}

void BattleActor::showHeadDisplay() { Utils::SetActive(actorUI_, IsUIView && IsModelView); }

void BattleActor::DestoryActorUI() {
    BattleHeadUI* display = actorUI();
    actorUI_ = nullptr;
    if (display) display->Clear();
}

void BattleActor::RefreshUI() {
    if (!actorUI_) return;
    actorUI()->Refresh(*this);
    EventGenerator::FireEvent(GeneratorType::BattleActorUIState, this);
}

void BattleActor::ReBindUIPos() {
    if (actorUI_) actorUI()->RebindUIPos(*this);
}

}  // namespace game
