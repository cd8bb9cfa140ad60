// What all parts of the renderer draw with: the programs, the view, meshes on bones, streams of loose triangles.
#pragma once
#include <map>
#include <memory>

#include "engine/render/billboards.h"
#include "engine/render/gpu.h"
#include "engine/render/renderer.h"
#include "engine/render/shaders.h"

namespace engine {

class MeshRenderer;

class Program {
public:
    Program(const std::string& vertex, const std::string& fragment);
    Program(const Program&) = delete;
    ~Program() { glDeleteProgram(id_); }
    void use() const { glUseProgram(id_); }
    GLint bones, tint, rim, uvArea, scale;  // places of its settings

private:
    GLuint id_;
};

using Blend = ShaderFamily::Blend;
void setBlend(Blend blend);  // what can be seen through hides nothing behind it

class Brush {
public:
    Brush();

    void setView(const ViewBlock& view);
    void drawMesh(const MeshRenderer& renderer, const std::shared_ptr<Mesh>& shape, const Program& program);
    // Fills the stream's place on the card; then parts of it are drawn. Without a texture they are soft dots.
    void upload(const Stream& stream);
    void drawStream(int first, int count, const std::shared_ptr<Texture>& texture, bool additive);
    const Program& meshProgram(unsigned parts);

    GpuCache cache;
    RenderCounts counts;

private:
    Program dots_, pictures_;
    std::map<unsigned, std::unique_ptr<Program>> meshPrograms_;
    GlBuffer view_, stream_;
    GlVertexArray streamShape_;
};

}  // namespace engine
