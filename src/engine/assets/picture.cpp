/*
 * Turns the bytes of a PNG or JPEG into a texture of four bytes a pixel, without gaps between the
 * rows. The first bytes choose the reader, which sizes the texture, decodes straight into it and
 * answers with a text when something is wrong. That text goes to the log and a checkered picture
 * takes the place of the texture, so the caller gets one in either case.
 */
#include "engine/assets/picture.h"

#include <png.h>
#include <turbojpeg.h>

#include "engine/base/log.h"

namespace engine {
namespace {

constexpr const char *damaged = "is damaged", *tooLarge = "has more than 4096 pixels on a side";

// Makes room for the pixels. False: it would be too large.
bool resize(Texture& texture, std::int64_t width, std::int64_t height) {
    // Both sides are checked before they are multiplied, so the largest buffer is 4096 * 4096 * 4
    // = 67,108,864 bytes.
    constexpr std::int64_t largestSide = 4096;
    if (width > largestSide || height > largestSide) return false;
    texture.width = int(width);
    texture.height = int(height);
    texture.pixels.resize(std::size_t(width * height * 4));
    return true;
}

// Both say what is wrong, or nothing.
const char* readPng(std::string_view bytes, Texture& into) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return damaged;
    image.format = PNG_FORMAT_RGBA;
    // Takes 16-bit files as sRGB. libpng would otherwise take them as linear and change their
    // brightness.
    image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    const bool fits = resize(into, image.width, image.height);
    const bool good = fits && png_image_finish_read(&image, nullptr, into.pixels.data(), 0, nullptr);
    // Needed when the size was refused: then nothing has released what the header reader
    // allocated.
    png_image_free(&image);
    return !fits ? tooLarge : good ? nullptr : damaged;
}

const char* readJpeg(std::string_view bytes, Texture& into) {
    const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
    const auto* const start = reinterpret_cast<const unsigned char*>(bytes.data());
    int width = 0, height = 0, sampling = 0, colors = 0;
    if (tjDecompressHeader3(reader.get(), start, bytes.size(), &width, &height, &sampling, &colors)) return damaged;
    if (colors == TJCS_CMYK || colors == TJCS_YCCK) return "has the colours of a printer (CMYK)";
    if (!resize(into, width, height)) return tooLarge;
    const bool good = !tjDecompress2(reader.get(), start, bytes.size(), into.pixels.data(), width, 0, height, TJPF_RGBA,
                                     TJFLAG_LIMITSCANS);
    // After a mere warning the decoder has still delivered pixels, so the picture is used.
    return good || tjGetErrorCode(reader.get()) == TJERR_WARNING ? nullptr : damaged;
}

}  // namespace

void blank(Texture& texture) {
    texture.width = texture.height = 1;
    texture.pixels.assign(4, 0);
    ++texture.version;
}

std::shared_ptr<Texture> decodePicture(std::string_view bytes, std::string name, std::string_view file) {
    auto texture = std::make_shared<Texture>();
    texture->name = std::move(name);
    // Whatever doesn't start like a JPEG goes to the PNG reader, which reports any other kind of
    // file as damaged.
    const char* const problem = (bytes.starts_with("\xff\xd8") ? readJpeg : readPng)(bytes, *texture);
    if (!problem) return texture;
    error("the picture ", file, " ", problem);
    return plainPicture(texture->name);
}

std::shared_ptr<Texture> plainPicture(std::string name) {
    auto texture = std::make_shared<Texture>();
    texture->name = std::move(name);
    texture->width = texture->height = 8;
    for (int at = 0; at < 64; ++at) {
        // Adding the row shifts the pattern by one in each line: pixel 0 gives 0 and is grey,
        // pixel 1 gives 1 and is magenta, and pixel 8, the first of row 1, gives 9 and is magenta.
        const std::uint8_t shade = (at / 8 + at) % 2 ? 255 : 90;
        texture->pixels.insert(texture->pixels.end(), {shade, 90, shade, 255});
    }
    return texture;
}

}  // namespace engine
