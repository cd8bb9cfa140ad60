#include "engine/nav/nav_agent.h"

#include "engine/base/clock.h"
#include "engine/nav/nav_mesh.h"
#include "engine/scene/world.h"

namespace engine {

DEFINE_COMPONENT(NavAgent)

namespace {
struct Agents {
    Agents() {
        world().onStep(World::Step::Agents, [] {
            for (NavAgent* one : NavAgent::all())
                if (one->tracked()) one->step(clock().deltaTime());
        });
    }
};
}  // namespace

void NavAgent::onEnabled() {
    Listed::onEnabled();
    world().part<Agents>();
}

void NavAgent::onDisabled() {
    Listed::onDisabled();
    stop();
}

bool NavAgent::goTo(Vec3 target) {
    NavMesh* mesh = NavMesh::current();
    way_ = mesh ? mesh->path(object().position(), target) : std::vector<Vec3>();
    if (way_.empty()) return false;
    std::reverse(way_.begin(), way_.end());
    way_.pop_back();  // where it stands
    return true;
}

void NavAgent::place(Vec3 point) {
    stop();
    NavMesh* mesh = NavMesh::current();
    object().setPosition(mesh ? mesh->nearest(point, 2).value_or(point) : point);
}

void NavAgent::move(Vec3 offset) {
    if (NavMesh* mesh = NavMesh::current()) object().setPosition(mesh->slide(object().position(), offset));
}

float NavAgent::remainingDistance() const {
    float all = 0;
    Vec3 from = object().position();
    for (auto corner = way_.rbegin(); corner != way_.rend(); from = *corner++) all += glm::distance(from, *corner);
    return all;
}

bool NavAgent::onMesh() const {
    NavMesh* mesh = NavMesh::current();
    return mesh && mesh->nearest(object().position(), 0.5f);
}

void NavAgent::step(float seconds) {
    if (way_.empty() || seconds <= 0) return;
    // Callers ask whether the rest is smaller than the stopping distance, some of them with a margin.
    float left = std::min(speed() * seconds, remainingDistance() - stoppingDistance() * 0.5f);
    const Vec3 start = object().position();
    Vec3 at = start;
    while (left > 0 && !way_.empty()) {
        const Vec3 next = way_.back();
        const float far = glm::distance(at, next);
        if (far > left) {
            at += (next - at) * (left / far);
            break;
        }
        at = next;
        left -= far;
        way_.pop_back();
    }
    const Vec3 walked = at - start;
    NavMesh* mesh = NavMesh::current();
    if (const auto ground = mesh ? mesh->nearest(at, 1) : std::nullopt) at.y = ground->y;
    object().setPosition(at);
    const Vec3 way(walked.x, 0, walked.z);
    if (turns() && normalized(way) != Vec3(0)) {
        const Quat to = lookRotation(way), from = object().rotation();
        const float turn = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.f)));
        constexpr float degreesASecond = 540;
        object().setRotation(glm::slerp(from, to, std::min(1.f, degreesASecond * seconds / std::max(turn, 0.01f))));
    }
}

}  // namespace engine
