#include "content/chat_text.h"

#include <nlohmann/json.hpp>

#include "content/loader_manager.h"
#include "schema/tables/client_rows.wire.h"

namespace game::GameUtils {

namespace {
// The table leaves the store with the first question; the words stay.
const std::vector<std::string>& maskWords() {
    static std::vector<std::string> maskStrArr;
    if (maskStrArr.empty()) {
        for (const MaskWordData& row : LoaderManager::Instance->GetAllConfigData<MaskWordData>())
            if (!row.word.empty()) maskStrArr.push_back(row.word);
        if (!maskStrArr.empty()) LoaderManager::Instance->RemoveConfigData<MaskWordData>();
    }
    return maskStrArr;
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
}  // namespace

ChatParts ResolveJson(const std::string& json, const std::string& name) {
    const auto decoded = nlohmann::ordered_json::parse(json, nullptr, false);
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
    const auto& words = maskWords();
    return std::any_of(words.begin(), words.end(),
                       [text](const std::string& word) { return text.find(word) != text.npos; });
}

std::string ChangeMaskWord(std::string_view text) {
    const std::string plain = withoutSeparators(text);
    std::string out;
    bool masked = false;
    for (std::string_view rest = plain; !rest.empty();) {
        const auto& words = maskWords();
        const auto found = std::find_if(words.begin(), words.end(),
                                        [rest](const std::string& word) { return rest.starts_with(word); });
        masked |= found != words.end();
        out += found == words.end() ? rest[0] : '*';
        rest.remove_prefix(found == words.end() ? 1 : found->size());
    }
    return masked ? out : std::string(text);
}

}  // namespace game::GameUtils
