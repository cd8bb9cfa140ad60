/*
 * Builds the GLSL sources of the renderer and compiles them into programs. A mesh's sources are
 * glued together from shared pieces and a list of defines, so both stages have to get the same
 * part bits or their outs and ins don't match. The other sources are fixed strings that
 * compileProgram completes with the header and, where they need it, the View block. Meshes and the
 * shadow pass place their corners with the same bone code: three rows to a bone, so 192 rows hold
 * 64 bones.
 */
#include "engine/render/shaders.h"

#include <stdexcept>

namespace engine {

ShaderFamily shaderFamily(std::string_view name) {
    using Blend = ShaderFamily::Blend;
    struct Known {
        std::string_view begin;
        ShaderFamily family;
    };
    // The first match wins, so a longer beginning has to stand before the shorter one it contains:
    // with "Unlit/" first, "Unlit/Transparent" would come out opaque.
    static constexpr Known known[] = {
        {"Unlit/Transparent", {0, Blend::Alpha}}, {"Unlit/", {0, Blend::Opaque}},
        {"Particle/Add", {0, Blend::Add}},        {"Particle/", {0, Blend::Alpha}},
        {"Transparent/", {Lit, Blend::Alpha}},    {"Rim/", {Lit | Shadowed | Rim, Blend::Opaque}},
    };
    for (const Known& one : known)
        if (name.starts_with(one.begin)) return one.family;
    return {};
}

// The text begins right after the bracket, because nothing may stand before #version. Shadow
// samplers have no default precision in GLSL ES, nor have floats in a fragment shader, so both are
// set here for all.
static const std::string head = R"(#version 300 es
precision highp float;
precision highp int;
precision mediump sampler2D;
precision mediump sampler2DShadow;
)";

// Has to match ViewBlock member by member. With only mat4 and vec4 in it, std140 adds no padding:
// 2 * 64 + 7 * 16 + 8 * 16 = 368 bytes. The 4 is maxLamps.
static const std::string view = R"(
layout(std140) uniform View {
    highp mat4 viewProjection;
    highp mat4 shadow;
    highp vec4 eye;
    highp vec4 sunDirection;
    highp vec4 sunColor;
    highp vec4 sky;
    highp vec4 ground;
    highp vec4 fogColor;
    highp vec4 fogRange;
    highp vec4 lampPlace[4];
    highp vec4 lampColor[4];
};
)";

// A mesh without bones has one: its own place. So there is one way to draw for all.
static const std::string place = R"(
layout(location = 0) in vec3 position;
layout(location = 4) in uvec4 bone;
layout(location = 5) in vec4 weight;
uniform highp vec4 bones[192];
vec4 placeX, placeY, placeZ;
vec3 worldPosition() {
    placeX = placeY = placeZ = vec4(0.0);
    for (int i = 0; i < 4 && weight[i] > 0.0; ++i) {
        int row = int(bone[i]) * 3;
        placeX += bones[row] * weight[i];
        placeY += bones[row + 1] * weight[i];
        placeZ += bones[row + 2] * weight[i];
    }
    vec4 p = vec4(position, 1.0);
    return vec3(dot(placeX, p), dot(placeY, p), dot(placeZ, p));
}
)";

// Lamps, Rim and Shadowed need Lit beside them: the vertex shader works them out only inside its
// LIT block.
static std::string defines(unsigned parts) {
    std::string all;
    if (parts & Lit) all += "#define LIT\n";
    if (parts & Shadowed) all += "#define SHADOWED\n";
    if (parts & Textured) all += "#define TEXTURED\n";
    if (parts & Rim) all += "#define RIM\n";
    if (parts & Lamps) all += "#define LAMPS\n";
    if (parts & Masked) all += "#define MASKED\n";
    return all;
}

// Light is computed at the corners: round shapes look the same, and neither a phone nor a software driver has to do it
// for every pixel.
std::string meshVertexShader(unsigned parts) {
    // Fog runs from 0 to 1 over its length: with a start of 20 and a length of 80, a corner 60
    // away gets (60 - 20) / 80 = 0.5. A lamp fades with the square of what is left of its range:
    // at 5 of 10 units, 0.5 * 0.5 = 0.25. Fog and rim light go in addedLight when there is a
    // texture, so that the texture doesn't colour them.
    return head + defines(parts) + view + place + R"(
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
uniform highp vec4 tint;
uniform highp vec4 rimColor;
uniform highp vec4 uvArea;
out vec4 baseLight;
#ifdef SHADOWED
out vec3 sunLight;
out vec3 shadowPlace;
#endif
#ifdef TEXTURED
out vec2 texturePlace;
out vec3 addedLight;
#endif
#ifdef MASKED
out vec2 maskPlace;
#endif
void main() {
#ifdef MASKED
    maskPlace = uv;
#endif
    vec3 at = worldPosition();
    gl_Position = viewProjection * vec4(at, 1.0);
    vec4 base = color * tint;
    float fog = clamp((distance(at, eye.xyz) - fogRange.x) * fogRange.y, 0.0, 1.0);
    float clear = 1.0 - fog;
    vec3 added = fogColor.rgb * fog;
#ifdef LIT
    vec3 n = normalize(vec3(dot(placeX.xyz, normal), dot(placeY.xyz, normal), dot(placeZ.xyz, normal)));
    vec3 ambient = mix(ground.rgb, sky.rgb, n.y * 0.5 + 0.5);
    vec3 sun = sunColor.rgb * max(dot(n, sunDirection.xyz) * 0.85 + 0.15, 0.0);
#ifdef LAMPS
    for (int i = 0; i < 4; ++i) {
        vec3 way = lampPlace[i].xyz - at;
        float near = max(1.0 - length(way) * lampPlace[i].w, 0.0);
        ambient += lampColor[i].rgb * near * near * max(dot(n, normalize(way)) * 0.8 + 0.2, 0.0);
    }
#endif
#ifdef RIM
    float edge = 1.0 - abs(dot(n, normalize(eye.xyz - at)));
    added += rimColor.rgb * edge * edge * clear;
#endif
#ifdef SHADOWED
    // What the shadow leaves of the sun is the same in every pixel.
    baseLight = vec4(base.rgb * (ambient + sun * (1.0 - sunDirection.w)) * clear, base.a);
    sunLight = base.rgb * sun * sunDirection.w * clear;
    // Moved along the normal, so that a surface doesn't shade itself.
    vec4 s = shadow * vec4(at + n * 0.03, 1.0);
    shadowPlace = s.xyz * 0.5 + 0.5;
#else
    baseLight = vec4(base.rgb * (ambient + sun) * clear, base.a);
#endif
#else
    baseLight = vec4(base.rgb * clear, base.a);
#endif
#ifdef TEXTURED
    texturePlace = uv * uvArea.xy + uvArea.zw;
    addedLight = added;
#else
    baseLight.rgb += added;
#endif
}
)";
}

std::string meshFragmentShader(unsigned parts) {
    // The shadow map gives 1 where the sun reaches and 0 in shadow, and only sunLight is scaled by
    // it. Outside the map, say at x = 1.2, step(0.5, 0.7) is 1 and the sun counts in full. The
    // texture is multiplied in before addedLight, and the mask touches only alpha.
    return head + defines(parts) + R"(
in vec4 baseLight;
#ifdef SHADOWED
in vec3 sunLight;
in vec3 shadowPlace;
uniform sampler2DShadow shadowMap;
#endif
#ifdef TEXTURED
in vec2 texturePlace;
in vec3 addedLight;
uniform sampler2D mainTexture;
#endif
#ifdef MASKED
in vec2 maskPlace;
uniform sampler2D maskTexture;
#endif
out vec4 result;
void main() {
    vec4 c = baseLight;
#ifdef SHADOWED
    vec2 beyondMap = step(0.5, abs(shadowPlace.xy - 0.5));  // else its edge would be drawn out into stripes
    c.rgb += sunLight * max(texture(shadowMap, shadowPlace), max(beyondMap.x, beyondMap.y));
#endif
#ifdef TEXTURED
    c *= texture(mainTexture, texturePlace);
    c.rgb += addedLight;
#endif
#ifdef MASKED
    c.a *= texture(maskTexture, maskPlace).a;
#endif
    result = c;
}
)";
}

// Joined from place while the program starts up, so it has to stay below place in this file. It
// doesn't begin with #version, so compile puts the header and the View block before it.
const std::string depthVertexShader = place + R"(
void main() { gl_Position = viewProjection * vec4(worldPosition(), 1.0); }
)";
const std::string depthFragmentShader = R"(
void main() {}
)";

// Particles, trails and bolts: triangles that already stand in the world.
const std::string streamVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 place;
out vec4 tone;
void main() {
    gl_Position = viewProjection * vec4(position, 1.0);
    place = uv;
    tone = color;
}
)";
// Expects uv to run from 0 to 1 across the shape. Halfway from the centre to the edge soft is 1 -
// 0.25 = 0.75, and alpha is scaled by 0.75; further out the second factor makes it fall faster,
// down to 0 at the edge.
const std::string dotFragmentShader = R"(
in vec2 place;
in vec4 tone;
out vec4 result;
void main() {
    vec2 d = place * 2.0 - 1.0;
    float soft = max(1.0 - dot(d, d), 0.0);
    result = vec4(tone.rgb, tone.a * soft * min(soft * 2.0, 1.0));
}
)";

// Positions count from the middle of the screen; scale is 2 / size, so half the width lands on 1.
const std::string uiVertexShader = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform highp vec2 scale;
out vec2 place;
out vec4 tone;
void main() {
    gl_Position = vec4(position * scale, 0.0, 1.0);
    place = uv;
    tone = color;
}
)";
// Kept this plain: software drivers have a quick way for it.
const std::string uiFragmentShader = R"(
in vec2 place;
in vec4 tone;
uniform sampler2D mainTexture;
out vec4 result;
void main() { result = tone * texture(mainTexture, place); }
)";
// The weights add up to 1, so white stays white, and pure red becomes a grey of 0.3. The tint goes
// in first, so it turns grey too.
const std::string greyFragmentShader = R"(
in vec2 place;
in vec4 tone;
uniform sampler2D mainTexture;
out vec4 result;
void main() {
    vec4 c = tone * texture(mainTexture, place);
    result = vec4(vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), c.a);
}
)";

static GLuint compile(GLenum kind, const std::string& source) {
    // Found by the text alone: a source that names viewProjection gets the whole View block.
    const bool needsView = source.find("viewProjection") != source.npos;
    const std::string whole = source.starts_with("#version") ? source : head + (needsView ? view : "") + source;
    const GLuint shader = glCreateShader(kind);
    const char* const text = whole.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char words[1024] = "";
        // Read before the shader is deleted, since its log goes with it. A longer log is cut to
        // fit the buffer.
        glGetShaderInfoLog(shader, sizeof words, nullptr, words);
        glDeleteShader(shader);
        throw std::runtime_error(std::string("The graphics driver rejects a shader: ") + words);
    }
    return shader;
}

GLuint compileProgram(const std::string& vertex, const std::string& fragment) {
    const GLuint program = glCreateProgram();
    for (const GLuint shader : {compile(GL_VERTEX_SHADER, vertex), compile(GL_FRAGMENT_SHADER, fragment)}) {
        glAttachShader(program, shader);
        // An attached shader is only marked here; the driver frees it together with the program.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) {
        char words[1024] = "";
        glGetProgramInfoLog(program, sizeof words, nullptr, words);
        throw std::runtime_error(std::string("The graphics driver can't link a shader: ") + words);
    }
    // Block View sits at binding point 0 in each program that has it. The interface's own programs
    // have none, which is no error.
    const GLuint block = glGetUniformBlockIndex(program, "View");
    if (block != GL_INVALID_INDEX) glUniformBlockBinding(program, block, 0);
    return program;
}

}  // namespace engine
