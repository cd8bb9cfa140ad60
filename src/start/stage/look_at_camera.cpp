#include "start/stage/look_at_camera.h"

namespace game {

DEFINE_COMPONENT(LookAtCamera)

void LookAtCamera::onStarted() {
    if (!lookAtCamera) lookAtCamera = engine::Camera::mainCamera();
    if (lookOnlyOnAwake) turn();
}

void LookAtCamera::turn() {
    if (lookAtCamera)
        object().setRotation(engine::lookRotation(lookAtCamera->object().position() - object().position()));
}

}  // namespace game
