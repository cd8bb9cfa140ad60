/*
 * Checks cameras, materials and meshes by their answers, without drawing a frame. The camera turns
 * points into pixels and back, for the screen, a part of it and a texture, and its planes must
 * agree with what it sees. One material is followed through copies of a template, and a mesh works
 * out its derived data when changed() is called.
 */
#include "engine/scene/visuals.h"

#include <gmock/gmock.h>

#include "engine/scene/near.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

void expectSeenAt(Vec3 a, Vec3 b) { expectNear(a, b, 0.01f); }

struct CameraTest : testing::Test {
    World world_;
    Object& object = create("camera");
    Camera& camera = object.add<Camera>();
};

TEST_F(CameraTest, PointsAndPixelsAnswerEachOtherWithoutAScreen) {
    object.setLocalPosition({1, 2, 3});
    object.setLocalEuler({20, 90, 0});
    struct Case {
        const char* what;
        bool orthographic;
        Rect viewport;
        int target;
        Vec3 centre;  // of the picture
    };
    // The centre is the viewport's corner plus half its size, in pixels: for the part of the
    // screen 0.5 * 1920 + 0.25 * 1920 = 1440 and 0.25 * 1080 = 270. With a target, the target's
    // size counts instead, so 512 gives 256.
    for (const Case& one :
         {Case{"screen", false, {0, 0, 1, 1}, 0, {960, 540, 0}}, Case{"flat", true, {0, 0, 1, 1}, 0, {960, 540, 0}},
          Case{"part of the screen", false, {0.5f, 0, 0.5f, 0.5f}, 0, {1440, 270, 0}},
          Case{"texture", false, {0, 0, 1, 1}, 512, {256, 256, 0}}}) {
        SCOPED_TRACE(one.what);
        camera.orthographic = one.orthographic;
        camera.viewport = one.viewport;
        camera.target = one.target ? takeRenderTarget(one.target, one.target) : nullptr;
        const Vec3 ahead = object.position() + object.forward() * 10.f;
        // The third number is the depth, here the 10 units ahead; screenToWorld needs it to find
        // the way back.
        expectSeenAt(camera.worldToScreen(ahead), one.centre + Vec3(0, 0, 10));
        const Vec3 aside = ahead + object.right() * 2.f + object.up();
        const Vec3 pixel = camera.worldToScreen(aside);
        EXPECT_GT(pixel.x, one.centre.x);
        EXPECT_GT(pixel.y, one.centre.y);
        expectSeenAt(camera.screenToWorld(pixel), aside);
        const Ray ray = camera.screenRay(Vec2(pixel));
        expectSeenAt(ray.origin + ray.direction * glm::distance(ray.origin, aside), aside);
        expectSeenAt(camera.viewportRay({0.5f, 0.5f}).direction, object.forward());
        // The planes face inwards and their normals have length 1, so the dot product is a
        // distance in units, positive inside.
        for (const Vec4 plane : camera.planes()) {
            EXPECT_GT(glm::dot(plane, Vec4(ahead, 1)), 0);
            EXPECT_NEAR(glm::length(Vec3(plane)), 1, 0.001f);
        }
        int outside = 0;
        // 30 units up at a depth of 10 is beyond the upper plane and still within the others.
        for (const Vec4 plane : camera.planes()) outside += glm::dot(plane, Vec4(ahead + object.up() * 30.f, 1)) < 0;
        EXPECT_EQ(outside, 1);
    }
}

TEST_F(CameraTest, TheMainCameraIsAnEnabledOneOrNone) {
    EXPECT_EQ(Camera::mainCamera(), nullptr);
    camera.main = true;
    EXPECT_EQ(Camera::mainCamera(), &camera);
    camera.setEnabled(false);
    EXPECT_EQ(Camera::mainCamera(), nullptr);
    camera.setEnabled(true);
    destroy(&object);
    // No frame has run since destroy, and still the camera is no longer found.
    EXPECT_EQ(Camera::mainCamera(), nullptr);
}

TEST(MaterialTest, ChangingOneModelNeverChangesAnother) {
    World world;
    Object& model = createTemplate("model");
    auto material = std::make_shared<Material>();
    material->colors["_Color"] = rgb(0xffffff);
    model.add<MeshRenderer>().setSharedMaterials({material});
    auto& a = *copy(model).get<MeshRenderer>();
    auto& b = *copy(model).get<MeshRenderer>();
    // Copies share the template's material until materials() is called, which gives a its own.
    EXPECT_EQ(a.sharedMaterials()[0], material);
    const auto mine = a.materials()[0];
    mine->colors["_Color"] = rgb(0xff0000);
    EXPECT_EQ(a.materials()[0], mine);  // copied once only
    auto& c = *copy(a.object()).get<MeshRenderer>();
    // c was copied while a was red, so this must not reach it, although c.materials() is first
    // called afterwards.
    mine->colors["_Color"] = rgb(0x0000ff);
    EXPECT_EQ(b.materials()[0]->colors["_Color"], rgb(0xffffff));
    EXPECT_EQ(c.materials()[0]->colors["_Color"], rgb(0xff0000));
    EXPECT_TRUE(material->has("_Color"));
    EXPECT_FALSE(material->has("_MainTex"));
}

TEST(MaterialTest, AMeshFindsItsBoundsAndNormals) {
    Mesh mesh;
    mesh.vertices = {{0, 0, 0}, {0, 2, 0}, {3, 2, 0}};
    mesh.triangles = {0, 1, 2, 0, 1, 99};  // the damaged one is passed over
    const std::uint32_t version = mesh.version;
    mesh.changed();
    EXPECT_EQ(mesh.boundsMax, Vec3(3, 2, 0));
    // The cross product of the edges (0, 2, 0) and (3, 2, 0) is (0, 0, -6), which is -1 in z at
    // length 1.
    EXPECT_EQ(mesh.normals[0], Vec3(0, 0, -1));
    EXPECT_NE(mesh.version, version);
}

}  // namespace
}  // namespace engine
