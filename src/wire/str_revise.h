// Number packing: in a frame, the numbers of a message text stand as bytes instead of digits.
#pragma once
#include <string>
#include <string_view>

namespace wire::StrRevise {

std::string Encode(std::string_view text);
// False when a number is cut short.
bool Decode(std::string_view body, std::string& text);

}  // namespace wire::StrRevise
