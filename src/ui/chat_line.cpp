#include "ui/chat_line.h"

#include <charconv>
#include <optional>

#include "content/cells.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "model/player_store.h"
#include "ui/widgets/ui_group.h"

namespace game::GameUtils {

namespace {

const engine::Color nameBlue = engine::rgb(0x42c0ff), linkGreen = engine::rgb(0x229622),
                    cardText = engine::rgb(0xfcf4d4), pureGreen = engine::rgb(0x00ff00);

// What a link says. None: other players write these, and this one is malformed.
std::optional<std::string> linkText(const std::string& kind, const std::string& value, int rank) {
    if (kind == "Item") {
        const auto fields = split(value, ',');
        int config = 0;
        if (fields.size() < 2) return std::nullopt;
        std::from_chars(fields[1].data(), fields[1].data() + fields[1].size(), config);
        const ItemPtr item = playerStore().NewItemInfo(config, 1);
        return item ? std::optional("[" + item->Name() + "]") : std::nullopt;
    }
    const auto fields = split(value, '|');
    if (fields.size() < 2) return std::nullopt;
    const std::string name = engine::literal(fields[1]);
    if (kind == "Formation") return engine::join("[", engine::literal(fields[0]), "  ", name, "]");
    if (rank < 1 || rank > 200) return engine::join("[", name, "]");
    return engine::join("[", LanguageManager::GetLanguage(410810, rank), "  ", name, "]");
}

void lay(UIGroup& group, const ChatLine& line, engine::Color first, engine::Color plainLink) {
    std::vector<WidgetElement> all;
    for (const auto& [kind, value] : line.parts) {
        if (kind == "Text" || kind == "Te**") {
            const bool begins = &value == &line.parts.front().second;
            all.push_back(LabelElement(engine::literal(ChangeMaskWord(value)), {}, begins ? first : line.color));
        } else if (kind == "Face") {
            all.push_back(GifElement(value, line.faceWidth, line.faceHeight));
        } else if (kind == "Item" || kind == "Partner" || kind == "Formation") {
            const auto text = linkText(kind, value, line.rank);
            if (text && line.onLink)
                all.push_back(LabelElement(
                    *text, [onLink = line.onLink, kind = kind, value = value] { onLink(kind, value); }, linkGreen));
            else if (text)
                all.push_back(LabelElement(*text, {}, plainLink));
        }
    }
    group.InsertEnd(std::move(all));
}

}  // namespace

void BottomLeftGroud(UIGroup& group, const ChatLine& line) { lay(group, line, nameBlue, nameBlue); }
void ChatInfoGroud(UIGroup& group, const ChatLine& line) { lay(group, line, line.color, line.color); }

void CardInfoGroup(UIGroup& group, const ChatParts& parts, const std::string& number, const std::string& sprite) {
    std::vector<WidgetElement> all;
    for (const auto& [kind, value] : parts)
        if (kind == "Text") all.push_back(LabelElement(engine::literal(ChangeMaskWord(value)), {}, cardText));
    if (!number.empty()) all.push_back(LabelElement(number, {}, sprite.empty() ? cardText : pureGreen));
    if (!sprite.empty()) all.push_back(SpriteElement(sprite, 30, 30));
    group.InsertEnd(std::move(all));
}

}  // namespace game::GameUtils
