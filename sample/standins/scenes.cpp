/*
 * Chooses the builder of a scene by its name and offers the parts that builders share: light and
 * fog, a main camera, solid ground and still meshes. Objects are created straight in the world.
 * Set the air before the main camera, because the camera takes its background from the fog colour
 * in force at that moment.
 */
#include "sample/standins/scenes.h"

#include "engine/physics/collider.h"
#include "engine/scene/visuals.h"
#include "sample/standins/fields.h"
#include "sample/standins/materials.h"
#include "sample/standins/palette.h"

namespace sample {

using engine::Object;
using namespace palette;

const Air clearDay{rgb(0x6fb7ea), rgb(0xd9eef5), rgb(0xffedcf), rgb(0x9aa7d0), rgb(0x8b7b90)};

void setAir(const Air& air, float fogStart, float fogEnd) {
    auto& light = point("sun", {0, 20, 0}, nullptr, air.sunTurn).add<engine::Light>();
    light.color = air.sun;
    light.intensity = air.sunlight;
    light.shadowStrength = 0.75f;
    engine::Environment& around = engine::environment();
    around.ambientSky = air.ambientSky;
    around.ambientGround = air.ambientGround;
    around.fogColor = air.horizon;
    around.fogStart = fogStart;
    around.fogEnd = fogEnd;
}

Object& point(const std::string& name, Vec3 at, Object* parent, Vec3 euler) {
    Object& made = engine::create(name, parent);
    made.setLocalPosition(at);
    made.setLocalEuler(euler);
    return made;
}

engine::Camera& mainCamera(Object& on, Vec3 at, Vec3 look, float fieldOfView) {
    on.setPosition(at);
    on.lookAt(look);
    auto& camera = on.add<engine::Camera>();
    camera.main = true;
    camera.fieldOfView = fieldOfView;
    camera.near = 0.3f;
    camera.far = 400;
    camera.clearColor = engine::environment().fogColor;
    constexpr auto bit = [](int layer) { return 1u << layer; };
    // Everything but the interface and the preview stages, which have cameras of their own layer.
    camera.layers = ~(bit(engine::layer::UI) | bit(engine::layer::Preview) | bit(engine::layer::FormationPreview));
    Fields(on, "CameraViewCtr");
    return camera;
}

Object& groundBox(Vec3 size) {
    // Lowered by half its height so that its top lies at 0: a height of 2 puts the middle at -1.
    Object& ground = point("ground", {0, -size.y / 2, 0});
    ground.add<engine::BoxCollider>().size = size;
    return ground;
}

Object& still(const std::string& name, Sculptor& sculptor, bool shadow) {
    Object& made = engine::create(name);
    show(made, sculptor.mesh(name)).castsShadow = shadow;
    return made;
}

Object& still(const std::string& name, const std::function<void(Sculptor&)>& sculpt) {
    // The function runs twice and must make the same shape each time; random numbers have to be
    // seeded inside it, or the shadow won't fit.
    Sculptor full, shadow(Sculptor::Detail::Shadow);
    sculpt(full);
    sculpt(shadow);
    Object& made = still(name, full);
    made.get<engine::MeshRenderer>()->shadowMesh = shadow.mesh(name + " shadow");
    return made;
}

void backdrop(Sculptor& sculptor) {
    Object& made = engine::create("backdrop");
    auto& renderer = show(made, sculptor.mesh("backdrop"), "Unlit/Backdrop");
    renderer.castsShadow = false;
    renderer.sortingOrder = 100;  // last: most of it is hidden
}

std::function<void()> sceneBuilder(const std::string& name) {
    std::string lower = name;
    std::transform(lower.begin(), lower.end(), lower.begin(),
                   [](unsigned char one) { return char(std::tolower(one)); });
    // The special maps come before the plain prefix "scene", which would take "sceneworldmap" for
    // a battle. The returned functions keep their own copy of the name, as it must outlast this
    // call.
    if (lower.starts_with("maincity")) return [lower] { buildCity(lower); };
    if (lower == "pub") return buildPub;
    if (lower == "sceneworldmap") return buildCampaignMap;
    if (lower == "scenenewmap") return buildRoamingMap;
    if (lower == "sceneroamwalk") return buildRoamingMeadow;
    if (lower.starts_with("scenekingdom")) return [lower] { buildKingdomMap(lower.ends_with("shikong")); };
    if (lower == "start") return buildStart;
    if (lower.starts_with("scene")) return [lower] { buildBattle(lower); };
    // Becomes an empty function, which callers must test before use.
    return nullptr;
}

}  // namespace sample
