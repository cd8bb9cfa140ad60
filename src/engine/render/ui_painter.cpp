/*
 * Draws a UiFrame's batches in their order, each with its scissor, its triangles and then its
 * particles. The vertices and indices of all batches share two buffers, which are filled again
 * only when the frame's version changes. Local units count from the middle of the screen, and the
 * scissor, the scale uniform and the particles' matrix each convert them in their own way.
 */
#include "engine/render/ui_painter.h"

#include <cstddef>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/visuals.h"

namespace engine {

UiPainter::UiPainter() : plain_(uiVertexShader, uiFragmentShader), grey_(uiVertexShader, greyFragmentShader) {
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    constexpr GLsizei step = sizeof(UiVertex);
    // The vertex array remembers the index buffer and, for each attribute, the buffer bound at the
    // time of the call, so it has to be bound first.
    glBindVertexArray(shape_());
    glBindBuffer(GL_ARRAY_BUFFER, vertices_());
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_());
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, step, at(offsetof(UiVertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, step, at(offsetof(UiVertex, uv)));
    // Normalised, so bytes from 0 to 255 reach the shader as 0 to 1.
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, step, at(offsetof(UiVertex, color)));
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
    glBindVertexArray(0);
}

// A part of the screen in local units; width 0: all of it.
static void setScissor(const UiFrame& ui, const Rect& part, int width, int height) {
    if (part.width <= 0) {
        glDisable(GL_SCISSOR_TEST);
        return;
    }
    const auto pixel = [](float at, float units, int pixels) {
        // With 800 units on 1600 pixels, -400 becomes 0 and 100 becomes (0.125 + 0.5) * 1600 =
        // 1000.
        return int(std::lround((at / units + 0.5f) * float(pixels)));
    };
    const int left = pixel(part.x, ui.width, width), low = pixel(part.y, ui.height, height);
    glEnable(GL_SCISSOR_TEST);
    // Both edges are rounded and then subtracted, so neighbouring parts meet without a gap. A
    // negative size would be a GL error, hence the max.
    glScissor(left, low, std::max(pixel(part.x + part.width, ui.width, width) - left, 0),
              std::max(pixel(part.y + part.height, ui.height, height) - low, 0));
}

void UiPainter::draw(Brush& brush, const UiFrame& ui, int width, int height) {
    if (ui.batches.empty()) return;
    glViewport(0, 0, width, height);
    if (ui.version != version_) {
        version_ = ui.version;
        glBindVertexArray(shape_());
        glBindBuffer(GL_ARRAY_BUFFER, vertices_());
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(ui.vertices.size() * sizeof(UiVertex)), ui.vertices.data(),
                     GL_DYNAMIC_DRAW);
        // Goes into the index buffer that the vertex array bound above brings with it.
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(ui.indices.size() * sizeof(std::uint32_t)), ui.indices.data(),
                     GL_DYNAMIC_DRAW);
    }
    for (const UiBatch& batch : ui.batches) {
        setScissor(ui, batch.scissor, width, height);
        if (batch.indexCount > 0) {
            const Program& program = batch.grey ? grey_ : plain_;
            setBlend(Blend::Alpha);
            program.use();
            glUniform2f(program.scale, 2 / ui.width, 2 / ui.height);
            glBindTexture(GL_TEXTURE_2D, brush.cache.texture(batch.texture ? batch.texture : uiAtlas()).texture());
            glBindVertexArray(shape_());
            // The last argument is an offset in bytes: first index 30 gives 120.
            glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_INT,
                           reinterpret_cast<const void*>(std::size_t(batch.firstIndex) * sizeof(std::uint32_t)));
            ++brush.counts.uiDrawCalls;
        }
        if (!batch.particles.empty()) drawParticles(brush, ui, batch);
    }
    glDisable(GL_SCISSOR_TEST);
}

void UiPainter::drawParticles(Brush& brush, const UiFrame& ui, const UiBatch& batch) {
    ViewBlock view{};
    // With 100 units to a world unit and a width of 800, the scale is 200 / 800 = 0.25, so 4 world
    // units from the origin reach the screen's edge. The 0 flattens depth.
    const Vec3 scale(2 * ui.unitsPerWorldUnit / ui.width, 2 * ui.unitsPerWorldUnit / ui.height, 0);
    view.viewProjection = glm::scale(Mat4(1), scale) * glm::translate(Mat4(1), -ui.origin);
    brush.setView(view);
    for (const auto& system : batch.particles) {
        if (!system || !system->working() || !system->rendered) continue;
        Stream stream;
        append(*system, {ui.origin - Vec3(0, 0, 1), {1, 0, 0}, {0, 1, 0}}, stream);
        if (stream.empty()) continue;
        // Texture and blending belong to the system, so each one is uploaded and drawn by itself.
        brush.upload(stream);
        brush.drawStream(0, int(stream.size()), system->texture, system->additive);
    }
}

}  // namespace engine
