/*
 * Fills the slots of a tavern scene with heroes and tells the loading window when they are ready.
 * A slot finds the hero's rows, borrows an actor, a light and a shadow from pools, and hangs them
 * on the anchor that PubActorCtrl gives for its position. Revert returns all of it, and also
 * serves as the way out when something can't be found. A slot counts as settled either way, which
 * is what PubLoadingWatcher waits for.
 */
#include "kit/tavern/pub_actor.h"

#include "content/object_pool.h"
#include "core/game_time.h"
#include "doors/tavern.h"
#include "engine/base/log.h"
#include "figures/actor.h"
#include "figures/actor_pool.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

DEFINE_COMPONENT(PubActorCtrl)

namespace {

// A position out of range and an empty entry both give the fallback, so callers always get an
// object.
template <class List> engine::Object& entryOr(const List& list, int pos, engine::Object& otherwise) {
    return pos >= 0 && pos < int(list.size()) && list[std::size_t(pos)] ? *list[std::size_t(pos)] : otherwise;
}

const char* lightOf(int quality) {
    return quality == 4 ? "fx_mercenary_violetlight" : quality == 5 ? "fx_mercenary_goldenlight" : nullptr;
}

}  // namespace

engine::Object& PubActorCtrl::GetTr(int pos) const { return entryOr(mTrRoot, pos, object()); }
engine::Object& PubActorCtrl::GetTargetTr(int pos) const { return entryOr(mTrLookatTarget, pos, object()); }

void Door::SetTavernLight(bool on) {
    if (GetCurStageType() == StageType::PubStage && PubActorCtrl::Instance) PubActorCtrl::Instance->SetLight(on);
}

// ---- a slot

void PubActor::CreatePartner(int id) {
    if (const auto* offer = expectedRow<PartnerPubData>(id))
        place(offer->partnerid, true);
    else
        Revert();
}

void PubActor::CreateFunGamePartner(int partnerId) { place(partnerId, false); }

void PubActor::place(int partnerId, bool withSkin) {
    const auto* hero = expectedRow<PartnerData>(partnerId);
    const auto* model = hero ? expectedRow<ModelData>(hero->modelID) : nullptr;
    if (!model || !PubActorCtrl::Instance) return Revert();
    // If the actor already stands here with this row, it is kept and only turns and plays its
    // animation again.
    if (model != modelData) {
        // The old loans go back before build() overwrites their handles. This also marks the slot
        // as empty until the end of place().
        Revert();
        const PartnerPtr own = withSkin ? TeamManager::Instance->GetPartnerByConfigID(partnerId) : nullptr;
        const ModelData* skin = own && own->Cloth() != 0 ? TeamInfo::GetModelDataByPartnerInfo(own.get()) : nullptr;
        build(skin ? *skin : *model, hero->quality);
    }
    // When the pool gave no actor, the slot is emptied, which settles it and lets the loading go
    // on.
    if (!actor) return Revert();
    actor->ActiveLookatTarget(&PubActorCtrl::Instance->GetTargetTr(pos));
    actor->PlayAnimOnce("win");
    bLoadEnd = true;
    bReverted = false;
}

void PubActor::build(const ModelData& model, int quality) {
    actor = ActorPool::Instance().GetModelActor(model);
    if (!actor) return;
    // Set only once there is an actor, so a failed build is tried again for the same model.
    modelData = &model;
    engine::Object& anchor = PubActorCtrl::Instance->GetTr(pos);
    // The parent comes first: the zeros below are relative to the anchor.
    actor->object().setParent(&anchor);
    actor->object().setLocalPosition(engine::Vec3(0));
    actor->object().setLocalEuler(engine::Vec3(0));
    if (const char* light = lightOf(quality))
        effect = actor->ShowEffect(ActorPlace::bottom, light, EffectRotation::World, EffectAttach::Actor);

    shadowObj = SceneObjectPool::Instance().GetObject("Prefabs/shadowReciver");
    // A missing shadow doesn't matter to the slot; the actor stays.
    if (!shadowObj) return;
    shadowObj->setParent(&anchor);
    shadowObj->setRotation(engine::fromEuler({90, 0, 0}));
    shadowObj->setLocalScale({1.5f, 3, 0});
    shadowObj->setLocalPosition({0, 0, -0.4f});
}

void PubActor::Revert() {
    bReverted = true;
    modelData = nullptr;
    effect.Revert();
    if (actor) {
        // The actor is shared through the pool, so its animation and gaze are reset before it goes
        // back. Emptying the handles keeps a second Revert from returning them twice.
        actor->Idle();
        actor->InActiveLookatTarget();
        ActorPool::Instance().RevertModelActor(std::exchange(actor, {}));
    }
    PoolCtrl::Revert(std::exchange(shadowObj, {}));
}

// ---- the way in

void PubLoadingWatcher::Update(const std::vector<PubActor>& actors) {
    constexpr float patience = 20;
    if (pubLoadEnd) return;
    const double now = GameTime::Time();
    // The clock starts with the first Update, not when the watcher is made. With a start at 100,
    // the wait is given up once the time is past 120.
    if (!since_) since_ = now;
    const bool isLate = now - *since_ > patience;
    if (isLate) engine::error("the tavern's guests don't come");
    // An empty list counts as settled, so a scene without slots finishes at once.
    pubLoadEnd = isLate || std::ranges::all_of(actors, &PubActor::IsSettled);
}

// Stays 0 until the awaited stage is the current one, then is half until the slots are settled.
float PubLoadingWatcher::GetProgress() const { return GetCurStageType() != stage ? 0 : pubLoadEnd ? 1 : 0.5f; }

}  // namespace game
