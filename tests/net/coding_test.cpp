#include "net/coding.h"

#include <gtest/gtest.h>

#include "core/build_settings.h"

namespace {

TEST(Coding, RestoresAndChangesOnlyAFewBytesOfAssets) {
    const std::string& key = game::buildSettings().codingKey;
    const std::string plain(100, 'x');
    const std::string scrambled = game::Coding::Encode(plain);
    EXPECT_EQ(scrambled[13], 'x' ^ key[3]);
    EXPECT_EQ(game::Coding::Decode(scrambled), plain);

    std::string asset = plain;
    game::Coding::AssetEncode(asset);
    std::string expected = plain;
    expected[32] = char('x' ^ key[5]);
    expected[64] = char('x' ^ key[6]);
    EXPECT_EQ(asset, expected);
}

}  // namespace
