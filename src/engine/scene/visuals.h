// Components that are seen: cameras, lights, meshes, particles. Plain data for the renderer.
#pragma once
#include <array>

#include "engine/scene/component.h"
#include "engine/scene/material.h"

namespace engine {

// A picture that cameras draw into and picture widgets show. Taken from a pool and given back.
struct RenderTarget {
    std::shared_ptr<Texture> texture;
    int depthBits = 24, samples = 1;
};
std::shared_ptr<RenderTarget> takeRenderTarget(int width, int height, int depthBits = 24, int samples = 1);
void giveBack(std::shared_ptr<RenderTarget>& target);

struct Ray {
    Vec3 origin, direction;
};

// Components that others ask for by kind. Who overrides these two hooks calls them too.
template <class T> class Listed : public Component {
public:
    static const std::vector<T*>& all() { return list(); }  // the working ones, in the order they began to work
    void onEnabled() override { list().push_back(static_cast<T*>(this)); }
    void onDisabled() override { std::erase(list(), static_cast<T*>(this)); }

private:
    static std::vector<T*>& list() {
        static auto& one = *new std::vector<T*>;  // outlives every static object that holds components
        return one;
    }
};

class Camera : public Listed<Camera> {
public:
    DECLARE_COMPONENT(Camera)
    static constexpr bool plainData = true;
    float fieldOfView = 60, near = 0.1f, far = 1000;  // vertical, degrees
    bool orthographic = false;
    float orthographicSize = 5;  // half the visible height
    Rect viewport{0, 0, 1, 1};
    Color clearColor = rgb(0x1d2330);
    bool clears = true;                    // false: only the depth
    std::uint32_t layers = 0xffffffff;     // a bit a layer
    int order = 0;                         // lower ones draw first
    std::shared_ptr<RenderTarget> target;  // none: the screen
    bool main = false;

    static Camera* mainCamera();  // the enabled main camera of the scene, or none: every caller must accept none
    int pixelWidth() const;
    int pixelHeight() const;
    float aspect() const;
    Mat4 view() const;
    Mat4 projection() const;
    Vec3 worldToScreen(Vec3 point) const;  // pixels from the lower left, z: the depth
    Vec3 screenToWorld(Vec3 point) const;
    Ray screenRay(Vec2 pixel) const;
    Ray viewportRay(Vec2 part) const;
    std::array<Vec4, 6> planes() const;  // normal and distance, pointing inside
    void render();                       // now, outside the frame's own drawing
};

class Light : public Listed<Light> {
public:
    DECLARE_COMPONENT(Light)
    static constexpr bool plainData = true;
    Color color;
    float intensity = 1, shadowStrength = 0.5f;
    bool directional = true;
    float range = 10;  // of point lights
};

struct Environment {  // of the loaded scene
    Color ambientSky = rgb(0xc8d4e8), ambientGround = rgb(0x8a7f78);
    float shadowDistance = 40;
    int quality = 2;  // 0 to 2
    Color fogColor;   // what lies between fogStart and fogEnd fades into it; fogEnd 0: no fog
    float fogStart = 0, fogEnd = 0;
};
Environment& environment();

class MeshRenderer : public Listed<MeshRenderer> {
public:
    DECLARE_COMPONENT(MeshRenderer)
    static constexpr bool plainData = true;
    std::shared_ptr<Mesh> mesh;
    std::shared_ptr<Mesh> plainMesh, shadowMesh;  // instead of it when it is small on the screen, and in shadows
    REF_LIST(Object, bones)                       // for meshes with bone indices
    bool castsShadow = true, receivesShadow = true;
    int sortingOrder = 0;

    Vec3 center() const;  // of its bounds in the world
    // Copied for this renderer on first use: changing one model never changes another from the same template.
    std::vector<std::shared_ptr<Material>>& materials();
    const std::vector<std::shared_ptr<Material>>& sharedMaterials() const { return materials_.all; }
    void setSharedMaterials(std::vector<std::shared_ptr<Material>> materials) {
        materials_.all = std::move(materials);
        materials_.own = false;
    }

private:
    struct Materials {
        std::vector<std::shared_ptr<Material>> all;
        bool own = false;
        Materials() = default;
        Materials(const Materials& other) : all(other.all) {
            if (other.own) separate();
        }
        void separate();
    } materials_;
};

class ParticleSystem : public Listed<ParticleSystem> {
public:
    DECLARE_COMPONENT(ParticleSystem)
    static constexpr bool plainData = true;
    // What it emits.
    float rate = 0, duration = 1, life = 1, speed = 1, spread = 30, size = 0.2f, gravity = 0;  // spread: degrees off up
    float radius = 0;   // of the circle they start from
    float damping = 0;  // the share of their speed that they lose in a thirtieth of a second
    int burst = 0;
    bool loop = false, playOnStart = true, rendered = true, additive = true;
    Color startColor, endColor = {1, 1, 1, 0};
    std::shared_ptr<Texture> texture;  // none: a soft dot
    int sortingOrder = 0;

    void play(bool withChildren = true);  // after a pause it goes on, otherwise it begins anew
    void stop(bool withChildren = true);  // what flies fades out
    void pause(bool withChildren = true);
    bool playing() const { return playing_; }
    bool paused() const { return paused_; }
    void onEnabled() override;

    struct Particle {
        Vec3 position, velocity;
        float age, life, size;
    };
    std::vector<Particle> particles;  // filled by the renderer's side only: nothing may depend on them
    float time = 0, owed = 0;

private:
    template <class Call> void withBelow(bool withChildren, Call call);
    bool playing_ = false, paused_ = false;
};

}  // namespace engine
