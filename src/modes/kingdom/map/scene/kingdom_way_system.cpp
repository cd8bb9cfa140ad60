#include "modes/kingdom/map/scene/kingdom_way_system.h"

#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/nav/nav_mesh.h"
#include "engine/physics/cast.h"
#include "engine/ui/touch.h"
#include "figures/actor.h"
#include "figures/actor_pool.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/scene/kingdom_agent.h"
#include "modes/kingdom/map/scene/kingdom_camera.h"
#include "schema/tables/battle_rows.wire.h"
#include "wire/number.h"

namespace game {

DEFINE_COMPONENT(KingdomWaySystem)

void KingdomWaySystem::onStarted() {
    Inst = this;
    for (const auto& node : mWayPoints)
        if (const auto number = node ? wire::readNumber<int>(node->name()) : std::nullopt)
            points_.push_back({node->name(), *number, node});
    currAgent = &engine::create("agent").add<KingdomAgent>();
    if (!points_.empty()) currAgent->SetPosition(points_.front().Point->position());
    if (KingdomCamera::Inst) KingdomCamera::Inst->SetTarget(currAgent);
    makeMarkers();
    if (KingdomManager::Instance) {
        KingdomMap::Instance().LoadBossPos();
        AgentCameraReset(KingdomMap::Instance().GetInitPoint());
    }
    GameSetting::SetShadowDistanceKingdom();
    releases_ = engine::ui::touchEvents().press.add([this](engine::ui::Node*, bool down) {
        const engine::ui::Touch* touch = engine::ui::currentTouch();
        const bool drags = touch && glm::length(touch->totalDelta) > engine::ui::dragThreshold;  // the map
        if (touch && !down && !drags) checkBossTap(touch->position);
    });
}

void KingdomWaySystem::onUpdate() {
    const double now = engine::clock().realtime();
    if (now - mLastCheckTime <= CheckViewableTime) return;
    mLastCheckTime = now;
    checkView();
}

// ---- points

const KingdomWayPoint* KingdomWaySystem::FindWayPoint(std::string_view name) const {
    const auto found = std::ranges::find(points_, name, &KingdomWayPoint::Name);
    return found == points_.end() ? nullptr : &*found;
}

std::vector<const KingdomWayPoint*> KingdomWaySystem::GetViewablePoint() const {
    std::vector<const KingdomWayPoint*> seen;
    for (const KingdomWayPoint& point : points_)
        if (point.inView) seen.push_back(&point);
    return seen;
}

// Those that leave are told first: their widgets are free for those that come.
void KingdomWaySystem::checkView() {
    const engine::Camera* camera = KingdomCamera::Inst ? KingdomCamera::Inst->GetCamera() : nullptr;
    if (!camera) return;
    const auto planes = camera->planes();
    for (const bool coming : {false, true})
        for (KingdomWayPoint& point : points_) {
            if (point.inView == coming) continue;
            const engine::Vec4 at(point.Point->position(), 1);
            if (std::ranges::all_of(planes, [at](engine::Vec4 plane) { return glm::dot(plane, at) >= 0; }) != coming)
                continue;
            point.inView = coming;
            actionPointView(point, coming);
        }
}

void KingdomWaySystem::makeMarkers() {
    if (!WayPointTemplate) return;
    WayPointTemplate->setActive(false);
    for (KingdomWayPoint& point : points_) {
        engine::Object& marker = engine::copy(*WayPointTemplate);
        marker.setPosition(point.Point->position());
        marker.setActive(true);
        point.marker = marker.getInChildren<engine::MeshRenderer>();
    }
    NormalShowWayPoint();
}

void KingdomWaySystem::paint(const KingdomWayPoint& point, bool active) const {
    const engine::MeshRenderer* sample = active ? activePointTex : normalPointTex;
    if (point.marker && sample) point.marker->setSharedMaterials(sample->sharedMaterials());
}

void KingdomWaySystem::SetWayPointColor(std::string_view name, bool active) {
    if (const KingdomWayPoint* point = FindWayPoint(name)) paint(*point, active);
}

void KingdomWaySystem::NormalShowWayPoint() {
    for (const KingdomWayPoint& point : points_) paint(point, false);
}

// ---- bosses

void KingdomWaySystem::CreateBoss(std::int64_t mob, int model, std::string_view point) {
    constexpr float bossScale = 12;
    KingdomBoss& boss = mDicKingdomBoss[mob];
    ActorPool::Instance().RevertModelActor(boss.mActor);
    const auto* data = expectedRow<ModelData>(model);
    boss = {engine::Handle(data ? ActorPool::Instance().GetModelActor(*data) : nullptr), FindWayPoint(point)};
    if (!boss.mActor) return;
    engine::Object& body = boss.mActor->object();
    if (boss.mPoint) body.setPosition(boss.mPoint->Point->position());
    body.setLocalEuler({0, -180, 0});
    body.setLocalScale(Vec3(bossScale));
}

void KingdomWaySystem::ClearBoss(std::int64_t mob) {
    std::erase_if(mDicKingdomBoss, [mob](const auto& boss) {
        if (mob >= 1 && boss.first != mob) return false;
        if (boss.second.mActor) ActorPool::Instance().RevertModelActor(boss.second.mActor);
        return true;
    });
}

engine::Vec3 KingdomWaySystem::GetBossTopPosition(std::int64_t mob) const {
    const auto boss = mDicKingdomBoss.find(mob);
    const bool stands = boss != mDicKingdomBoss.end() && boss->second.mActor;
    return stands ? boss->second.mActor->GetPos(ActorPlace::top) : Vec3(0);
}

void KingdomWaySystem::checkBossTap(engine::Vec2 pixel) {
    constexpr float pause = 1, reach = 1000;
    const engine::Camera* camera = engine::Camera::mainCamera();
    if (!camera || !actionClickBoss || (wait_click_time > 0 && engine::clock().time() - wait_click_time < pause))
        return;
    const auto hit = engine::castRay(camera->screenRay(pixel), reach);
    const Actor* tapped = hit ? hit->collider->object().get<Actor>() : nullptr;
    if (!tapped) return;
    if (const engine::Object* widget = engine::ui::nodeUnder(pixel); widget && widget->name() != "DragBG")
        return engine::info("clicked on ui : ", widget->name());
    for (const auto& [mob, boss] : mDicKingdomBoss) {
        if (boss.mActor.get() != tapped || !boss.mPoint) continue;
        wait_click_time = engine::clock().time();
        return actionClickBoss(mob, *boss.mPoint);
    }
}

// ---- the agent

// An end that lies off the mesh is joined to it by a straight step.
std::vector<engine::Vec3> KingdomWaySystem::GetPathBetweenPoint(Vec3 from, Vec3 to) const {
    constexpr float onMesh = 1, nearMesh = 50;
    engine::NavMesh* mesh = engine::NavMesh::current();
    if (!mesh) return {};
    const auto snapped = [mesh](Vec3 end) {
        return mesh->nearest(end, onMesh) ? std::nullopt : mesh->nearest(end, nearMesh);
    };
    const std::optional<Vec3> first = snapped(from), last = snapped(to);
    std::vector<Vec3> path = mesh->path(first.value_or(from), last.value_or(to));
    if (first) path.insert(path.begin(), from);
    if (last) path.push_back(to);
    return path;
}

void KingdomWaySystem::AgentGoto(std::string_view point, std::function<void()> arrived) {
    const KingdomWayPoint* target = FindWayPoint(point);
    currAgent->GotoPoint(
        target ? GetPathBetweenPoint(GetAgentPosition(), target->Point->position()) : std::vector<Vec3>(),
        std::move(arrived));
}

void KingdomWaySystem::AgentReset(std::string_view point) {
    if (!FindWayPoint(point)) return engine::info("way point is null, set label = ", point);
    AgentResetNotFollow(point);
    if (KingdomCamera::Inst) KingdomCamera::Inst->Follow(true);
}

void KingdomWaySystem::AgentResetNotFollow(std::string_view point) {
    if (const KingdomWayPoint* found = FindWayPoint(point)) currAgent->SetPosition(found->Point->position());
}

void KingdomWaySystem::AgentCameraReset(std::string_view point) {
    if (!FindWayPoint(point)) return;
    AgentResetNotFollow(point);
    if (KingdomCamera::Inst) KingdomCamera::Inst->SetTarget(currAgent);
}

engine::Vec3 KingdomWaySystem::GetAgentPosition() const { return currAgent ? currAgent->LookCenter() : Vec3(0); }

}  // namespace game
