/*
 * Moves the player's figure by stick or keys and keeps track of the one event point in reach. Both
 * inputs end in step(), which drives the nav agent and switches sound and animation, while
 * onUpdate turns the figure. Trigger contacts go through setReach(), which tells the ring on the
 * ground and the window's action area together; DoAction then acts on that point.
 */
#include "campaign/roam/walk/roam_map_mover.h"

#include "campaign/roam/walk/roam_map_point.h"
#include "campaign/roam/walk/roam_map_system.h"
#include "campaign/roam/walk/roam_map_window.h"
#include "content/audio_source_manager.h"
#include "core/scene_helpers.h"
#include "engine/base/clock.h"
#include "engine/nav/nav_agent.h"
#include "engine/physics/collider.h"
#include "figures/actor.h"
#include "ui/ui_manager.h"
#include "engine/device/keyboard.h"

namespace game {

DEFINE_COMPONENT(RoamMapMover)

constexpr const char* footsteps = "map_jiaobu";

static float keyAxis(const char* plus, const char* minus) {
    return engine::keyHeld(plus) ? 1 : engine::keyHeld(minus) ? -1 : 0;
}

void RoamMapMover::onEnabled() {
    mAgent = &object().getOrAdd<engine::NavAgent>();
    // onUpdate turns the figure itself, so the agent must not.
    mAgent->turns = false;
}

void RoamMapMover::onDisabled() {
    // The looping footsteps would otherwise outlast the component.
    if (std::exchange(bMove, false) && AudioSourceManager::Instance) AudioSourceManager::Instance->StopSound(footsteps);
    engine::destroy(mAgent.get());
}

void RoamMapMover::onStarted() {
    object().setPosition(RoamManager::Instance->playerInitPos);
    mAgent->place(object().position());
    object().setLocalEuler({0, 60, 0});
}

void RoamMapMover::DoMove(Vec3 direction) {
    mLastMoveFrame = engine::clock().frameCount();
    step(direction);
}

void RoamMapMover::step(Vec3 direction) {
    constexpr float deadZone = 0.1f;
    // The dead zone also keeps a zero vector from normalize below. Length does not affect pace: a
    // tilt of 0.5 walks as fast as 1.
    setWalking(glm::length(direction) >= deadZone);
    if (!bMove) return;
    mAgent->move(glm::normalize(direction) * Speed * engine::clock().deltaTime());
    targetDir = direction;
}

void RoamMapMover::setWalking(bool walking) {
    // Only a change passes, so sound and animation are not restarted every frame.
    if (std::exchange(bMove, walking) == walking) return;
    Actor& figure = *object().get<Actor>();
    if (walking) {
        AudioSourceManager::Instance->PlaySound(footsteps, true);
        figure.Move();
    } else {
        AudioSourceManager::Instance->StopSound(footsteps);
        figure.Idle();
    }
}

void RoamMapMover::onUpdate() {
    // A point can end under the player's feet when InterPointEnd switches its object off; it is
    // let go here without waiting for a trigger exit.
    if (pointInfo && !pointInfo->working()) setReach(nullptr);
    // DoMove in frame 100 keeps the keys out in 100 and 101, whichever of the two runs first in a
    // frame. From 102 the keys count, and with none held this stops the walk.
    if (engine::clock().frameCount() > mLastMoveFrame + 1) step({keyAxis("D", "A"), 0, -keyAxis("S", "W")});
    if (targetDir == Vec3(0)) return;
    // Yaw is measured from +z: W gives (0, 0, 1) and 0 degrees, D gives (1, 0, 0) and 90.
    // targetDir outlives the walk, so a turn is completed after stopping.
    const engine::Quat facing = engine::fromEuler({0, glm::degrees(std::atan2(targetDir.x, targetDir.z)), 0});
    object().setRotation(glm::slerp(object().rotation(), facing, std::min(engine::clock().deltaTime() * 10, 1.0f)));
}

void RoamMapMover::onTriggerEnter(engine::Collider& other) {
    RoamMapPoint* point = other.object().get<RoamMapPoint>();
    if (point && (!point->IsFinish() || point->Event() == RoamEvent::Exit)) setReach(point);
}

void RoamMapMover::onTriggerExit(engine::Collider& other) {
    // Where areas overlap, leaving an earlier point must not clear the one entered later.
    if (pointInfo && pointInfo == other.object().get<RoamMapPoint>()) setReach(nullptr);
}

void RoamMapMover::setReach(RoamMapPoint* point) {
    pointInfo = point;
    if (RoamMapSystem::Inst) RoamMapSystem::Inst->ShowEffect(point);
    if (auto* window = UIManager::Instance()->FindWindow<RoamMapWindow>()) window->SetActionArea(point);
}

void RoamMapMover::DoAction() {
    if (!pointInfo) return;
    targetDir = Utils::Flatten(pointInfo->object().position() - object().position());
    pointInfo->OnPlayerAction(object());
}

}  // namespace game
