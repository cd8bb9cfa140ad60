// Base64 in the standard alphabet with "=" padding: the form of every binary payload in a message text.
#pragma once
#include <string>
#include <string_view>

namespace wire {

std::string toBase64(std::string_view bytes);
// False when the text is malformed.
bool fromBase64(std::string_view text, std::string& bytes);

}  // namespace wire
