// What the sun sees. It covers no more than what both casts shadows and may be seen, so that it stays fine.
#pragma once
#include "engine/render/brush.h"

namespace engine {

class Camera;

struct Caster {
    const MeshRenderer* renderer;
    Vec3 center;
    float reach;  // a sphere around the centre holds it
};

class ShadowMap {
public:
    ShadowMap();
    // Fills in the view's way to the map. False: nothing in sight casts a shadow.
    bool draw(Brush& brush, const Camera& camera, const std::vector<Caster>& casters, ViewBlock& view);
    GLuint texture() const { return map_(); }
    void setSmooth(bool smooth);  // soft edges

private:
    Program depth_;
    GlFramebuffer framebuffer_;
    GlTexture map_;
};

}  // namespace engine
