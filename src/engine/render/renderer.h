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
    std::uint32_t version = 0;         // grows with every change
};

struct RenderCounts {
    int drawCalls = 0, uiDrawCalls = 0, triangles = 0;
};

class Renderer {
public:
    virtual ~Renderer() = default;
    virtual void resize(int width, int height) = 0;
    virtual void frame() = 0;                 // all enabled cameras in order, then the interface
    virtual void render(Camera& camera) = 0;  // one camera now, into its target
    virtual Texture capture() = 0;            // what the last frame shows
    virtual RenderCounts counts() const { return {}; }
    int width() const { return width_; }
    int height() const { return height_; }

protected:
    int width_ = 1920, height_ = 1080;
};

std::unique_ptr<Renderer> makeNullRenderer();
// On the current OpenGL ES 3 context.
std::unique_ptr<Renderer> makeRenderer();
Renderer& renderer();  // the one in use
void setRenderer(std::unique_ptr<Renderer> one);

UiFrame& uiFrame();                  // what the widget layer wants drawn
std::shared_ptr<Texture> uiAtlas();  // icons and glyphs, filled on demand

}  // namespace engine
