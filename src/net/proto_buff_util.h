// Records kept on this device for one account or one of its players, enciphered.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "wire/wire.h"

namespace game::ProtoBuffUtil {

inline std::int64_t PlayerId = 0;  // on the game server; the web account is Session::accountUserID

// The folder of the player, or of the whole account; ends in "/".
std::string GetPath(bool ofPlayer);
std::string GetHashKey(std::string_view name);

bool write(std::string_view name, std::string_view bytes, bool ofPlayer);
// Offers what is stored under this name to accept, the newest copy first, until it takes one.
void read(std::string_view name, bool ofPlayer, const std::function<bool(std::string_view bytes)>& accept);

// False, after a log line, when the file can't be written.
template <class T> bool PBSerialize(std::string_view name, const T& record, bool ofPlayer) {
    return write(name, wire::encode(record), ofPlayer);
}
template <class T> std::optional<T> PBDeSerialize(std::string_view name, bool ofPlayer) {
    std::optional<T> record;
    read(name, ofPlayer, [&record](std::string_view bytes) {
        if (!wire::decode(record.emplace(), bytes)) record.reset();
        return record.has_value();
    });
    return record;
}

}  // namespace game::ProtoBuffUtil
