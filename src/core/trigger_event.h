// Hands on what the trigger of a scene object meets.
#pragma once
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace game {

class TriggerEvent : public engine::Component {
public:
    COMPONENT(TriggerEvent)
    engine::Action<engine::Collider&> actionTriggerEnter, actionTriggerStay, actionTriggerExit;
    void onTriggerEnter(engine::Collider& other) override { actionTriggerEnter(other); }
    void onTriggerStay(engine::Collider& other) override { actionTriggerStay(other); }
    void onTriggerExit(engine::Collider& other) override { actionTriggerExit(other); }
};

}  // namespace game
