#include "formation/grid/formation_preview_actor.h"

#include "figures/actor_pool.h"
#include "model/hero/partner_info.h"

namespace game {

std::unique_ptr<FormationPreviewActor> FormationPreviewActor::Create(std::int64_t id, PartnerPtr hero) {
    Actor* model = hero ? ActorPool::Instance().GetModelActor(hero->Model()) : nullptr;
    if (!model) return nullptr;
    auto made = std::make_unique<FormationPreviewActor>();
    made->ID = id;
    made->partner = std::move(hero);
    made->mActor = model;
    model->owner = made.get();
    model->Idle();
    model->object().setLayer(engine::layer::FormationPreview);
    return made;
}

FormationPreviewActor::~FormationPreviewActor() {
    if (!mActor) return;  // it has ended with its set
    mActor->object().setLayer(engine::layer::Default);
    ActorPool::Instance().RevertModelActor(mActor);
}

void FormationPreviewActor::SetParent(engine::Object& anchor) {
    mActor->object().setParent(&anchor, false);
    mActor->object().resetLocal();
}

void FormationPreviewActor::StandAt(engine::Vec3 position, engine::Quat rotation) {
    mActor->object().setPosition(position);
    mActor->object().setRotation(rotation);
}

}  // namespace game
