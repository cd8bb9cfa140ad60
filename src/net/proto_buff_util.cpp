#include "net/proto_buff_util.h"

#include <nettle/cbc.h>
#include <nettle/des.h>

#include <filesystem>

#include "core/build_settings.h"
#include "core/session.h"
#include "engine/assets/files.h"
#include "engine/base/log.h"

namespace game::ProtoBuffUtil {
namespace {

std::string pathEncryptStr() { return std::to_string(Session::accountUserID) + buildSettings().saveSalt; }

// DES in CBC mode. Key and first vector are characters of the account's own text.
class Cipher {
public:
    Cipher() {
        const std::string text = pathEncryptStr();
        std::uint8_t key[DES_KEY_SIZE];
        for (int i = 0; i < DES_KEY_SIZE; ++i) key[i] = static_cast<std::uint8_t>(text.at(3 * i));
        for (int i = 0; i < DES_BLOCK_SIZE; ++i) vector_[i] = static_cast<std::uint8_t>(text.at(22 - 3 * i));
        des_set_key(&des_, key);
    }
    std::string encipher(std::string bytes) {
        const std::size_t padding = DES_BLOCK_SIZE - bytes.size() % DES_BLOCK_SIZE;
        bytes.append(padding, static_cast<char>(padding));
        auto* data = reinterpret_cast<std::uint8_t*>(bytes.data());
        const auto block = [](const void* des, std::size_t size, std::uint8_t* to, const std::uint8_t* from) {
            des_encrypt(static_cast<const des_ctx*>(des), size, to, from);
        };
        cbc_encrypt(&des_, block, DES_BLOCK_SIZE, vector_, bytes.size(), data, data);
        return bytes;
    }
    std::optional<std::string> decipher(std::string bytes) {
        if (bytes.empty() || bytes.size() % DES_BLOCK_SIZE != 0) return std::nullopt;
        auto* data = reinterpret_cast<std::uint8_t*>(bytes.data());
        const auto block = [](const void* des, std::size_t size, std::uint8_t* to, const std::uint8_t* from) {
            des_decrypt(static_cast<const des_ctx*>(des), size, to, from);
        };
        cbc_decrypt(&des_, block, DES_BLOCK_SIZE, vector_, bytes.size(), data, data);
        const auto padding = static_cast<std::uint8_t>(bytes.back());
        if (padding == 0 || padding > DES_BLOCK_SIZE) return std::nullopt;
        const std::size_t size = bytes.size() - padding;
        if (bytes.find_first_not_of(bytes.back(), size) != std::string::npos) return std::nullopt;
        bytes.resize(size);
        return bytes;
    }

private:
    des_ctx des_;
    std::uint8_t vector_[DES_BLOCK_SIZE];
};

}  // namespace

std::string GetPath(bool ofPlayer) {
    const std::string account = engine::join(engine::persistentFolder(), '/', Session::accountUserID, '/');
    return ofPlayer ? engine::join(account, "Data/", PlayerId, '/') : account;
}

std::string GetHashKey(std::string_view name) { return engine::md5(engine::join(name, pathEncryptStr())); }

bool write(std::string_view name, std::string_view bytes, bool ofPlayer) {
    return engine::writeFile(GetPath(ofPlayer) + "~$" + GetHashKey(name) + ".data",
                             Cipher().encipher(std::string(bytes)));
}

void read(std::string_view name, bool ofPlayer, const std::function<bool(std::string_view)>& accept) {
    const std::string file = GetHashKey(name) + ".data";
    const std::string good = GetPath(ofPlayer) + file, newest = GetPath(ofPlayer) + "~$" + file;
    const auto accepted = [&](const std::string& path) {
        auto bytes = engine::readFile(path);
        if (!bytes) return false;
        bytes = Cipher().decipher(std::move(*bytes));
        if (bytes && accept(*bytes)) return true;
        engine::error(name, "  unreadable: ", path);
        return false;
    };
    std::error_code failure;
    if (accepted(newest)) {
        std::filesystem::rename(newest, good, failure);
    } else {
        std::filesystem::remove(newest, failure);
        accepted(good);
    }
}

}  // namespace game::ProtoBuffUtil
