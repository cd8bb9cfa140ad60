#pragma once
#include <string>

namespace engine {

struct Texture;
std::string encodePng(const Texture& picture);  // the bytes of a PNG file

}  // namespace engine
