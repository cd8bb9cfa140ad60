// Text from outside, such as a player's name, must never act as markup:
//     mLabName->setText(GetLanguage(350, engine::literal(player.name)));
#pragma once
#include <string>
#include <string_view>

namespace engine {

// Shows letter for letter wherever tags are read, also between other tags and inside brackets. A text without anything
// to fear comes back as it is. For showing only: what is sent, stored or compared is the original.
std::string literal(std::string_view text);

namespace text {
inline constexpr char32_t tagBreaker = U'\u2060';  // what literal() puts in; it is not drawn and takes no room
}

}  // namespace engine
