#include "wire/frame.h"

#include "wire/decompress.h"
#include "wire/str_revise.h"

namespace wire {
namespace {

std::optional<std::string> frame(std::string_view text, unsigned scale) {
    const std::string body = StrRevise::Encode(text);
    const std::size_t header = body.size() * scale;
    if (header > UINT16_MAX) return std::nullopt;
    std::string bytes{static_cast<char>(header), static_cast<char>(header >> 8)};
    return bytes += body;
}

}  // namespace

std::optional<std::string> clientFrame(std::string_view message) { return frame(message, 1); }
std::optional<std::string> serverFrame(std::string_view messages) { return frame(messages, 2); }

bool readServerBody(std::uint16_t header, std::string_view body, std::string& messages) {
    if (!(header & 1)) return StrRevise::Decode(body, messages);
    std::string plain;
    return decompress(body, plain) && StrRevise::Decode(plain, messages);
}

}  // namespace wire
