// Draws the interface over the scene.
#pragma once
#include "engine/render/brush.h"

namespace engine {

class UiPainter {
public:
    UiPainter();
    void draw(Brush& brush, const UiFrame& ui, int width, int height);  // size in pixels

private:
    void drawParticles(Brush& brush, const UiFrame& ui, const UiBatch& batch);
    Program plain_, grey_;
    GlVertexArray shape_;
    GlBuffer vertices_, indices_;
    std::uint32_t version_ = 0;
};

}  // namespace engine
