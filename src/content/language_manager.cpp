#include "content/language_manager.h"

#include <charconv>

#include "content/loader_manager.h"
#include "schema/tables/client_rows.wire.h"

namespace game::LanguageManager {
namespace {

const std::string* textOf(int id) {
    const auto* row = LoaderManager::Instance->GetConfigData<GameLanguageData>(id);
    return row ? &row->data : nullptr;
}
std::string item(int list, int index) {
    const auto items = GetLanguageBuf(list);
    return index >= 0 && index < int(items.size()) ? items[std::size_t(index)] : std::string();
}

}  // namespace

std::string GetLanguageFormatted(int id, const std::vector<std::string>& args) {
    if (!id) return {};
    const std::string* text = textOf(id);
    if (!text) {
        engine::warn("no row for text ", id);
        return engine::join("can not find the language id = ", id);
    }
    return args.empty() ? *text : Format(*text, args);
}

// A placeholder is "{0}" or "{0,-5}", the second number being a width; doubled braces stand for one. The format in
// "{0:D2}" is passed over: the arguments are texts by now. What else stands in braces is left as it is, and a missing
// argument reads as empty.
std::string Format(std::string_view text, const std::vector<std::string>& args) {
    std::string out;
    while (!text.empty()) {
        const char c = text.front();
        if ((c == '{' || c == '}') && text.size() > 1 && text[1] == c) {
            out += c;
            text.remove_prefix(2);
            continue;
        }
        std::size_t index = 0;
        int width = 0;
        const char *at = text.data() + 1, *const end = text.data() + text.size();
        if (c == '{') {
            const auto number = std::from_chars(at, end, index);
            at = number.ec == std::errc() ? number.ptr : end;
            if (at != end && *at == ',') at = std::from_chars(at + 1, end, width).ptr;
            if (at != end && *at == ':') at = std::find(at, end, '}');
        }
        if (c != '{' || at == end || *at != '}') {
            out += c;
            text.remove_prefix(1);
            continue;
        }
        const std::string value = index < args.size() ? args[index] : std::string();
        const std::string blanks(std::size_t(std::clamp(std::abs(width) - int(value.size()), 0, 100)), ' ');
        out += width < 0 ? value + blanks : blanks + value;
        text.remove_prefix(std::size_t(at + 1 - text.data()));
    }
    return out;
}

std::vector<std::string> GetLanguageBuf(int id) {
    std::vector<std::string> items;
    const std::string* text = textOf(id);
    if (!text) return items;
    for (std::size_t from = 0, to = 0; to != text->npos; from = to + 1) {
        to = text->find('|', from);
        items.push_back(text->substr(from, to - from));
    }
    return items;
}

std::string GetMercenaryHard(int level) { return item(50, level - 1); }
std::string GetQualityDes(int quality) { return item(410193, quality - 1); }
// Both slots of accessories have one name: the sixth is that of materials.
std::string GetItemSubTypeName(int itemSubType) {
    return item(15, itemSubType <= 10 ? std::min(itemSubType, 5) : itemSubType - 5);
}
std::string GetLanguageName(LanguageType language) { return item(164, int(language) - 1); }
std::string GetCityUITypeName(int cityUIType) { return item(105, cityUIType); }
std::string GetEternalRoomName(int eternalRoomType) { return item(279, eternalRoomType); }
std::string GetAdventureModeName(int adventureMode) {
    return GetLanguage(adventureMode == 1 ? 22 : adventureMode == 2 ? 77 : 410280);
}
std::string GetWeekName(int day) { return GetLanguage(146 + day); }
std::string GetKingdonPostName(int kingdomPost) {
    switch (kingdomPost) {
        case 1: return GetLanguage(410235);   // king
        case 2: return GetLanguage(410236);   // bishop
        case 3: return GetLanguage(45031);    // suzerain
        case 10: return GetLanguage(410237);  // knight
        default: return {};
    }
}

}  // namespace game::LanguageManager
