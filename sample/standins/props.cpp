/*
 * Builds simple objects as templates by name: preview stages with a camera, lights, chests, the
 * arrow, shadows and glowing rings. A name is tried against special cases in order, and what
 * matches none becomes a ring. Pieces are sculpted into meshes or created as children, and Fields
 * attaches a named component whose references and values are filled in here. Previews set their
 * layers last, since their camera draws a single layer.
 */
#include "sample/standins/props.h"

#include "engine/scene/clips.h"
#include "engine/scene/visuals.h"
#include "sample/standins/battle_sprites.h"
#include "sample/standins/fields.h"
#include "sample/standins/figures.h"
#include "sample/standins/materials.h"
#include "sample/standins/palette.h"

namespace sample {

using engine::Object;
using namespace palette;

namespace {

Object& child(Object& parent, const char* name, Vec3 at, Vec3 euler = {0, 0, 0}) {
    Object& made = engine::create(name, &parent);
    made.setLocalPosition(at);
    made.setLocalEuler(euler);
    return made;
}

// Sees only its own layer: all previews stand inside the running scene.
engine::Camera& setCamera(Object& set, int layer, Vec3 at, Vec3 turn, float fieldOfView, float far) {
    Object& eye = child(set, "camera", at, turn);
    auto& camera = eye.add<engine::Camera>();
    camera.fieldOfView = fieldOfView;
    camera.far = far;
    camera.clearColor = {0, 0, 0, 0};
    camera.layers = 1u << layer;
    Fields(eye, "PreviewCamera");
    return camera;
}

void sun(Object& parent, Vec3 turn, int layer) {
    Object& object = child(parent, "light", {0, 3, -2}, turn);
    auto& light = object.add<engine::Light>();
    light.color = rgb(0xfff0d8);
    light.intensity = 1.05f;
    light.shadowStrength = 0.6f;
    object.layer = layer;
}

// Reaches just the children that exist at the call, so it comes after the last one is made.
void allOn(Object& object, int layer) {
    object.layer = layer;
    for (Object* one : object.children()) allOn(*one, layer);
}

Object& formationSet() {
    Object& root = engine::createTemplate("UIPreviewFormation");
    Fields preview(root, "Preview");
    preview.refer("previewCamera",
                  setCamera(root, engine::layer::FormationPreview, {0, 4.6f, -5.6f}, {40, 0, 0}, 36, 40).object());
    Fields formation(root, "FormationPreview");
    Sculptor s;
    for (int i = 0; i < 20; ++i) {
        // Four columns of five: i / 5 steps along x and i % 5 along z, so cell 0 stands at (1.5,
        // 2), cell 7 at (0.5, 0) and cell 19 at (-1.5, -2).
        const Vec3 at(1.5f - float(i / 5), 0, 2 - float(i % 5));
        formation.refer("trans", child(root, ("cell" + std::to_string(i)).c_str(), at, {0, 90, 0}));
        // Neighbours differ by 1 or 5 in number, both odd, so i % 2 gives a chequerboard. The box
        // is 0.94 wide on a grid of 1, which leaves a gap of 0.06.
        s.paint(i % 2 ? rgb(0xa9d8c2) : rgb(0xbfe6d0), 0.15f)
            .box({0.94f, 0.1f, 0.94f}, place(at - Vec3(0, 0.05f, 0)), 0.035f);
    }
    show(child(root, "cells", {0, 0, 0}), s.mesh("formation cells"));
    Object& mark = child(root, "hightLight", {0, 0, 0});
    const Color glow{1, 0.85f, 0.35f, 0.8f};
    s.band({0.3f, 0.02f}, {0.42f, 0.02f}, {1, 0.85f, 0.35f, 0}, glow)
        .band({0.42f, 0.02f}, {0.48f, 0.02f}, glow, {1, 0.85f, 0.35f, 0});
    show(mark, s.mesh("highlight"), "Unlit/Transparent");
    formation.refer("hightLight", mark);
    sun(root, {46, 38, 0}, engine::layer::FormationPreview);
    allOn(root, engine::layer::FormationPreview);
    return root;
}

// Plays its one clip itself, unlike a figure.
Object& chest(const std::string& name) {
    Object& root = engine::createTemplate(name);
    Object& body = makeBody("chest", root);
    // The body's own player is switched off, as the root gets one for the opening clip.
    body.get<engine::ClipPlayer>()->setEnabled(false);
    if (name.starts_with("baoxiang")) body.setLocalScale(Vec3(3));  // the battle field shows it at 0.3
    // A copy, since the track paths are changed below and the motion may serve other bodies too.
    auto open = std::make_shared<engine::Clip>(*makeMotion("open"));
    // Paths count from the object with the player. That is the root here, one step above the body,
    // so each path needs "body/" in front.
    for (engine::ClipTrack& track : open->tracks) track.path = "body/" + track.path;
    root.add<engine::ClipPlayer>().addClip(open);
    return root;
}

// A ribbon of chevrons that run towards its end; the game builds its mesh.
void arrow(Object& root) {
    // Copied so that the ribbon texture is set for this arrow alone.
    const auto chevrons = std::make_shared<engine::Material>(*material("Particle/Blend"));
    chevrons->textures["_MainTex"] = std::make_shared<engine::Texture>(arrowRibbon());
    auto& renderer = show(root, std::make_shared<engine::Mesh>());
    renderer.setSharedMaterials({chevrons});
    renderer.castsShadow = false;
    Fields(root, "ArrowRendererCtr").value("Width", 0.3).value("UVDistance", 3.5).value("UVoffset", Vec2(-2.5f, 0));
}

}  // namespace

Object& makePreview(const std::string& name) {
    constexpr float ground = -1.5f;  // where the shadow lies
    Object& root = engine::createTemplate(name);
    Fields preview(root, "Preview");
    const float room = name == "UIPreview_youminzuilong2" ? 1.7f : 1;  // the dragon's
    // The dragon's stage scales the camera's height, tilt and view together: with room 1.7 it
    // stands 1.275 above the ground, tilts by 6.8 degrees and sees 37.4 degrees instead of 22.
    preview.refer("previewCamera", setCamera(root, engine::layer::Preview, {0, ground + 0.75f * room, -4},
                                             {4 * room, 0, 0}, 22 * room, 8)
                                       .object());
    preview.refer("root", child(root, "root", {0, ground, 0}, {0, 172, 0}));
    child(root, "target", {0, ground + 0.9f, -4});
    allOn(root, engine::layer::Preview);
    return root;
}

Object& makeProp(const std::string& name) {
    // The formation set and the chests create their own root, so they must return before the
    // template below is made.
    if (name == "UIPreviewFormation") return formationSet();
    const auto is = [&name](const char* part) { return name.find(part) != name.npos; };
    if (is("chest") || is("baoxiang")) return chest(name);  // baoxiang: a treasure chest
    Object& root = engine::createTemplate(name);
    Sculptor s;
    if (name == "CityUIName" || name == "UIName") {
        Fields(root, name);
    } else if (name.starts_with("light")) {
        sun(root, {24.25f, -15.24f, 9.35f}, engine::layer::Preview);
    } else if (name == "arrow") {
        arrow(root);
    } else if (name == "sector") {
        auto& renderer = show(root, std::make_shared<engine::Mesh>(), "Unlit/Transparent");
        renderer.castsShadow = false;
        Fields(root, "SectorMesh");
    } else if (is("hadow") || is("Shadow")) {  // lies in the x-y plane, as its users turn it
        // A dark disc up to 0.035, then a rim that fades out at 0.085.
        const Color dark{0.2f, 0.17f, 0.3f, 0.35f}, none{0.2f, 0.17f, 0.3f, 0};
        s.band({0, 0}, {0.035f, 0}, dark, dark, place({0, 0, 0}, {-90, 0, 0}))
            .band({0.035f, 0}, {0.085f, 0}, dark, none, place({0, 0, 0}, {-90, 0, 0}));
        show(root, s.mesh(name), "Unlit/Transparent").castsShadow = false;
    } else {
        const Color glow{0.5f, 0.88f, 1, 0.9f}, none{0.5f, 0.88f, 1, 0};
        s.band({0.36f, 0.03f}, {0.46f, 0.03f}, none, glow).band({0.46f, 0.03f}, {0.5f, 0.03f}, glow, none);
        show(root, s.mesh(name), "Unlit/Transparent").castsShadow = false;
    }
    return root;
}

}  // namespace sample
