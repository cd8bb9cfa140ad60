// Draws what the scene's cameras see and, on top, the interface. The null twin draws nothing; no game code can tell.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/handle.h"
#include "engine/base/math.h"
#include "engine/scene/material.h"

namespace engine {

class Camera;
class ParticleSystem;
struct RenderTarget;

// The interface as one stream of triangles; the widget layer fills it only when something has changed.
struct UiVertex {
    Vec2 position;        // local units: the screen's centre is 0, y up
    Vec2 uv;              // in the atlas
    std::uint32_t color;  // 0xaabbggrr
};
struct UiBatch {
    std::shared_ptr<Texture> texture;  // none: the common atlas of icons and glyphs
    int firstIndex = 0, indexCount = 0;
    bool grey = false;
    Rect scissor;                                   // local units; width 0: none
    std::vector<Handle<ParticleSystem>> particles;  // drawn after this batch, in the widget layer's space
};
struct UiFrame {
    std::vector<UiVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<UiBatch> batches;
    float width = 1280, height = 720;  // visible units
    Vec3 origin{50, 50, 50};           // where the screen's centre stands in the world, for particles
    float unitsPerWorldUnit = 360;
    std::uint32_t version = 0;  // grows with every change
};

struct RenderCounts {
    int drawCalls = 0, uiDrawCalls = 0, triangles = 0;
};

// The base draws nothing and is the null twin.
class Renderer {
public:
    virtual ~Renderer() = default;
    virtual void resize(int width, int height);
    virtual void frame();                                   // all working cameras in order, then the interface
    void render(Camera& camera);                            // one camera now, into its target
    virtual void present(int /*width*/, int /*height*/) {}  // copies the last frame to the window's own framebuffer
    virtual Texture capture();  // what the last frame shows; without a screen a blank picture of its size
    virtual Texture read(const RenderTarget& target);  // what cameras drew into it
    virtual RenderCounts counts() const { return {}; }
    // Smooth edges: on from the start where a graphics chip does the work, and worth it everywhere for a picture that
    // is kept.
    virtual void setSmooth(bool) {}
    int width() const { return width_; }
    int height() const { return height_; }

protected:
    virtual void draw(Camera&) {}
    int width_ = 1920, height_ = 1080;
};

std::unique_ptr<Renderer> makeNullRenderer();
// On the current OpenGL ES 3 context. Throws std::runtime_error when that can't draw.
std::unique_ptr<Renderer> makeRenderer();
Renderer& renderer();  // the one in use; the null twin until another is set
void setRenderer(std::unique_ptr<Renderer> one);

UiFrame& uiFrame();                  // what the widget layer wants drawn
std::shared_ptr<Texture> uiAtlas();  // icons and glyphs, filled on demand

}  // namespace engine
