#include "net/coding.h"

#include "core/build_settings.h"

namespace game::Coding {
namespace {

void scramble(char& byte, std::size_t number) {
    const std::string& key = buildSettings().codingKey;
    byte = static_cast<char>(byte ^ key[number % key.size()]);
}

}  // namespace

std::string Encode(std::string bytes) {
    for (std::size_t i = 0; i < bytes.size(); ++i) scramble(bytes[i], i);
    return bytes;
}

void AssetEncode(std::string& bytes) {
    for (std::size_t i = 5; std::size_t{1} << i < bytes.size(); ++i) scramble(bytes[std::size_t{1} << i], i);
}

}  // namespace game::Coding
