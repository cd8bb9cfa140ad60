// What goes over the wire: two bytes of header, low byte first, and a body of text in which numbers are packed. A number
// takes the place of its digits and of the blank before them, low byte first:
//     02 04 06 08 10   begin one of 1, 2, 3, 4 or 8 bytes; 01 03 05 07 0f a negative one
//     0e               is 0
//     17               is a blank; a number right behind it brings none
// So "cHeart 7 -1234" is
//     0b 00   63 48 65 61 72 74  02 07  03 d2 04
// A server may send its text as it is. "sHeart 7" is
//     10 00   73 48 65 61 72 74 20 37
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace wire {

// To the server, one message a frame. The header is the body's length. None: the message is too long.
std::optional<std::string> clientFrame(std::string_view message);

// To the client, messages joined by "#". The header is twice the body's length, plus 1 for a compressed body; so a body
// has at most 32767 bytes, and what is longer goes out as several messages.
std::optional<std::string> serverFrame(std::string_view messages);
constexpr std::size_t serverBodySize(std::uint16_t header) { return header >> 1; }
// False when the body is malformed.
bool readServerBody(std::uint16_t header, std::string_view body, std::string& messages);

}  // namespace wire
