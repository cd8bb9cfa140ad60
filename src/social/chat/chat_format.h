// The text of a chat line as it travels: a command that begins with "/", or a JSON list of elements such as
// [{"Text":"hello"}, {"Face":"@3"}]. GameUtils::ResolveJson reads it.
#pragma once
#include <map>
#include <optional>

#include "content/chat_text.h"

namespace game::ChatFormat {

inline constexpr int faceCount = 20;  // the picker offers 0 to 19; 20 can be typed

// The values of item links, by the token that stands for each in the input: "[Sword]". Each counts once.
using Attachments = std::map<std::string, std::string>;
GameUtils::ChatParts ParseValue(std::string_view typed, Attachments pending = {});

// None: nothing was typed.
std::optional<std::string> GetJson(std::string_view typed, const Attachments& pending = {});
std::optional<std::string> GetJsonBySiliao(std::string_view typed, const std::string& ownName,
                                           const Attachments& pending = {});

// A line that is one link. kind: "Partner" with a hero's config id, or "Formation" with its index.
std::string LinkLine(const std::string& kind, const std::string& owner, const std::string& name, std::int64_t ownerId,
                     int number);
struct Link {
    std::int64_t owner;
    int number;
};
std::optional<Link> ReadLink(std::string_view value);  // none: it is malformed

// The fields of a request are separated by blanks, so a text travels with wide ones.
std::string ToWire(std::string_view text, bool keepLines = false);
std::string FromWire(std::string_view text);

std::string_view Trimmed(std::string_view text);
std::vector<std::string> Pieces(std::string_view text, char separator);  // empty ones too

}  // namespace game::ChatFormat
