/*
 * Times the world of objects: update callbacks, copying and destroying small trees, ray casts, and
 * frames with colliders and bodies. One World serves the whole run, and what a step leaves in it
 * is still there for the next. The copies must therefore be destroyed before the battle field is
 * built, while the first 10000 objects stay.
 */
#include "benches/measure.h"
#include "engine/base/clock.h"
#include "engine/physics/cast.h"
#include "engine/physics/collider.h"
#include "engine/scene/component.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

struct Mover : Component {
    COMPONENT(Mover)
    VALUE(float, speed, 1)
    REF(Object, target)
    float way = 0;
    void onUpdate() override { way += speed * clock().deltaTime(); }
};

// A figure of 20 nodes, every other one with a component that points to a neighbour.
Object& figure() {
    Object& root = createTemplate("figure");
    Object* at = &root;
    for (int i = 1; i < 20; ++i) {
        // Each multiple of 5 starts a new branch at the root, so there are four: parts 1 to 4, 5
        // to 9, 10 to 14 and 15 to 19. The neighbour is the node made before, which for part5 is
        // part4 in another branch.
        Object& next = create("part" + std::to_string(i), i % 5 ? at : &root);
        if (i % 2) next.add<Mover>().target = at;
        at = &next;
    }
    return root;
}

int run() {
    World world;
    clock().useTestClock();
    for (int i = 0; i < 10000; ++i) create("object").add<Mover>();
    world.frame();
    report("callbacks_10000", medianMs(101, [&] { world.frame(); }), "ms");

    const Object& model = figure();
    constexpr int copies = 100, nodes = 20 * copies;
    report("copy_node",
           medianMs(51,
                    [&] {
                        for (int i = 0; i < copies; ++i) copy(model);
                    }) *
               1000 / nodes,
           "us");
    std::vector<Object*> all;
    // Gathers the 51 * 100 copies before any is destroyed, so that the roots don't change while
    // they are walked.
    for (Object* root : world.roots())
        if (root->name() == "figure(Clone)") all.push_back(root);
    for (Object* one : all) destroy(one);
    report("destroy_node", medianMs(1, [&] { world.frame(); }) * 1000 / (20 * double(all.size())), "us");
    // A full battle field: every figure has a tap box and a body.
    for (int i = 0; i < 100; ++i) {
        Object& one = create("figure");
        one.setPosition({float(i % 10), 0, float(i / 10)});
        one.add<BoxCollider>().trigger = true;
        one.get<BoxCollider>()->size = Vec3(0.5f);
        one.add<Body>();
    }
    const double plain = medianMs(101, [] { clock().nextFrame(); });
    // The ray runs along x at z = 3 and so meets the row of figures 30 to 39.
    report("ray_100_colliders", medianMs(1001, [] { castRay({{-5, 0, 3}, {1, 0, 0}}, 100); }) * 1000, "us");
    world.frame();
    report("frame_100_figures", medianMs(101, [&] { world.frame(); }) - plain, "ms");
    return 0;
}

}  // namespace
}  // namespace engine

int main() { return engine::run(); }
