/*
 * Writes and reads enciphered records whose file names and keys both depend on the account. A
 * write goes to a "~$" copy beside the last good file, and only a read that accepts the copy moves
 * it into the good file's place. A damaged copy therefore costs the newest save but not the one
 * before.
 */
#include "net/proto_buff_util.h"

#include <filesystem>

#include "core/build_settings.h"
#include "core/session.h"
#include "engine/assets/files.h"
#include "engine/base/log.h"
#include "net/des.h"

namespace game::ProtoBuffUtil {
namespace {

std::string pathEncryptStr() { return std::to_string(Session::accountUserID) + buildSettings().saveSalt; }

// Characters of the account's own text.
struct Keys {
    Des::Block key, vector;
    // With blocks of 8 the key takes characters 0, 3 up to 21 and the vector 22, 19 down to 1. The
    // text must have at least 23 characters, or at throws.
    Keys() {
        const std::string text = pathEncryptStr();
        for (std::size_t i = 0; i < key.size(); ++i) {
            key[i] = static_cast<std::uint8_t>(text.at(3 * i));
            vector[i] = static_cast<std::uint8_t>(text.at(22 - 3 * i));
        }
    }
};

}  // namespace

std::string GetPath(bool ofPlayer) {
    const std::string account = engine::join(engine::persistentFolder(), '/', Session::accountUserID, '/');
    return ofPlayer ? engine::join(account, "Data/", PlayerId, '/') : account;
}

std::string GetHashKey(std::string_view name) { return engine::md5(engine::join(name, pathEncryptStr())); }

bool write(std::string_view name, std::string_view bytes, bool ofPlayer) {
    const Keys keys;
    return engine::writeFile(GetPath(ofPlayer) + "~$" + GetHashKey(name) + ".data",
                             Des::encipher(keys.key, keys.vector, std::string(bytes)));
}

void read(std::string_view name, bool ofPlayer, const std::function<bool(std::string_view)>& accept) {
    const std::string file = GetHashKey(name) + ".data";
    const std::string good = GetPath(ofPlayer) + file, newest = GetPath(ofPlayer) + "~$" + file;
    const auto accepted = [&](const std::string& path) {
        auto bytes = engine::readFile(path);
        if (!bytes) return false;
        const Keys keys;
        bytes = Des::decipher(keys.key, keys.vector, std::move(*bytes));
        // Deciphering alone doesn't settle it: accept may refuse the bytes and then be called
        // again with the older file's, so it must start afresh each time.
        if (bytes && accept(*bytes)) return true;
        engine::error(name, "  unreadable: ", path);
        return false;
    };
    std::error_code failure;
    if (accepted(newest)) {
        // If the move fails, the copy stays and is offered first again at the next read.
        std::filesystem::rename(newest, good, failure);
    } else {
        std::filesystem::remove(newest, failure);
        accepted(good);
    }
}

}  // namespace game::ProtoBuffUtil
