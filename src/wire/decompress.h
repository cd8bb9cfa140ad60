// The compressed blocks in which the game server sends long messages.
#pragma once
#include <string>
#include <string_view>

namespace wire {

// A block of a kind that isn't compressed comes out as it is. False when the block is malformed.
bool decompress(std::string_view block, std::string& out);

}  // namespace wire
