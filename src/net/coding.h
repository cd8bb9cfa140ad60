// Scrambles bytes so that they can't be read at a glance; the same again restores them. No cipher.
#pragma once
#include <string>

namespace game::Coding {

std::string Encode(std::string bytes);
inline std::string Decode(std::string bytes) { return Encode(std::move(bytes)); }
void AssetEncode(std::string& bytes);  // only a few bytes, for large files

}  // namespace game::Coding
