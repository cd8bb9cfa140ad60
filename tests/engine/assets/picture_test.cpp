/*
 * Decodes PNG and JPEG bytes made in memory with decodePicture and checks pixels, size and log.
 * Good input comes back as four bytes a pixel. Damaged or too large input still returns a picture,
 * recognised here by its width of 8, and leaves one error with the file's name.
 */
#include "engine/assets/picture.h"

#include <gtest/gtest.h>
#include <turbojpeg.h>

#include "engine/base/log.h"
#include "engine/render/png.h"

namespace engine {
namespace {

TEST(Picture, PngAndJpegGiveTheirPixels) {
    const std::vector<std::uint8_t> two = {255, 0, 0, 255, 0, 255, 0, 7};
    EXPECT_EQ(decodePicture(encodePng({.width = 2, .height = 1, .pixels = two}), "a", "a.png")->pixels, two);

    constexpr int side = 16;
    std::vector<std::uint8_t> blue;
    for (int i = 0; i < side * side; ++i) blue.insert(blue.end(), {0, 0, 255});
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    const tjhandle writer = tjInitCompress();
    // A pitch of 0 means rows without gaps. With bytes null, TurboJPEG allocates the output
    // itself, which is why tjFree must release it.
    tjCompress2(writer, blue.data(), side, 0, side, TJPF_RGB, &bytes, &size, TJSAMP_420, 90, 0);
    tjDestroy(writer);
    const auto read = decodePicture({reinterpret_cast<char*>(bytes), size}, "a", "a.jpg");
    tjFree(bytes);
    ASSERT_EQ(read->pixels.size(), std::size_t(side * side * 4));
    // JPEG loses a little, so the blue is compared with some room; alpha, which JPEG lacks, is
    // filled with 255.
    EXPECT_LT(read->pixels[0], 5);
    EXPECT_GT(read->pixels[2], 250);
    EXPECT_EQ(read->pixels[3], 255);
}

TEST(Picture, DamagedOrTooLargeOnesAreNamed) {
    const LogCapture log;
    const std::string good = encodePng({.width = 4096, .height = 1, .pixels = std::vector<std::uint8_t>(4096 * 4)});
    EXPECT_EQ(decodePicture(good, "a", "a.png")->width, 4096);
    EXPECT_EQ(log.text(), "");
    EXPECT_EQ(decodePicture(good.substr(0, good.size() / 2), "a", "a.png")->width, 8);
    EXPECT_EQ(decodePicture("\xff\xd8\xff", "b", "b.jpg")->width, 8);
    const std::string large = encodePng({.width = 4097, .height = 1, .pixels = std::vector<std::uint8_t>(4097 * 4)});
    EXPECT_EQ(decodePicture(large, "c", "c.png")->width, 8);
    EXPECT_EQ(log.text(),
              "error: the picture a.png is damaged\nerror: the picture b.jpg is damaged\n"
              "error: the picture c.png has more than 4096 pixels on a side\n");
}

}  // namespace
}  // namespace engine
