// What goes over the wire: two bytes of header, low byte first, and a body of packed text.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace wire {

// To the server, one message a frame. The header is the body's length. None: the message is too long.
std::optional<std::string> clientFrame(std::string_view message);

// To the client, messages joined by "#". The header is twice the body's length, plus 1 for a compressed body.
std::optional<std::string> serverFrame(std::string_view messages);
constexpr std::size_t serverBodySize(std::uint16_t header) { return header >> 1; }
// False when the body is malformed.
bool readServerBody(std::uint16_t header, std::string_view body, std::string& messages);

}  // namespace wire
