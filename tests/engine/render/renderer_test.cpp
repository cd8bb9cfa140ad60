/*
 * Draws small scenes off screen into a picture of 64 by 36 and compares single pixels with the
 * colours expected. A test places shapes with show, and at draws a frame, captures it and reads
 * one pixel. The fixture keeps an order: the context before the renderer, the renderer before the
 * world, and the way back in reverse. The last test does without the fixture and uses the renderer
 * that is there when none was set.
 */
#include "engine/render/renderer.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/device/window.h"
#include "engine/render/lines.h"
#include "engine/scene/visuals.h"
#include "engine/scene/world.h"

// Of the leak checker, where there is one.
extern "C" {
// Weak, so the program links without the leak checker too; the addresses are then null, which is
// why both are tested before a call.
__attribute__((weak)) void __lsan_disable();
__attribute__((weak)) void __lsan_enable();
}

namespace engine {
namespace {

// The driver keeps some memory until the process ends, and is gone by then: nobody could tell whose it was.
struct DriverMemory {
    DriverMemory() {
        if (__lsan_disable) __lsan_disable();
    }
    ~DriverMemory() {
        if (__lsan_enable) __lsan_enable();
    }
};

// Two wide and two high, facing -z, where the camera stands. In uv, v is 0 at the upper edge. The
// corners go lower left, upper left, upper right, lower right, and the tests that add bones count
// on that order.
std::shared_ptr<Mesh> square(Color color) {
    auto mesh = std::make_shared<Mesh>();
    mesh->vertices = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
    mesh->uv = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
    mesh->colors.assign(4, color);
    mesh->triangles = {0, 1, 2, 0, 2, 3};  // clockwise as seen from -z
    mesh->changed();
    return mesh;
}

// Each shape gets a material of its own, so a texture set on one can't show on another. The unlit
// default gives the corner colour unchanged, which lets tests compare colours exactly.
MeshRenderer& show(std::shared_ptr<Mesh> mesh, Vec3 at, const char* shader = "Unlit/Color") {
    auto& renderer = create("shape").add<MeshRenderer>();
    renderer.object().setPosition(at);
    renderer.mesh = std::move(mesh);
    auto material = std::make_shared<Material>();
    material->shader = shader;
    renderer.setSharedMaterials({material});
    return renderer;
}

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};

class RendererTest : public testing::Test {
protected:
    // The world is made only after the renderer is set and sized, hence the optional: as a plain
    // member it would exist before this body runs.
    RendererTest() {
        clock().useTestClock();
        setRenderer(makeRenderer());
        renderer().resize(64, 36);
        world_.emplace();
        camera = &create("camera").add<Camera>();
        camera->object().setPosition({0, 0, -4});
        camera->clearColor = {0, 0, 0};
        camera->main = true;
    }
    ~RendererTest() override {
        // The ui frame is shared by the whole process; left filled, it would be drawn over the
        // pictures of the next test.
        uiFrame() = {};
        // Before the renderer goes, and both while the context still stands, since members end
        // only after this body.
        world_.reset();
        setRenderer(nullptr);
    }
    // The colour at a place of the screen: 0, 0 is its middle, 1, 1 its upper right corner.
    Color at(float x, float y) {
        // Draws anew on each call, so a change made between two calls is seen by the second.
        renderer().frame();
        const Texture picture = renderer().capture();
        // Rows count from the top, so y is turned over. The middle is column 31 (63 / 2, cut) and
        // row 17 (35 / 2, cut).
        const int column = int((x + 1) / 2 * float(picture.width - 1)),
                  row = int((1 - y) / 2 * float(picture.height - 1));
        const std::uint8_t* pixel = &picture.pixels[std::size_t(row * picture.width + column) * 4];
        return {float(pixel[0]) / 255, float(pixel[1]) / 255, float(pixel[2]) / 255};
    }

    // The order of these members matters: the first is made first and ends last, so the leak
    // checker looks away from before the context is made until after it is gone.
    DriverMemory driver_;
    OffscreenContext context_;
    std::optional<World> world_;
    Camera* camera = nullptr;
};

TEST_F(RendererTest, DrawsWhatTheCameraSees) {
    auto& near = show(square(red), {0, 0, 0});
    show(square(blue), {0, 0, 2});
    EXPECT_EQ(at(0, 0), red);
    near.object().layer = layer::Preview;
    // One bit for each layer; this leaves out the preview layer alone, and the blue square behind
    // comes to light.
    camera->layers = ~(1u << layer::Preview);
    EXPECT_EQ(at(0, 0), blue);
    near.object().layer = layer::Default;
    near.object().setLocalEuler({0, 180, 0});  // its back isn't drawn
    EXPECT_EQ(at(0, 0), blue);
    near.object().setLocalEuler({0, 0, 0});
    near.object().setPosition({0, 1.5f, 0});  // up is up
    EXPECT_EQ(at(0, 0.6f), red);
    // The viewport counts from the lower left corner, so the whole view now fills the lower half
    // and nothing is drawn above it.
    camera->viewport = {0, 0, 1, 0.5f};
    EXPECT_EQ(at(0, 0.6f), (Color{0, 0, 0}));
}

TEST_F(RendererTest, FiguresFollowTheirBones) {
    auto mesh = square(green);
    // One bone for each corner and no weights: the two left corners follow the first bone, the two
    // right ones the second.
    mesh->bones = {0, 0, 1, 1};
    auto& renderer = show(mesh, {0, 0, 0});
    Object &left = create("left"), &right = create("right");
    renderer.bones = {Handle<Object>(&left), Handle<Object>(&right)};
    EXPECT_EQ(at(0.6f, 0), (Color{0, 0, 0}));
    // Pulls the right edge from x 1 to 5 while the left one stays, so the square stretches over
    // the point that was black.
    right.setPosition({4, 0, 0});
    EXPECT_EQ(at(0.6f, 0), green);
}

TEST_F(RendererTest, ACornerFollowsItsBonesAsMuchAsTheyWeigh) {
    auto mesh = square(green);
    for (int corner = 0; corner < 4; ++corner) {
        // With weights each corner has four bones and four shares. The shares are bytes that add
        // up to 255, here 128 and 127, so about half each.
        mesh->bones.insert(mesh->bones.end(), {0, 1, 0, 0});
        mesh->weights.insert(mesh->weights.end(), {128, 127, 0, 0});
    }
    // A bind takes a corner from the mesh into the space of its bone at rest. The second bone
    // rests at y 1, hence the -1: with the bone standing there, both cancel out and the square
    // isn't moved.
    mesh->binds = {Mat4(1), glm::translate(Mat4(1), Vec3(0, -1, 0))};  // the second stood above the mesh
    auto& renderer = show(mesh, {0, 0, 0});
    Object &still = create("still"), &lifted = create("lifted");
    renderer.bones = {Handle<Object>(&still), Handle<Object>(&lifted)};
    lifted.setPosition({0, 1, 0});
    EXPECT_EQ(at(0, 0), green);
    // Moved 4 aside with half the weight, the square goes 2: it now covers x 1 to 3 and leaves the
    // middle.
    lifted.setPosition({4, 1, 0});
    EXPECT_EQ(at(0, 0), (Color{0, 0, 0}));
    EXPECT_EQ(at(0.49f, 0), green);  // half the way
}

TEST_F(RendererTest, SeeThroughThingsAreLaidOverWhatIsBehind) {
    show(square({1, 1, 1, 0.5f}), {0, 0, -1}, "Unlit/Transparent");  // made first, nearest
    show(square({0, 0, 1, 1}), {0, 0, 0}, "Unlit/Transparent");
    show(square(red), {0, 0, 1});
    // Blue covers the red fully, then white at one half is laid over it: red 0.5 · 1 + 0.5 · 0 =
    // 0.5, blue 0.5 + 0.5 = 1. In the order of creation the blue would come last and red would be
    // 0.
    const Color seen = at(0, 0);
    EXPECT_NEAR(seen.r, 0.5f, 0.01f);
    EXPECT_NEAR(seen.b, 1, 0.01f);
}

TEST_F(RendererTest, AMaskHidesWhereItIsClear) {
    auto& sheet = show(square(green), {0, 0, 0}, "Unlit/Transparent");
    // Both pixels are black and differ only in alpha, 255 on the left and 0 on the right, so it is
    // the alpha that masks.
    sheet.materials()[0]->textures["_MaskTex"] = std::make_shared<Texture>(
        Texture{.name = "left half", .width = 2, .height = 1, .pixels = {0, 0, 0, 255, 0, 0, 0, 0}});
    EXPECT_GT(at(-0.17f, 0).g, 0.9f);
    EXPECT_LT(at(0.17f, 0).g, 0.1f);
}

TEST_F(RendererTest, ThingsCastShadowsInTheSun) {
    auto& sun = create("sun").add<Light>();
    sun.shadowStrength = 1;
    sun.object().setLocalEuler({45, 0, 0});  // down and away from the camera
    show(square(red), {0, 0, 2}, "Diffuse");
    const float lit = at(0, -0.1f).r;
    // The light falls as far back as down. The roof, 1.5 to 2.5 high at z 0, throws its shadow on
    // the red square at z 2 between -0.5 and 0.5, where the pixel is read.
    auto& roof = show(square(blue), {0, 2, 0}, "Diffuse");  // above the picture
    roof.object().setLocalScale({3, 0.5f, 1});
    EXPECT_LT(at(0, -0.1f).r, lit - 0.2f);
    roof.castsShadow = false;
    // The roof is still there, so only its shadow made the difference.
    EXPECT_FLOAT_EQ(at(0, -0.1f).r, lit);
}

TEST_F(RendererTest, APictureForAWidgetStandsUpright) {
    auto target = takeRenderTarget(32, 32);
    auto& other = create("preview").add<Camera>();
    // Far aside, so that neither camera sees what belongs to the other.
    other.object().setPosition({100, 0, -4});
    other.clearColor = blue;
    other.target = target;
    show(square(red), {100, 1.5f, 0});  // in its upper half
    UiFrame& ui = uiFrame();
    // Two by two units with the origin in the middle, so the corners from -1 to 1 fill the screen.
    ui.width = ui.height = 2;
    const std::uint32_t white = 0xffffffff;
    ui.vertices = {
        {{-1, -1}, {0, 1}, white}, {{-1, 1}, {0, 0}, white}, {{1, 1}, {1, 0}, white}, {{1, -1}, {1, 1}, white}};
    ui.indices = {0, 1, 2, 0, 2, 3};
    ui.batches = {{.texture = target->texture, .indexCount = 6}};
    ui.version = 1;
    EXPECT_EQ(at(0, 0.6f), red);
    EXPECT_EQ(at(0, -0.6f), blue);

    // From here on only the batch changes and the version stays 1; the next frames must show it
    // all the same.
    ui.batches[0].grey = true;
    // Grey by brightness: pure red counts for about 0.3, not for a third of the sum or for 1.
    EXPECT_NEAR(at(0, 0.6f).g, 0.3f, 0.01f);
    ui.batches[0].scissor = {-1, -1, 2, 1};  // its lower half
    EXPECT_EQ(at(0, 0.6f), (Color{0, 0, 0}));
    EXPECT_GT(at(0, -0.6f).b, 0);
}

TEST_F(RendererTest, TheSameSceneGivesTheSameBytes) {
    // Builds the scene in whatever world is current, so it can run twice with a new world in
    // between. Sparks and bolts are in it because chance could make them differ.
    const auto picture = [&] {
        show(square(red), {0.3f, 0, 0}, "Diffuse").object().setLocalEuler({10, 20, 30});
        create("sun").add<Light>().object().setLocalEuler({40, 30, 0});
        auto& sparks = create("sparks").add<ParticleSystem>();
        sparks.burst = 0;
        auto& bolts = create("bolts").add<Lightning>();
        bolts.draw({.start = {-2, 0, 0}, .end = {2, 1, 0}});
        renderer().setSmooth(true);
        for (int i = 0; i < 3; ++i) {
            clock().advance(0.03);
            clock().nextFrame();
            renderer().frame();
        }
        return renderer().capture().pixels;
    };
    const auto first = picture();
    // On the black background a picture without any shape would have just the 2304 alphas at 255,
    // and two blank pictures would be equal for nothing.
    EXPECT_GT(std::count(first.begin(), first.end(), 255), 64 * 36);  // the opaque alphas and more
    world_.reset();
    world_.emplace();
    // The old camera went with the old world, so the pointer has to be set again.
    camera = &create("camera").add<Camera>();
    camera->object().setPosition({0, 0, -4});
    camera->clearColor = {0, 0, 0};
    EXPECT_EQ(picture(), first);
}

TEST_F(RendererTest, ADamagedMeshOrTextureDrawsNothingAndHarmsNothing) {
    auto mesh = square(red);
    // The mesh has four corners, so the index points far past them.
    mesh->triangles = {0, 1, 900000};
    show(mesh, {0, 0, 0});
    auto& textured = show(square(blue), {0, 0, 1});
    auto picture = std::make_shared<Texture>();
    picture->width = 64;
    picture->height = 64;
    // 64 by 64 pixels of four bytes need 16384. The square with this texture isn't drawn at all,
    // not even in its plain blue.
    picture->pixels.resize(5);
    textured.materials()[0]->textures["_MainTex"] = picture;
    EXPECT_EQ(at(0, 0), (Color{0, 0, 0}));
}

// What only the picture shows must never touch the draws of a fight.
TEST_F(RendererTest, ParticlesLeaveTheGamesChanceAlone) {
    auto& sparks = create("sparks").add<ParticleSystem>();
    sparks.burst = 20;
    sparks.life = 0.5f;
    random().seed(5);
    // The number a fight would get next. The seed is set back, the particles move, and the same
    // number must come again; one draw from the shared chance in between would shift it.
    const std::uint32_t next = random().next();
    random().seed(5);
    advanceParticles(0.1f);
    EXPECT_EQ(sparks.particles.size(), 20u);
    EXPECT_EQ(random().next(), next);
    // 0.7 seconds in all, longer than the life of 0.5, and the burst doesn't come again.
    advanceParticles(0.6f);
    EXPECT_TRUE(sparks.particles.empty());
}

struct Watcher : Component {
    COMPONENT(Watcher)
    static inline std::string heard;
    void onBeforeRender() override { heard += "before "; }
    void onAfterRender() override { heard += "after "; }
};

TEST(NullRenderer, TellsCamerasAndGivesBlankPicturesOfTheRightSize) {
    Watcher::heard.clear();
    World world;
    renderer().resize(320, 200);
    Object& eye = create("camera");
    eye.add<Camera>();
    eye.add<Watcher>();
    renderer().frame();
    EXPECT_EQ(Watcher::heard, "before after ");
    const Texture picture = renderer().capture();
    EXPECT_EQ(picture.pixels.size(), 320u * 200 * 4);
    // The renderer isn't the test's own and keeps its size, so a usual one is set for what runs
    // later.
    renderer().resize(1920, 1080);
}

}  // namespace
}  // namespace engine
