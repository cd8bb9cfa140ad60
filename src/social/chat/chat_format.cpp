#include "social/chat/chat_format.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "wire/number.h"

namespace game::ChatFormat {
namespace {

constexpr std::string_view wideBlank = "\u3000", whiteSpace = " \t\n\v\f\r";

// The length of the face's code that the text begins with; 0: it begins with none.
std::size_t faceLength(std::string_view text) {
    if (text.starts_with("@0")) return 2;
    if (!text.starts_with('@')) return 0;
    std::size_t length = 1;
    for (int number = 0; length < text.size() && text[length] >= '0' && text[length] <= '9'; ++length)
        if ((number = number * 10 + (text[length] - '0')) > faceCount) break;
    return length > 1 ? length : 0;
}

std::string serialised(const GameUtils::ChatParts& parts) {
    std::string text;
    for (const auto& [kind, value] : parts) {
        const nlohmann::json element{{kind, value}};
        text += (text.empty() ? "" : ", ") + element.dump(-1, ' ', true, nlohmann::json::error_handler_t::replace);
    }
    return "[" + text + "]";
}

std::optional<std::string> converted(std::string_view typed, const Attachments& pending, const std::string* ownName) {
    if (typed.empty()) return std::nullopt;
    if (typed.starts_with('/')) return std::string(typed);
    GameUtils::ChatParts parts = ParseValue(typed, pending);
    if (ownName) parts.emplace_back("Name", *ownName);
    return serialised(parts);
}

std::string withoutBars(std::string name) {
    std::erase(name, '|');
    return name;
}

}  // namespace

GameUtils::ChatParts ParseValue(std::string_view typed, Attachments pending) {
    GameUtils::ChatParts parts;
    for (std::size_t taken = 0; !typed.empty(); typed.remove_prefix(taken)) {
        const auto item =
            std::ranges::find_if(pending, [typed](const auto& one) { return typed.starts_with(one.first); });
        if (item != pending.end()) {
            taken = item->first.size();
            parts.emplace_back("Item", pending.extract(item).mapped());
        } else if ((taken = faceLength(typed)) > 0) {
            parts.emplace_back("Face", typed.substr(0, taken));
        } else {
            if (parts.empty() || parts.back().first != "Text") parts.emplace_back("Text", "");
            parts.back().second += typed[0];
            taken = 1;
        }
    }
    return parts;
}

std::optional<std::string> GetJson(std::string_view typed, const Attachments& pending) {
    return converted(typed, pending, nullptr);
}
std::optional<std::string> GetJsonBySiliao(std::string_view typed, const std::string& ownName,
                                           const Attachments& pending) {
    return converted(typed, pending, &ownName);
}

std::string LinkLine(const std::string& kind, const std::string& owner, const std::string& name, std::int64_t ownerId,
                     int number) {
    return serialised({{kind, engine::join(withoutBars(owner), "|", withoutBars(name), "|", ownerId, "|", number)}});
}

std::optional<Link> ReadLink(std::string_view value) {
    const std::vector<std::string> fields = Pieces(value, '|');
    Link link{};
    if (fields.size() < 4 || !wire::readNumber(fields[2], link.owner) || !wire::readNumber(fields[3], link.number))
        return std::nullopt;
    return link;
}

std::string ToWire(std::string_view text, bool keepLines) {
    std::string out;
    for (const char letter : Trimmed(text)) {
        const bool stays = whiteSpace.find(letter) == whiteSpace.npos || (keepLines && letter == '\n');
        out += stays ? std::string_view(&letter, 1) : wideBlank;
    }
    return out;
}

std::string FromWire(std::string_view text) {
    std::string out;
    while (!text.empty()) {
        const bool wide = text.starts_with(wideBlank);
        out += wide ? ' ' : text[0];
        text.remove_prefix(wide ? wideBlank.size() : 1);
    }
    return out;
}

std::string_view Trimmed(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(whiteSpace), text.size()));
    return text.substr(0, text.find_last_not_of(whiteSpace) + 1);
}

std::vector<std::string> Pieces(std::string_view text, char separator) {
    std::vector<std::string> pieces(1);
    for (const char letter : text) {
        if (letter == separator)
            pieces.emplace_back();
        else
            pieces.back() += letter;
    }
    return pieces;
}

}  // namespace game::ChatFormat
