/*
 * Draws arrows on the battle field in two ways: as a ribbon whose mesh is built anew from its
 * points by Strip, or as a ready model that is turned and moved into place. A third component lays
 * an effect where the camera's ray through a screen point meets a level plane. A ribbon takes its
 * tint from its materials and its gradient from its vertices, while onUpdate shifts its texture.
 */
#include "battle/play/screen/indicators/arrow_renderers.h"

#include "battle/play/screen/indicators/strip.h"
#include "engine/base/clock.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace game {

DEFINE_COMPONENT(ArrowRendererCtr)
DEFINE_COMPONENT(ParabolaRendererCtr)
DEFINE_COMPONENT(ArrowRendererCtr2)
DEFINE_COMPONENT(ArrowEffectCtr)

// ---- ribbons

void ArrowRendererCtr::onCreated() {
    render = &object().getOrAdd<engine::MeshRenderer>();
    render->mesh = std::make_shared<engine::Mesh>();  // the template's is shared by all copies
}

void ArrowRendererCtr::Create(Vec3 begin, Vec3 center, Vec3 end) {
    Strip{begin, center, end, Width, UVDistance}.Fill(*render->mesh);
}

void ArrowRendererCtr::Set(Vec3 begin, Vec3 end, Color color) {
    // With the middle point halfway, the curve is a straight line with even steps: from 0 to 4, a
    // quarter of the way gives 1.
    Create(begin, (begin + end) / 2.0f, end);
    SetColor(color);
}

void ArrowRendererCtr::SetCurve(Vec3 begin, Vec3 center, Vec3 end, Color beginColor, Color endColor) {
    Create(begin, center, end);
    // Painted after Create, since filling the mesh clears its colours.
    Strip::Paint(*render->mesh, beginColor, endColor);
    SetColor({});
}

void ArrowRendererCtr::SetColor(Color color) {
    UseColor = color;
    for (const auto& material : render->materials()) material->colors["_TintColor"] = color;
}

// The repeats enter the mesh only when it is built, so a new uvDistance shows after the next Set
// or SetCurve; the speed counts at once.
void ArrowRendererCtr::SetUIScroll(Vec3 uvSpeed, float uvDistance) {
    UVoffset = engine::Vec2(uvSpeed);
    UVDistance = uvDistance;
}

void ArrowRendererCtr::onUpdate() {
    if (UVoffset() == engine::Vec2(0)) return;
    for (const auto& material : render->materials()) {
        // x and y hold the tiling, z and w the offset. An entry that exists keeps its tiling, and
        // fract holds the offset below 1: 0.9 moved by 0.2 becomes 0.1.
        engine::Vec4& area = material->vectors.try_emplace("_MainTex_ST", 1, 1, 0, 0).first->second;
        area = {area.x, area.y, glm::fract(engine::Vec2(area.z, area.w) + UVoffset() * engine::clock().deltaTime())};
    }
}

void ParabolaRendererCtr::Set(Vec3 begin, Vec3 center, Vec3 end, Color lineColor) {
    Create(begin, center, end);
    SetColor(lineColor);
}

// ---- the model

void ArrowRendererCtr2::Set(Vec3 begin, Vec3 end, Color color) {
    object().setRotation(engine::lookRotation(end - begin) * engine::fromEuler({0, 90, 0}));
    object().setPosition(begin);
    // Last, because the tip is a child: turning or moving the model afterwards would carry it
    // away.
    endPoint->setPosition(end);
    SetColor(color);
}

void ArrowRendererCtr2::SetColor(Color color) {
    if (color == red || color == green)
        render->setSharedMaterials((color == red ? redMat : greenMat)->sharedMaterials());
}

// ---- the effect

namespace {

void placeUnder(engine::Vec2 pixel, float height, engine::Object& object) {
    const engine::Camera* camera = engine::Camera::mainCamera();
    if (!camera) return;
    const engine::Ray ray = camera->screenRay(pixel);
    // From a camera at height 10.7 looking down with y = -0.5, the plane at 0.7 is 20 away. A
    // level ray, or a plane behind the camera, leaves the object where it was.
    const float distance = ray.direction.y != 0 ? (height - ray.origin.y) / ray.direction.y : -1;
    if (distance > 0) object.setPosition(ray.origin + ray.direction * distance);
}

}  // namespace

void ArrowEffectCtr::SetTransform(float x) { placeUnder({x + float(ui::screen().width / 2), 100}, 0.7f, *mRoot); }

void ArrowEffectCtr::Set() {
    if (const ui::Touch* touch = ui::currentTouch()) placeUnder(touch->position, 0.08f, *mTrJiantou);
}

}  // namespace game
