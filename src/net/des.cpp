#include "net/des.h"

#include <nettle/cbc.h>
#include <nettle/des.h>

namespace game::Des {
namespace {

constexpr std::size_t blockSize = DES_BLOCK_SIZE;

des_ctx scheduled(const Block& key) {
    des_ctx des;
    des_set_key(&des, key.data());  // reports weak keys, and uses them all the same
    return des;
}
std::uint8_t* data(std::string& bytes) { return reinterpret_cast<std::uint8_t*>(bytes.data()); }
bool wholeBlocks(const std::string& bytes) { return !bytes.empty() && bytes.size() % blockSize == 0; }

}  // namespace

std::string encipher(const Block& key, const Block& vector, std::string bytes) {
    const std::size_t padding = blockSize - bytes.size() % blockSize;
    bytes.append(padding, static_cast<char>(padding));
    const des_ctx des = scheduled(key);
    Block chain = vector;
    const auto block = [](const void* with, std::size_t size, std::uint8_t* to, const std::uint8_t* from) {
        des_encrypt(static_cast<const des_ctx*>(with), size, to, from);
    };
    cbc_encrypt(&des, block, blockSize, chain.data(), bytes.size(), data(bytes), data(bytes));
    return bytes;
}

std::optional<std::string> decipher(const Block& key, const Block& vector, std::string bytes) {
    if (!wholeBlocks(bytes)) return std::nullopt;
    const des_ctx des = scheduled(key);
    Block chain = vector;
    const auto block = [](const void* with, std::size_t size, std::uint8_t* to, const std::uint8_t* from) {
        des_decrypt(static_cast<const des_ctx*>(with), size, to, from);
    };
    cbc_decrypt(&des, block, blockSize, chain.data(), bytes.size(), data(bytes), data(bytes));
    const auto padding = static_cast<std::uint8_t>(bytes.back());
    if (padding == 0 || padding > blockSize) return std::nullopt;
    const std::size_t size = bytes.size() - padding;
    if (bytes.find_first_not_of(bytes.back(), size) != std::string::npos) return std::nullopt;
    bytes.resize(size);
    return bytes;
}

std::string encipherBlocks(const Block& key, std::string bytes) {
    bytes.resize((bytes.size() + blockSize - 1) / blockSize * blockSize);
    const des_ctx des = scheduled(key);
    des_encrypt(&des, bytes.size(), data(bytes), data(bytes));
    return bytes;
}

std::optional<std::string> decipherBlocks(const Block& key, std::string bytes) {
    if (!wholeBlocks(bytes)) return std::nullopt;
    const des_ctx des = scheduled(key);
    des_decrypt(&des, bytes.size(), data(bytes), data(bytes));
    return bytes;
}

}  // namespace game::Des
