/*
 * Does the arithmetic and bookkeeping behind what is seen. The camera methods build on each other:
 * pixel size gives the aspect, which with view() and projection() gives screen points and clipping
 * planes, while the ray methods go back from the screen without inverting a matrix. Off-screen
 * pictures circulate through one pool between takeRenderTarget() and giveBack(). Particle calls
 * only set flags and clocks; no particle is moved here.
 */
#include "engine/scene/visuals.h"

#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/renderer.h"

namespace engine {

DEFINE_COMPONENT(Camera)
DEFINE_COMPONENT(Light)
DEFINE_COMPONENT(MeshRenderer)
DEFINE_COMPONENT(ParticleSystem)

// ---- materials and meshes

bool Material::has(std::string_view property) const {
    const auto in = [property](const auto& map) { return map.find(property) != map.end(); };
    return in(colors) || in(vectors) || in(numbers) || in(textures);
}

// Normals are made anew only when their number differs from that of the vertices. After moving
// vertices, empty the normals first, or the old ones stay.
void Mesh::changed() {
    ++version;
    // Starting from a vertex rather than from 0 keeps the origin out of the box of a mesh that
    // lies elsewhere.
    boundsMin = boundsMax = vertices.empty() ? Vec3(0) : vertices[0];
    for (const Vec3 at : vertices) {
        boundsMin = glm::min(boundsMin, at);
        boundsMax = glm::max(boundsMax, at);
    }
    if (normals.size() == vertices.size()) return;
    normals.assign(vertices.size(), Vec3(0));
    for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const std::uint32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
        if (std::max({a, b, c}) >= vertices.size()) continue;
        // Clockwise as seen from outside; its length weighs large triangles more.
        const Vec3 out = glm::cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
        for (const std::uint32_t corner : {a, b, c}) normals[corner] += out;
    }
    for (Vec3& normal : normals) normal = normalized(normal);
}

void MeshRenderer::Materials::separate() {
    // Empty slots stay empty, and two slots that shared a material get a copy each.
    for (auto& one : all)
        if (one) one = std::make_shared<Material>(*one);
    own = true;
}

// The call alone separates them, even if nothing is changed; to read only, use sharedMaterials().
std::vector<std::shared_ptr<Material>>& MeshRenderer::materials() {
    if (!materials_.own) materials_.separate();
    return materials_.all;
}

Vec3 MeshRenderer::center() const {
    return mesh ? object().toWorld((mesh->boundsMin + mesh->boundsMax) * 0.5f) : object().position();
}

// ---- off-screen pictures

static std::vector<std::shared_ptr<RenderTarget>>& spareTargets() {
    static std::vector<std::shared_ptr<RenderTarget>> all;
    return all;
}

// Only a spare that matches in all four values is reused, and nothing here clears what was drawn
// into it.
std::shared_ptr<RenderTarget> takeRenderTarget(int width, int height, int depthBits, int samples) {
    auto& spare = spareTargets();
    const auto fits = std::find_if(spare.begin(), spare.end(), [&](const auto& one) {
        return one->texture->width == width && one->texture->height == height && one->depthBits == depthBits &&
               one->samples == samples;
    });
    if (fits != spare.end()) {
        auto found = std::move(*fits);
        spare.erase(fits);
        return found;
    }
    auto made = std::make_shared<RenderTarget>();
    made->texture = std::make_shared<Texture>();
    made->texture->name = "off-screen";
    made->texture->width = std::max(width, 1);
    made->texture->height = std::max(height, 1);
    made->depthBits = depthBits;
    made->samples = samples;
    return made;
}

void giveBack(std::shared_ptr<RenderTarget>& target) {
    constexpr std::size_t most = 4;  // a picture of 1024 x 1024 takes 8 MB on the card
    auto& spare = spareTargets();
    // One that a camera or widget still holds would show the next owner's picture.
    if (target && target.use_count() == 1 && spare.size() < most) spare.push_back(std::move(target));
    target.reset();
}

Environment& environment() {
    static Environment one;
    return one;
}

// ---- cameras

Camera* Camera::mainCamera() {
    // With several marked as main, the one that began to work first comes first.
    for (Camera* one : all())
        if (one->main && one->tracked()) return one;
    return nullptr;
}

int Camera::pixelWidth() const {
    return int(std::lround(float(target ? target->texture->width : renderer().width()) * viewport.width));
}

int Camera::pixelHeight() const {
    return int(std::lround(float(target ? target->texture->height : renderer().height()) * viewport.height));
}

float Camera::aspect() const { return float(std::max(pixelWidth(), 1)) / float(std::max(pixelHeight(), 1)); }

// The inverse of the camera's place: subtract the position, then turn back, a rotation's transpose
// being its inverse. The object's scale is left out.
Mat4 Camera::view() const {
    const glm::mat3 turn = glm::transpose(glm::mat3_cast(object().rotation()));
    return glm::translate(Mat4(turn), -object().position());
}

Mat4 Camera::projection() const {
    if (orthographic) {
        const float high = orthographicSize, wide = high * aspect();
        return glm::orthoLH_NO(-wide, wide, -high, high, near, far);
    }
    return glm::perspectiveLH_NO(glm::radians(fieldOfView), aspect(), near, far);
}

// The viewport's offset is a share of the whole picture, but size is only the viewport's part,
// hence the division. With x and width 0.5 on 800 pixels, size is 400 and the offset 400; the
// middle lands on 600. Points behind the camera get pixels too: check for a negative z.
Vec3 Camera::worldToScreen(Vec3 point) const {
    const Vec4 seen = view() * Vec4(point, 1), clip = projection() * seen;
    const float w = std::abs(clip.w) > 1e-6f ? clip.w : 1e-6f;  // a point beside the eye lies far out, not nowhere
    const Vec2 part = Vec2(clip) / w * 0.5f + 0.5f;
    const Vec2 size(pixelWidth(), pixelHeight());
    return {part * size + Vec2(viewport.x, viewport.y) * size / Vec2(viewport.width, viewport.height), seen.z};
}

// z is depth along the view, not length along the ray, which starts on the near plane. For near
// 0.1, z 10 and a ray with along 0.8, it goes (10 - 0.1) / 0.8 = 12.375.
Vec3 Camera::screenToWorld(Vec3 point) const {
    const Ray ray = screenRay(Vec2(point));
    const float along = glm::dot(ray.direction, object().forward());
    const float start = glm::dot(ray.origin - object().position(), object().forward());
    return ray.origin + ray.direction * ((point.z - start) / along);
}

Ray Camera::screenRay(Vec2 pixel) const {
    const Vec2 size(std::max(pixelWidth(), 1), std::max(pixelHeight(), 1));
    return viewportRay(pixel / size - Vec2(viewport.x, viewport.y) / Vec2(viewport.width, viewport.height));
}

// Takes 0 to 1 across the viewport; 0.5, 0.5 looks straight ahead. In perspective, near must be
// above 0, as the direction is that from the eye to the start.
Ray Camera::viewportRay(Vec2 part) const {
    const Vec2 at = part * 2.f - 1.f;
    const Quat turn = object().rotation();
    const float high = orthographic ? orthographicSize : std::tan(glm::radians(fieldOfView) / 2) * near;
    const Vec3 start(at.x * high * aspect(), at.y * high, near);
    return {object().position() + turn * start, orthographic ? turn * Vec3(0, 0, 1) : turn * glm::normalize(start)};
}

std::array<Vec4, 6> Camera::planes() const {
    const Mat4 all = projection() * view();
    std::array<Vec4, 6> planes;
    for (int i = 0; i < 6; ++i) {
        // A point is inside when -w <= x, y, z <= w. Each row added to the last, or taken from it,
        // gives one of these limits: left, right, bottom, top, near, far. Dividing by the normal's
        // length makes the results world distances.
        Vec4 plane = glm::row(all, 3) + glm::row(all, i / 2) * (i % 2 ? -1.f : 1.f);
        planes[std::size_t(i)] = plane / glm::length(Vec3(plane));
    }
    return planes;
}

void Camera::render() { renderer().render(*this); }

// ---- particles

template <class Call> void ParticleSystem::withBelow(bool withChildren, Call call) {
    if (!withChildren) return call(*this);
    std::vector<ParticleSystem*> all;
    object().collect(all, true);
    for (ParticleSystem* one : all) call(*one);
}

void ParticleSystem::play(bool withChildren) {
    withBelow(withChildren, [](ParticleSystem& one) {
        // Only a stopped one starts its clocks again; one that plays or is paused goes on from its
        // time.
        if (!one.paused_ && !one.playing_) one.time = one.owed = 0;
        one.playing_ = true;
        one.paused_ = false;
    });
}

void ParticleSystem::stop(bool withChildren) {
    withBelow(withChildren, [](ParticleSystem& one) { one.playing_ = one.paused_ = false; });
}

void ParticleSystem::pause(bool withChildren) {
    // playing_ stays set during a pause. A stopped one is not marked, so its next play() begins
    // anew.
    withBelow(withChildren, [](ParticleSystem& one) { one.paused_ = one.playing_; });
}

void ParticleSystem::onEnabled() {
    Listed::onEnabled();
    // Only itself: systems below have their own onEnabled() and playOnStart.
    if (playOnStart) play(false);
}

}  // namespace engine
