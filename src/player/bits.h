// Bit sets that the server keeps in signed numbers.
#pragma once
#include <type_traits>

namespace game {

// The top bit is the sign: it never counts as set. Bit numbers wrap around at the width.
template <class Int> constexpr bool HasBit(Int set, int bit) {
    using Bits = std::make_unsigned_t<Int>;
    return Int(Bits(set) & Bits(Bits(1) << (unsigned(bit) % (8 * sizeof(Int))))) > 0;
}

}  // namespace game
