/*
 * Builds the bytes of a small binary glTF model in memory, so tests need no model file. The
 * numbers go into one buffer and the description into JSON, which the caller may alter before both
 * are joined behind the file header. Because the sizes are taken after the change, an altered
 * description still gives a well-formed container. The binary buffer itself stays as it is, so a
 * test needing more data adds a buffer of its own to the JSON.
 */
#pragma once
#include <functional>
#include <nlohmann/json.hpp>
#include <string>

namespace engine {

// One triangle on the node "body/arm", and a clip that moves it.
// `change` may make something else of it.
inline std::string smallModel(const std::function<void(nlohmann::json&)>& change = {}) {
    // Three corners take 36 bytes, two times 8 and two places 24, 68 in all; the views below cut
    // the buffer at 0, 36 and 44.
    const float numbers[] = {0, 0, 0, 1, 0, 0, 0, 1, 2, /* times */ 0, 0.5f, /* places */ 0, 0, 0, 3, 0, 0};
    std::string buffer(reinterpret_cast<const char*>(numbers), sizeof numbers);
    const auto view = [](int offset, int size) {
        return nlohmann::json{{"buffer", 0}, {"byteOffset", offset}, {"byteLength", size}};
    };
    const auto accessor = [](int view, int count, const char* type) {
        return nlohmann::json{{"bufferView", view}, {"componentType", 5126}, {"count", count}, {"type", type}};
    };
    nlohmann::json model = {
        {"asset", {{"version", "2.0"}}},
        {"scene", 0},
        {"scenes", {{{"nodes", {0}}}}},
        {"nodes", {{{"name", "body"}, {"children", {1}}}, {{"name", "arm"}, {"mesh", 0}, {"translation", {1, 2, 3}}}}},
        {"meshes", {{{"primitives", {{{"attributes", {{"POSITION", 0}}}}}}}}},
        {"animations",
         {{{"name", "wave"},
           {"channels", {{{"sampler", 0}, {"target", {{"node", 1}, {"path", "translation"}}}}}},
           {"samplers", {{{"input", 1}, {"output", 2}}}},
           {"extras",
            {{"loop", true}, {"events", {{{"time", 0.25}, {"operation", "EventTrigger"}, {"text", "hit"}}}}}}}}},
        {"buffers", {{{"byteLength", buffer.size()}}}},
        {"bufferViews", {view(0, 36), view(36, 8), view(44, 24)}},
        {"accessors", {accessor(0, 3, "VEC3"), accessor(1, 2, "SCALAR"), accessor(2, 2, "VEC3")}}};
    if (change) change(model);
    std::string json = model.dump();
    // GLB chunks must be multiples of 4 bytes, and JSON is padded with spaces. The buffer needs no
    // padding, being made of floats.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    // Copies the number as it lies in memory, which is the byte order GLB asks for on
    // little-endian machines.
    const auto number = [](std::size_t value) {
        const auto small = std::uint32_t(value);
        return std::string(reinterpret_cast<const char*>(&small), 4);
    };
    // 28 is the 12-byte file header plus 8 bytes in front of each of the two chunks. The second
    // chunk's name ends in a zero byte, so its length is given explicitly.
    return "glTF" + number(2) + number(28 + json.size() + buffer.size()) + number(json.size()) + "JSON" + json +
           number(buffer.size()) + std::string("BIN\0", 4) + buffer;
}

}  // namespace engine
