/*
 * Wraps the OpenGL calls for meshes and loose triangles. Mesh programs are compiled on first
 * demand for each set of parts and kept; bones go up as uniforms of the program in use, so the
 * caller must call use before drawMesh. Loose triangles need upload first, after which drawStream
 * takes ranges of vertices from that one buffer. Blending also sets depth writing, which stays as
 * it is until the next setBlend.
 */
#include "engine/render/brush.h"

#include <cstddef>

#include "engine/scene/visuals.h"

namespace engine {

Program::Program(const std::string& vertex, const std::string& fragment) : id_(compileProgram(vertex, fragment)) {
    const auto at = [this](const char* name) { return glGetUniformLocation(id_, name); };
    // glUniform1i acts on the current program, so this one must be in use before its texture units
    // are set.
    glUseProgram(id_);
    glUniform1i(at("mainTexture"), 0);
    glUniform1i(at("shadowMap"), 1);
    glUniform1i(at("maskTexture"), 2);
    bones = at("bones");
    tint = at("tint");
    rim = at("rimColor");
    uvArea = at("uvArea");
    scale = at("scale");
}

void setBlend(Blend blend) {
    if (blend == Blend::Opaque) {
        glDisable(GL_BLEND);
        glDepthMask(GL_TRUE);
        return;
    }
    const GLenum below = blend == Blend::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
    glEnable(GL_BLEND);
    glDepthMask(GL_FALSE);
    // Alpha is blended apart from colour, so the target gathers coverage: with Blend::Alpha, 0.5
    // over 0.5 gives 0.75.
    glBlendFuncSeparate(GL_SRC_ALPHA, below, GL_ONE, below);
}

Brush::Brush() : dots_(streamVertexShader, dotFragmentShader), pictures_(streamVertexShader, uiFragmentShader) {
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    constexpr GLsizei step = sizeof(StreamVertex);
    // The vertex array remembers the buffer bound at each glVertexAttribPointer, so later uploads
    // into the same buffer need no new setup.
    glBindVertexArray(streamShape_());
    glBindBuffer(GL_ARRAY_BUFFER, stream_());
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, step, at(offsetof(StreamVertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, step, at(offsetof(StreamVertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, step, at(offsetof(StreamVertex, color)));
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
    glBindVertexArray(0);
}

void Brush::setView(const ViewBlock& view) {
    glBindBuffer(GL_UNIFORM_BUFFER, view_());
    glBufferData(GL_UNIFORM_BUFFER, sizeof view, &view, GL_STREAM_DRAW);
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, view_());
}

const Program& Brush::meshProgram(unsigned parts) {
    auto& program = meshPrograms_[parts];
    if (!program) program = std::make_unique<Program>(meshVertexShader(parts), meshFragmentShader(parts));
    return *program;
}

void Brush::drawMesh(const MeshRenderer& renderer, const std::shared_ptr<Mesh>& shape, const Program& program) {
    // Three rows of four for each bone: the bottom row of a matrix that only moves, turns and
    // scales is 0, 0, 0, 1 and needn't be sent.
    float rows[maxBones * 12];
    int count = 0;
    const auto add = [&](const Mat4& m) {
        for (int row = 0; row < 3; ++row)
            for (int column = 0; column < 4; ++column) rows[count * 12 + row * 4 + column] = m[column][row];
        ++count;
    };
    for (const auto& bone : renderer.bones) {
        if (count == maxBones) break;
        // A bone that is gone keeps its slot, or the bones after it would get the wrong index and
        // bind; the zero matrix shrinks its share to nothing.
        const Mat4 place = bone ? bone->matrix() : Mat4(0);
        add(std::size_t(count) < shape->binds.size() ? place * shape->binds[std::size_t(count)] : place);
    }
    if (!count) add(renderer.object().matrix());
    glUniform4fv(program.bones, count * 3, rows);
    const GpuMesh& mesh = cache.mesh(shape);
    glBindVertexArray(mesh.shape());
    glDrawElements(GL_TRIANGLES, mesh.indexCount, GL_UNSIGNED_INT, nullptr);
    ++counts.drawCalls;
    counts.triangles += mesh.indexCount / 3;
}

void Brush::upload(const Stream& stream) {
    if (stream.empty()) return;
    glBindBuffer(GL_ARRAY_BUFFER, stream_());
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(stream.size() * sizeof(StreamVertex)), stream.data(), GL_STREAM_DRAW);
}

void Brush::drawStream(int first, int count, const std::shared_ptr<Texture>& texture, bool additive) {
    setBlend(additive ? Blend::Add : Blend::Alpha);
    (texture ? pictures_ : dots_).use();
    if (texture) glBindTexture(GL_TEXTURE_2D, cache.texture(texture).texture());
    glBindVertexArray(streamShape_());
    glDrawArrays(GL_TRIANGLES, first, count);
    ++counts.drawCalls;
}

}  // namespace engine
