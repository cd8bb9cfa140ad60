#include "app/demo.h"

#include "engine/assets/package.h"
#include "engine/scene/world.h"
#include "sample/standins/standins.h"

namespace game::demo {

namespace {

using engine::Vec3;

struct Figure {
    const char* scene;
    const char* model;
    Vec3 at;
    float turn, size;
};
constexpr Figure figures[] = {
    {"maincity", "bram", {2, 0, 3}, -90, 1.4f},
    {"maincity", "liss", {-2.5f, 0, 2}, -80, 1.4f},
    {"maincity", "pim", {-3, 0, -2}, -100, 1.4f},
    {"maincity", "orla", {1, 0, -3.4f}, -120, 1.4f},
    {"maincity", "wren", {-0.5f, 0, 0.5f}, -90, 1.4f},
    {"maincity", "red_dragon", {9.72f, 3.06f, 1.71f}, -120, 2.2f},
    {"maincity", "red_dragon", {2.36f, 2.94f, -5.87f}, -75, 2.2f},
    {"pub", "liss", {-2.6f, 0, 0.7f}, 180, 1.3f},
    {"pub", "garrick", {-1.3f, 0, 0.9f}, 180, 1.3f},
    {"pub", "halden", {0, 0, 1.1f}, 180, 1.3f},
    {"pub", "thessa", {1.3f, 0, 0.9f}, 180, 1.3f},
    {"pub", "kettle", {2.6f, 0, 0.7f}, 180, 1.3f},
    {"scene01", "garrick", {-0.5f, 0, -1}, 90, 1},
    {"scene01", "ewan", {-0.5f, 0, 1}, 90, 1},
    {"scene01", "bram", {-1.5f, 0, 0}, 90, 1},
    {"scene01", "pim", {-2.5f, 0, -1}, 90, 1},
    {"scene01", "orla", {-2.5f, 0, 1}, 90, 1},
    {"scene01", "liss", {-3.5f, 0, 0}, 90, 1},
    {"scene01", "king_nubbin", {1.5f, 0, 0}, -90, 1},
    {"scene01", "marsh_wolf", {0.5f, 0, 1}, -90, 1},
    {"scene01", "mudling", {0.5f, 0, -1}, -90, 1},
    {"scene01", "moss_witch", {2.5f, 0, 1}, -90, 1},
    {"scene01", "goblin_slinger", {2.5f, 0, -1}, -90, 1},
};

}  // namespace

bool show(const std::string& scene) {
    static std::vector<std::unique_ptr<engine::Package>> packages;  // a template ends with its package
    static std::shared_ptr<engine::Operation> loading;
    engine::World& world = engine::world();
    if (world.sceneName() == scene) return true;
    if (loading && !loading->done()) return false;
    world.setSceneSource([](std::string_view name) -> std::function<void()> {
        packages.push_back(sample::standIn("scene/" + std::string(name)));
        const auto build = packages.back() ? packages.back()->scene(name) : nullptr;
        if (!build) return nullptr;
        return [build, scene = std::string(name)] {
            build();
            for (const Figure& one : figures) {
                if (scene != one.scene) continue;
                packages.push_back(sample::standIn(std::string("actor/") + one.model));
                engine::Object& figure = engine::copy(*packages.back()->object(one.model));
                figure.setPosition(one.at);
                figure.setLocalEuler({0, one.turn, 0});
                figure.setLocalScale(Vec3(one.size));
            }
        };
    });
    loading = world.load(scene);
    return false;
}

}  // namespace game::demo
