// What a renderer draws, as plain data: the same with and without a screen. The renderer keeps its own copies on the
// graphics card and makes them anew when `version` changes.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"

namespace engine {

struct Texture {
    std::string name;
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;  // red green blue alpha, rows from the top; empty: drawn into (see RenderTarget)
    bool repeats = false;
    std::uint32_t version = 1;
};

struct Material {
    std::string name, shader;                          // "Lit", "Unlit/Color", "Particle/Add"...
    std::map<std::string, Color, std::less<>> colors;  // "_Color", "_TintColor", "_AmbientColor"
    std::map<std::string, Vec4, std::less<>> vectors;
    std::map<std::string, float, std::less<>> numbers;
    std::map<std::string, std::shared_ptr<Texture>, std::less<>> textures;  // "_MainTex", "_MaskTex"
    int renderQueue = 2000;  // 3000 and above: transparent, drawn from far to near
    bool has(std::string_view property) const;
};

struct Mesh {
    std::string name;
    std::vector<Vec3> vertices, normals;
    std::vector<Vec2> uv;
    std::vector<Color> colors;
    std::vector<std::uint32_t> triangles;
    // Indices into MeshRenderer::bones: one a vertex; four where `weights` says, in 255ths, how much each moves it.
    std::vector<std::uint8_t> bones, weights;
    std::vector<Mat4> binds;  // from the mesh to each bone; none: a vertex stands in the space of its bone
    Vec3 boundsMin{0}, boundsMax{0};
    std::uint32_t version = 1;
    void changed();  // recomputes bounds, and normals when there are none; raises the version
};

}  // namespace engine
