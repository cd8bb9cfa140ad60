#include "engine/assets/picture.h"

#include <climits>

#include "engine/base/log.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 8192
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_ONLY_TGA
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wsign-compare"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

namespace engine {

void blank(Texture& texture) {
    texture.width = texture.height = 1;
    texture.pixels.assign(4, 0);
    ++texture.version;
}

std::shared_ptr<Texture> decodePicture(std::string_view bytes, std::string name, std::string_view file) {
    auto texture = std::make_shared<Texture>();
    texture->name = std::move(name);
    int channels = 0;
    stbi_uc* pixels = bytes.size() > INT_MAX
                          ? nullptr
                          : stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(bytes.data()), int(bytes.size()),
                                                  &texture->width, &texture->height, &channels, 4);
    if (pixels) {
        texture->pixels.assign(pixels, pixels + std::size_t(texture->width) * std::size_t(texture->height) * 4);
        stbi_image_free(pixels);
        return texture;
    }
    error("the picture ", file, " is damaged");
    return plainPicture(texture->name);
}

std::shared_ptr<Texture> plainPicture(std::string name) {
    auto texture = std::make_shared<Texture>();
    texture->name = std::move(name);
    texture->width = texture->height = 8;
    for (int at = 0; at < 64; ++at) {
        const std::uint8_t shade = (at / 8 + at) % 2 ? 255 : 90;
        texture->pixels.insert(texture->pixels.end(), {shade, 90, shade, 255});
    }
    return texture;
}

}  // namespace engine
