// What stands behind the launch and the login: a clearing above the valley in the last light, and heroes on their way
// home.
#include "engine/assets/package.h"
#include "engine/scene/visuals.h"
#include "engine/scene/world.h"
#include "sample/standins/palette.h"
#include "sample/standins/scenery.h"
#include "sample/standins/scenes.h"
#include "sample/standins/standins.h"

namespace sample {

using namespace palette;
using namespace scenery;

namespace {

void signInLand(Sculptor& s) {
    const auto color = [](Vec2 at) {
        // The path winds around x = 1.2 * sin(0.35 * z). Up to 1.1 from that line it is bare, up
        // to 1.6 it has a border, and beyond that comes the grass.
        const float path = std::abs(at.x - 1.2f * std::sin(at.y * 0.35f));
        return path < 1.1f ? rgb(0xd9b27c) : path < 1.6f ? rgb(0xbfb26a) : rgb(0x9fae5c);
    };
    s.ground({-24, -8}, {24, 26}, 0.8f, color);
    grove(s, 9, 23, 90, 7, {orange, coral, gold, rgb(0x9a8f4a), pine});
    tower(s, place({-9.2f, 0, 17}), 1, 4.4f, cream, coral);
    house(s, place({-5.2f, 0, 14}, {0, 120, 0}), {2.2f, 1.5f, 2.4f}, cream, rgb(0xb8564a));
    house(s, place({7.2f, 0, 13}, {0, 60, 0}), {2.2f, 1.4f, 2}, sand, slate);
    for (const float x : {-2.4f, 2.6f}) lamp(s, place({x, 0, 5.6f}));
    fence(s, place({-5.4f, 0, 4.4f}, {0, 18, 0}), 4);
    fence(s, place({5.4f, 0, 4.4f}, {0, -18, 0}), 4);
    // The remainders scatter the flowers without chance, so they stand the same each time: i = 1
    // gives x = 4.5 and z = 1.8.
    for (int i = 0; i < 14; ++i)
        flowers(s, place({float(i * 37 % 13) - 6.5f, 0, 0.6f + float(i * 23 % 7) * 0.6f}), i % 2 ? pink : gold);
}

struct Hero {
    const char* model;
    Vec3 at;
    float turn, size;
};
constexpr Hero heroes[] = {
    {"bram", {-0.62f, 0, 1.5f}, 170, 1.5f},   {"liss", {0.62f, 0, 1.4f}, 190, 1.5f},
    {"pim", {1.9f, 0, 1.9f}, 204, 1.5f},      {"orla", {-1.9f, 0, 1.9f}, 156, 1.5f},
    {"wren", {3.2f, 0, 2.7f}, 212, 1.5f},     {"garrick", {-3.2f, 0, 2.7f}, 148, 1.5f},
    {"red_dragon", {0.35f, 0, 8}, 186, 2.1f},
};

struct Clearing {
    std::vector<std::unique_ptr<engine::Package>> packages;  // a figure's template ends with its package
    std::vector<engine::Handle<engine::Object>> made;

    // Whatever build adds to the world's roots belongs to this clearing. That relies on new roots
    // going to the end of the list and on none being removed meanwhile.
    Clearing() {
        const std::size_t others = engine::world().roots().size();
        build();
        const auto& roots = engine::world().roots();
        made.assign(roots.begin() + std::ptrdiff_t(others), roots.end());
    }
    // This body runs before the members go, so the packages are still there while the figures are
    // being destroyed.
    ~Clearing() {
        for (const auto& one : made) engine::destroy(one.get());
    }
    void build() {
        const Air evening{rgb(0x6d7fc4), rgb(0xffcf9e), rgb(0xffc98a), rgb(0xa9a0d0), rgb(0x94768a), 0.7f, {24, 52, 0}};
        setAir(evening, 16, 90);
        still("land", signInLand);
        Sculptor far;
        hills(far, 30, rgb(0xb08f6a), evening.horizon);
        skyDome(far, 150, evening.horizon, evening.sky);
        backdrop(far);
        for (const Hero& one : heroes) {
            // The model's name serves twice, for the package and for the object in it. The package
            // is kept before its template is copied.
            packages.push_back(standIn(std::string("actor/") + one.model));
            engine::Object& figure = engine::copy(*packages.back()->object(one.model));
            figure.setPosition(one.at);
            figure.setLocalEuler({0, one.turn, 0});
            figure.setLocalScale(Vec3(one.size));
        }
        // Has to stay the last object created: onCreated looks at the last handle in made to see
        // whether the clearing still stands.
        mainCamera(engine::create("camera"), {0, 1.9f, -5.4f}, {0, 0.82f, 2}, 38);
    }
};

}  // namespace

// The launch window has it first. The login window, which opens before that one goes, takes it over.
class SignInScene : public engine::Component {
public:
    COMPONENT(SignInScene)
    void onCreated() override {
        // Weak, so this doesn't keep the clearing alive; it ends with the last scene that holds
        // it.
        static std::weak_ptr<Clearing> shown;
        clearing_ = shown.lock();
        // Built anew if nobody holds one, or if the one held has lost its last object.
        if (!clearing_ || !clearing_->made.back()) shown = clearing_ = std::make_shared<Clearing>();
    }

private:
    std::shared_ptr<Clearing> clearing_;
};

}  // namespace sample
