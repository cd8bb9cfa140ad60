#include "engine/text/literal.h"

#include "engine/text/layout.h"

namespace engine {

std::string literal(std::string_view text) {
    constexpr std::string_view breaker = "\u2060";
    // "b" is harmless by itself, but links and names are often shown in brackets.
    const std::string bracketed = "[" + std::string(text) + "]";
    std::string shown(text::tagLength(bracketed) ? breaker : "");
    for (const char letter : text) {
        shown += letter;
        if (letter == '[' || letter == '{') shown += breaker;
    }
    return shown;
}

}  // namespace engine
