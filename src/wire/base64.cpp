#include "wire/base64.h"

#include <nettle/base64.h>

#include <cstdint>

namespace wire {

std::string toBase64(std::string_view bytes) {
    std::string text(BASE64_ENCODE_RAW_LENGTH(bytes.size()), '\0');
    base64_encode_raw(text.data(), bytes.size(), reinterpret_cast<const std::uint8_t*>(bytes.data()));
    return text;
}

bool fromBase64(std::string_view text, std::string& bytes) {
    base64_decode_ctx decoder;
    base64_decode_init(&decoder);
    std::size_t size = BASE64_DECODE_LENGTH(text.size());
    bytes.resize(size);
    if (!base64_decode_update(&decoder, &size, reinterpret_cast<std::uint8_t*>(bytes.data()), text.size(),
                              text.data()) ||
        !base64_decode_final(&decoder))
        return false;
    bytes.resize(size);
    return true;
}

}  // namespace wire
