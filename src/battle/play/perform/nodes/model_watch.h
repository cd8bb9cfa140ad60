#pragma once
#include "battle/play/field/battle_actor.h"

namespace game {

// A model calls back only while it is shown and belongs to its fighter. A node that waits for one asks this each frame.
class ModelWatch {
public:
    ModelWatch() = default;
    explicit ModelWatch(const BattleActor& actor) : actor_(&actor), model_(actor.OwnerActor()) {}

    Actor* model() const {
        return actor_ && model_ == actor_->OwnerActor() ? model_.get() : nullptr;
    }  // none: exchanged
    bool IsLost() const { return !model() || !model()->object().activeInHierarchy(); }

private:
    const BattleActor* actor_ = nullptr;
    engine::Handle<Actor> model_;
};

}  // namespace game
