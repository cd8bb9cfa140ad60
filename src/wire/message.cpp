#include "wire/message.h"

#include <algorithm>

#include "wire/base64.h"

namespace wire {

std::string Serialize(const Type& type, const void* message) {
    if (type.text) return type.id + encodeText(type, message);
    const std::string bytes = encode(type, message);
    return type.count == 0 && bytes.empty() ? type.id : type.id + (' ' + toBase64(bytes));
}

bool Deserialize(const Type& type, void* message, std::string_view payload, std::string* wrong) {
    if (type.count == 0) return true;
    if (type.text) return decodeText(type, message, payload, wrong);
    std::string bytes;
    if (fromBase64(payload, bytes)) return decode(type, message, bytes, wrong);
    if (wrong) *wrong = "no Base64";
    return false;
}

MessageText::MessageText(std::string_view text) {
    const auto skipBlanks = [&text] { text.remove_prefix(std::min(text.find_first_not_of(' '), text.size())); };
    skipBlanks();
    id = text.substr(0, text.find(' '));
    text.remove_prefix(id.size());
    skipBlanks();
    payload = text;
}

std::int32_t checkValue(std::string_view text, std::int32_t messageCount, std::uint32_t constant) {
    std::uint32_t value = constant ^ static_cast<std::uint32_t>(messageCount);
    for (const char c : text)
        if ((c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'))
            value = value * 31 + static_cast<unsigned char>(c);
    return static_cast<std::int32_t>(value);
}

}  // namespace wire
