// Name plates and billboards: always turned to the camera.
#pragma once
#include "engine/scene/visuals.h"

namespace game {

class LookAtCamera : public engine::Component {
public:
    DECLARE_COMPONENT(LookAtCamera)
    REF(engine::Camera, lookAtCamera)  // none: the main one
    VALUE(bool, lookOnlyOnAwake, false)

    void onStarted() override;
    void onUpdate() override {
        if (!lookOnlyOnAwake) turn();
    }

private:
    void turn();
};

}  // namespace game
