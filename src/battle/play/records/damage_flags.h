// The two flag words of a damage record, as MsgKorDamage carries them.
#pragma once
#include "battle/engine/core/ids.h"

namespace game {

using Korvane::KorDamageFlag;
using Korvane::KorDamageFlag2;

// True if word and f share at least one bit: for word 6, flag 2 gives true and flag 1 gives false.
constexpr bool HasFlag(int32_t word, KorDamageFlag f) { return (word & static_cast<int32_t>(f)) > 0; }
constexpr int32_t SetFlag(int32_t word, KorDamageFlag f) { return word | static_cast<int32_t>(f); }
// Returns the new word and leaves the argument alone: 6 without flag 2 is 4.
constexpr int32_t ClearFlag(int32_t word, KorDamageFlag f) { return word & ~static_cast<int32_t>(f); }

// A separate enum type keeps flags of one word from being passed for the other.
constexpr bool HasFlag2(int32_t word, KorDamageFlag2 f) { return (word & static_cast<int32_t>(f)) > 0; }
constexpr int32_t SetFlag2(int32_t word, KorDamageFlag2 f) { return word | static_cast<int32_t>(f); }
constexpr int32_t ClearFlag2(int32_t word, KorDamageFlag2 f) { return word & ~static_cast<int32_t>(f); }

}  // namespace game
