/*
 * Draws the depth of the shadow casters as seen from the sun and works out the matrix that leads
 * from the world into that map. ShadowMap::draw boxes in the casters and the visible part of the
 * world in the sun's space, keeps what both share, writes view.shadow, and then draws the casters
 * with the depth program. The mesh shaders need view.shadow to look up the map, so draw comes
 * before the view is used for the scene.
 */
#include "engine/render/shadow_map.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/visuals.h"

namespace engine {

namespace {

constexpr int size = 1024;

struct Box {
    // Starts inside out, so the first point sets both ends. With no casters it stays so, and draw
    // finds low above high and returns false.
    Vec3 low{1e9f}, high{-1e9f};
    void add(Vec3 point) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
};

std::array<Vec3, 8> corners(const Caster& caster) {
    std::array<Vec3, 8> all;
    const MeshRenderer& renderer = *caster.renderer;
    for (std::size_t i = 0; i < 8; ++i) {
        // The bits of i choose the side on each axis: i = 5 gives (1, 0, 1).
        const Vec3 side(i & 1 ? 1 : 0, i & 2 ? 1 : 0, i & 4 ? 1 : 0);
        // A figure's bounds tell nothing: its corners are seen from its bones.
        all[i] = renderer.bones.empty()
                     ? renderer.object().toWorld(glm::mix(renderer.mesh->boundsMin, renderer.mesh->boundsMax, side))
                     : caster.center + (side * 2.f - 1.f) * caster.reach;
    }
    return all;
}

// The part of the world that the camera sees above the lowest caster: of a camera that looks down, very little.
Box seen(const Camera& camera, float floor, const glm::mat3& toLight) {
    const Object& eye = camera.object();
    const float farthest = std::min(camera.far, environment().shadowDistance);
    Box box;
    for (const Vec2 side : {Vec2(-1, -1), Vec2(1, -1), Vec2(-1, 1), Vec2(1, 1)}) {
        const float half = camera.orthographic ? 0 : std::tan(glm::radians(camera.fieldOfView) / 2);
        // Not normalised: its part along forward is 1, so multiplying it by a distance lands on
        // the plane at that depth. An orthographic camera has half = 0, which makes the rays
        // parallel, and spreads their starts instead.
        const Vec3 way = eye.forward() + (eye.up() * side.y + eye.right() * side.x * camera.aspect()) * half;
        const float wide = camera.orthographic ? camera.orthographicSize : 0;
        const Vec3 start = eye.position() + (eye.up() * side.y + eye.right() * side.x * camera.aspect()) * wide;
        // How far the ray goes until it meets the floor: from a height of 10 with way.y = -0.5 and
        // the floor at 0, 20. A level or rising ray doesn't meet it and goes to the farthest
        // distance.
        const float ground = way.y < -0.001f ? std::max((floor - start.y) / way.y, camera.near) : farthest;
        box.add(toLight * (start + way * camera.near));
        box.add(toLight * (start + way * std::min(farthest, ground)));
    }
    return box;
}

}  // namespace

ShadowMap::ShadowMap() : depth_(depthVertexShader, depthFragmentShader) {
    glBindTexture(GL_TEXTURE_2D, map_());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, size, size, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // A sampler2DShadow needs the compare mode. With LEQUAL a point no deeper than the stored
    // depth gives 1, that is, light.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    setSmooth(true);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, map_(), 0);
    // There is no colour attachment, so drawing and reading of colour are switched off.
    const GLenum none = GL_NONE;
    glDrawBuffers(1, &none);
    glReadBuffer(GL_NONE);
}

void ShadowMap::setSmooth(bool smooth) {
    glBindTexture(GL_TEXTURE_2D, map_());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
}

bool ShadowMap::draw(Brush& brush, const Camera& camera, const std::vector<Caster>& casters, ViewBlock& view) {
    // The transpose of a rotation is its inverse, so this leads from the world into the sun's
    // space.
    const glm::mat3 toLight = glm::transpose(glm::mat3_cast(lookRotation(-Vec3(view.sunDirection))));
    Box all;
    float floor = 1e9f;
    for (const Caster& one : casters)
        for (const Vec3 corner : corners(one)) {
            all.add(toLight * corner);
            floor = std::min(floor, corner.y);
        }
    const Box visible = seen(camera, floor - 0.5f, toLight);
    Vec3 low = all.low, high = all.high;
    for (int axis = 0; axis < 2; ++axis) {
        // In steps, so that the edges don't crawl when a figure moves.
        const float step = 0.5f;
        // Rounded outward: 1.3 to 3.2 becomes 1.0 to 3.5. An empty range on either axis ends the
        // work before view or any GL state is changed.
        low[axis] = std::floor(std::max(low[axis], visible.low[axis]) / step) * step;
        high[axis] = std::ceil(std::min(high[axis], visible.high[axis]) / step) * step;
        if (low[axis] >= high[axis]) return false;
    }
    // Depth isn't cut down to what is visible: a caster out of sight, nearer to the sun, may still
    // throw its shadow into view.
    high.z = std::max(high.z, visible.high.z);
    // Takes low to -1 and high to 1: from -2 to 6 the scale is 2 / 8, so 6 becomes 8 * 0.25 - 1 =
    // 1.
    view.shadow = glm::translate(Mat4(1), Vec3(-1)) * glm::scale(Mat4(1), 2.f / (high - low)) *
                  glm::translate(Mat4(1), -low) * Mat4(toLight);

    // A copy, so that the caller's view keeps the camera's matrix.
    ViewBlock fromSun = view;
    fromSun.viewProjection = view.shadow;
    brush.setView(fromSun);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_());
    glViewport(0, 0, size, size);
    // A scissor left on would limit the clear as well.
    glDisable(GL_SCISSOR_TEST);
    setBlend(Blend::Opaque);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);
    glEnable(GL_POLYGON_OFFSET_FILL);
    // Pushes the stored depth back, more so on steep faces, so that lit surfaces don't shade
    // themselves.
    glPolygonOffset(1.5f, 4);
    depth_.use();
    for (const Caster& one : casters) {
        const Vec3 center = toLight * one.center;
        const bool outside = center.x + one.reach < low.x || center.x - one.reach > high.x ||
                             center.y + one.reach < low.y || center.y - one.reach > high.y;
        const MeshRenderer& renderer = *one.renderer;
        if (!outside) brush.drawMesh(renderer, renderer.shadowMesh ? renderer.shadowMesh : renderer.mesh, depth_);
    }
    glDisable(GL_POLYGON_OFFSET_FILL);
    return true;
}

}  // namespace engine
