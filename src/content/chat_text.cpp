#include "content/chat_text.h"

#include <nlohmann/json.hpp>
#include <regex>

#include "content/loader_manager.h"
#include "engine/text/font.h"
#include "schema/tables/client_rows.wire.h"

namespace game::GameUtils {

namespace {
char32_t firstLetter(std::string_view text) {
    std::size_t end = 0;
    return engine::text::next(text, end);
}

// By their first letters: there are thousands. The table leaves the store with the first question; the words stay.
const std::unordered_map<char32_t, std::vector<std::string>>& maskWords() {
    static std::unordered_map<char32_t, std::vector<std::string>> maskStrArr;
    if (maskStrArr.empty()) {
        for (const MaskWordData& row : LoaderManager::Instance->GetAllConfigData<MaskWordData>())
            if (!row.word.empty()) maskStrArr[firstLetter(row.word)].push_back(row.word);
        if (!maskStrArr.empty()) LoaderManager::Instance->RemoveConfigData<MaskWordData>();
    }
    return maskStrArr;
}

// The length of the masked word that the text begins with; 0: it begins with none.
std::size_t maskedLength(std::string_view text) {
    const auto words = maskWords().find(firstLetter(text));
    if (words == maskWords().end()) return 0;
    const auto found = std::ranges::find_if(words->second, [text](auto& word) { return text.starts_with(word); });
    return found == words->second.end() ? 0 : found->size();
}

std::string withoutSeparators(std::string_view text) {
    std::string out;
    while (!text.empty()) {
        const std::size_t width = text.starts_with("\u3000") ? 3 : text[0] == '&' || text[0] == ' ' ? 1 : 0;
        if (!width) out += text[0];
        text.remove_prefix(std::max<std::size_t>(width, 1));
    }
    return out;
}

// Other clients cut a text at its limit, if need be through an emoji, which is written as two escapes. One without the
// other is no JSON.
std::string withoutHalfLetters(const std::string& json) {
    static const std::regex escapes(R"((\\u[dD][89abAB]..\\u[dD][c-fC-F]..|\\[^u])|\\u[dD][89a-fA-F]..)");
    return std::regex_replace(json, escapes, "$1");
}
}  // namespace

ChatParts ResolveJson(const std::string& json, const std::string& name) {
    constexpr std::size_t longest = 10'000;  // a hundred times what a player can type
    if (json.size() > longest) return {{"Text", "..."}};
    const auto decoded = nlohmann::ordered_json::parse(withoutHalfLetters(json), nullptr, false);
    if (!decoded.is_array()) return {{"Text", name + json}};
    ChatParts parts;
    if (!name.empty()) parts.emplace_back("Text", name);
    for (const auto& element : decoded) {
        if (!element.is_object()) return {{"Text", "..."}};
        for (const auto& [kind, value] : element.items()) {
            if (value.is_structured()) return {{"Text", "..."}};
            parts.emplace_back(kind, value.is_string() ? value.get<std::string>() : value.dump());
        }
    }
    return parts;
}

bool IsMaskWord(std::string_view text) {
    for (; !text.empty(); text.remove_prefix(1))
        if (maskedLength(text)) return true;
    return false;
}

std::string ChangeMaskWord(std::string_view text) {
    const std::string plain = withoutSeparators(text);
    std::string out;
    bool masked = false;
    for (std::string_view rest = plain; !rest.empty();) {
        const std::size_t length = maskedLength(rest);
        masked |= length > 0;
        out += length ? '*' : rest[0];
        rest.remove_prefix(std::max<std::size_t>(length, 1));
    }
    return masked ? out : std::string(text);
}

}  // namespace game::GameUtils
