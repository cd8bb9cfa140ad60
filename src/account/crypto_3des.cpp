#include "account/crypto_3des.h"

#include "core/build_settings.h"
#include "net/des.h"
#include "wire/base64.h"

namespace game::Crypto3DES {

std::string Key() { return buildSettings().replyKey; }

static Des::Block keyBytes() {
    Des::Block bytes{};
    const std::string key = Key();
    std::copy_n(key.begin(), std::min(key.size(), bytes.size()), bytes.begin());
    return bytes;
}

std::string Encrypt3DES(const std::string& text) { return wire::toBase64(Des::encipherBlocks(keyBytes(), text)); }

std::string Decrypt3DES(const std::string& text) {
    std::string bytes;
    if (!wire::fromBase64(text, bytes)) return {};
    return Des::decipherBlocks(keyBytes(), std::move(bytes)).value_or("");
}

}  // namespace game::Crypto3DES
