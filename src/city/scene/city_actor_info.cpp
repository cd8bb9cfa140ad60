/*
 * Borrows an actor from the pool, places it with a tap box and lets it walk and talk until Revert
 * gives it back. Show has to succeed before LetWalk, and LetWalk has to come before WalkTo or
 * Stop, which use the agent unchecked. Copies of a figure share one loan, so only one of them may
 * be reverted.
 */
#include "city/scene/city_actor_info.h"

#include "city/scene/city_touches.h"
#include "content/language_manager.h"
#include "figures/actor_pool.h"
#include "player/team_manager.h"
#include "player/window_memory.h"

namespace game {

// A model's own box reaches only to its waist.
static engine::Object& addTapBox(Actor& figure) {
    engine::Object& holder = engine::create("tap", &figure.object());
    holder.resetLocal();
    // Measured in the figure's own space, because the box is its child. A height of 2 puts the
    // centre at 1, so the box runs from the feet to the top.
    const float height = figure.object().toLocal(figure.GetPos(ActorPlace::top)).y;
    auto& box = holder.add<engine::BoxCollider>();
    box.size = {0.6f, height, 0.6f};
    box.center = {0, height / 2, 0};
    box.trigger = true;
    return holder;
}

bool CityActorInfo::Show(const ModelData* model, const Spot& spot) {
    Actor* const fresh = model ? ActorPool::Instance().GetModelActor(*model) : nullptr;
    Revert();
    if (!fresh) return false;
    mModelData = model;
    mActor = fresh;
    engine::Object& body = fresh->object();
    body.setPosition(spot.position);
    body.setLocalEuler(spot.rotation);
    body.setLocalScale(engine::Vec3(spot.scale));
    tapBox_ = &addTapBox(*fresh);
    body.setLayer(engine::layer::Default);
    fresh->Idle();
    return true;
}

void CityActorInfo::LetWalk(float speed) {
    meshAgent = &mActor->object().getOrAdd<engine::NavAgent>();
    meshAgent->setEnabled(true);
    meshAgent->speed = speed;
    meshAgent->radius = 0.01f;
    meshAgent->stoppingDistance = 0.3f;
    meshAgent->place(mActor->object().position());
    mActor->InActiveLookatTarget();
}

void CityActorInfo::WalkTo(engine::Vec3 target) {
    meshAgent->goTo(target);
    // A new target in mid-walk then doesn't restart the animation.
    if (!mActor->IsPlayAnim("move")) mActor->Move();
}

void CityActorInfo::Stop() {
    meshAgent->stop();
    mActor->Idle();
}

void CityActorInfo::Say(int text) {
    TeamManager::Instance->memory->actionClickActor(*this, LanguageManager::GetLanguage(text));
}

bool CityActorInfo::IsHit(const CityTouch& touch) const { return mActor && touch.Hits(&mActor->object()); }

void CityActorInfo::Revert() {
    // The agent stays on the pooled object, so it must not go on steering it for the next
    // borrower.
    if (meshAgent) meshAgent->setEnabled(false);
    engine::destroy(tapBox_.get());
    if (mActor) ActorPool::Instance().RevertModelActor(mActor);
    *this = {};
}

}  // namespace game
