// Single DES, the cipher of stored records and of the account service's replies.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>

namespace game::Des {

using Block = std::array<std::uint8_t, 8>;

// CBC mode with PKCS#7 padding. None: damaged, or enciphered with another key.
std::string encipher(const Block& key, const Block& vector, std::string bytes);
std::optional<std::string> decipher(const Block& key, const Block& vector, std::string bytes);

// ECB mode with zero padding, which stays on what is deciphered.
std::string encipherBlocks(const Block& key, std::string bytes);
std::optional<std::string> decipherBlocks(const Block& key, std::string bytes);

}  // namespace game::Des
