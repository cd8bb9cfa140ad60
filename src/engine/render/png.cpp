/*
 * Encodes a picture of four bytes a pixel as a PNG in memory, with stb's writer compiled privately
 * into this unit.
 */
#include "engine/render/png.h"

#include "engine/scene/material.h"

#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace engine {

std::string encodePng(const Texture& picture) {
    std::string bytes;
    const auto add = [](void* to, void* data, int size) {
        static_cast<std::string*>(to)->append(static_cast<const char*>(data), std::size_t(size));
    };
    // The last argument is the length of a row in bytes; rows must follow each other without gaps.
    stbi_write_png_to_func(add, &bytes, picture.width, picture.height, 4, picture.pixels.data(), picture.width * 4);
    return bytes;
}

}  // namespace engine
