// The graphics card's copies of meshes and textures.
#pragma once
#include <GLES3/gl3.h>

#include <memory>
#include <unordered_map>
#include <utility>

#include "engine/scene/material.h"

namespace engine {

// Owns one OpenGL object, made on first use.
template <auto make, auto drop> class GlObject {
public:
    GlObject() = default;
    GlObject(GlObject&& other) noexcept : id_(std::exchange(other.id_, 0)) {}
    GlObject& operator=(GlObject&& other) noexcept {
        std::swap(id_, other.id_);
        return *this;
    }
    ~GlObject() {
        if (id_) drop(1, &id_);
    }
    GLuint operator()() const {
        if (!id_) make(1, &id_);
        return id_;
    }

private:
    mutable GLuint id_ = 0;
};
using GlBuffer = GlObject<glGenBuffers, glDeleteBuffers>;
using GlVertexArray = GlObject<glGenVertexArrays, glDeleteVertexArrays>;
using GlTexture = GlObject<glGenTextures, glDeleteTextures>;
using GlFramebuffer = GlObject<glGenFramebuffers, glDeleteFramebuffers>;
using GlRenderbuffer = GlObject<glGenRenderbuffers, glDeleteRenderbuffers>;

struct GpuMesh {
    std::weak_ptr<const Mesh> of;
    std::uint32_t version = 0;
    GlVertexArray shape;
    GlBuffer vertices, indices;
    GLsizei indexCount = 0;
    float reach = 0;  // of the farthest corner from the origin, or from its bones
};
struct GpuTexture {
    std::weak_ptr<const Texture> of;
    std::uint32_t version = 0;
    int width = 0, height = 0;
    GlTexture texture;
    GlFramebuffer framebuffer;  // of textures that are drawn into
    GlRenderbuffer depth;
    bool target = false;
};

// A framebuffer of the renderer's own, with several samples a pixel or one.
struct Canvas {
    Canvas() = default;
    Canvas(int width, int height, int samples);
    GlFramebuffer framebuffer;
    GlRenderbuffer color, depth;
};

class GpuCache {
public:
    GpuMesh& mesh(const std::shared_ptr<Mesh>& mesh);
    GpuTexture& texture(const std::shared_ptr<Texture>& texture);
    GpuTexture& target(const std::shared_ptr<Texture>& texture);  // ready to be drawn into
    void sweep();                                                 // lets go of what nobody else holds any more

private:
    std::unordered_map<const void*, GpuMesh> meshes_;
    std::unordered_map<const void*, GpuTexture> textures_;
};

}  // namespace engine
