// What a material's shader name stands for, and the programs that draw it.
#pragma once
#include <GLES3/gl3.h>

#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace engine {

// Parts that a program is put together from.
enum ShaderPart : unsigned { Lit = 1, Shadowed = 2, Textured = 4, Rim = 8, Lamps = 16, Masked = 32 };

struct ShaderFamily {
    unsigned parts = Lit | Shadowed;
    enum class Blend { Opaque, Alpha, Add } blend = Blend::Opaque;
};
// "Unlit/...", "Particle/Add", "Particle/Blend", "Transparent/...", "Rim/..."; any other name is lit and opaque.
ShaderFamily shaderFamily(std::string_view name);

inline constexpr int maxLamps = 4;  // light that shines from a point

// What all programs know about the camera and the light; laid out as in the shaders.
struct ViewBlock {
    Mat4 viewProjection, shadow;
    Vec4 eye, sunDirection, sunColor, sky, ground, fogColor;  // sunDirection: to the sun; w: strength of shadows
    Vec4 fogRange;                                            // start, 1 / length
    Vec4 lampPlace[maxLamps], lampColor[maxLamps];            // place and 1 / range
};
inline constexpr int maxBones = 64;

std::string meshVertexShader(unsigned parts);
std::string meshFragmentShader(unsigned parts);
extern const std::string depthVertexShader, depthFragmentShader;  // into the shadow map
extern const std::string streamVertexShader, dotFragmentShader;
extern const std::string uiVertexShader, uiFragmentShader, greyFragmentShader;

// Throws std::runtime_error with the driver's words.
GLuint compileProgram(const std::string& vertex, const std::string& fragment);

}  // namespace engine
