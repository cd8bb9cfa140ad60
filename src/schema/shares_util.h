// Records as text, in files and web replies. Lists in cells of design tables: content/cells.h.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "wire/base64.h"
#include "wire/wire.h"

namespace game::SharesUtil {

template <class T> std::string Serialize(const T& record) { return wire::toBase64(wire::encode(record)); }
// False when the text is malformed.
template <class T> bool Deserialize(T& record, std::string_view text) {
    std::string bytes;
    return wire::fromBase64(text, bytes) && wire::decode(record, bytes);
}

// A list of records.
template <class T> bool Deserialize(std::vector<T>& records, std::string_view text) {
    std::string bytes;
    return wire::fromBase64(text, bytes) && wire::decodeRows(records, bytes);
}

// The place in a grid 7 wide, counted from 1, of a place in a grid 5 wide.
constexpr int GetArenaFormationPos(int position) { return position % 5 + position / 5 * 7 + 1; }

}  // namespace game::SharesUtil
