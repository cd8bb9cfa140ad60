// One hero on or above the formation grid. Its model goes back to the pool with it.
#pragma once
#include "figures/actor.h"
#include "model/fwd.h"

namespace game {

class FormationPreviewActor final : public IActorController {
public:
    // None: the hero has no model.
    static std::unique_ptr<FormationPreviewActor> Create(std::int64_t id, PartnerPtr hero);
    ~FormationPreviewActor() override;

    std::int64_t ID = 0;  // as the formation names it
    PartnerPtr partner;
    int LastPos = -1;  // the cell it stands on, or last stood on

    Actor& GetActor() const { return *mActor; }
    void SetParent(engine::Object& anchor);
    void StandAt(engine::Vec3 position, engine::Quat rotation);  // in the world
    void PlaySetAni() { mActor->PlayAnimOnce("win"); }

private:
    engine::Handle<Actor> mActor;
};

}  // namespace game
