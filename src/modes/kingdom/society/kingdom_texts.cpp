#include "modes/kingdom/society/kingdom_texts.h"

#include "content/chat_text.h"
#include "content/language_manager.h"
#include "doors/kingdom_map.h"
#include "engine/text/literal.h"
#include "modes/kingdom/kingdom_manager.h"
#include "social/profile/names/name_rules.h"
#include "wire/number.h"

namespace game {
namespace {

enum TextRefusal {
    badLetter = 1001,
    nothingTyped = 3025,
    forbiddenWord = 3026,
    nameTooLong = 3122,
    noticeTooLong = 3123,
    sameName = 3143,
    sameNotice = 3144,
};
constexpr std::size_t longestName = 6, longestFirstNotice = 50, longestNotice = 150;
constexpr std::string_view wideBlank = "\u3000";

}  // namespace

std::string AsOneField(std::string_view text) {
    std::string field;
    for (const char& letter : text) field += letter == ' ' ? wideBlank : std::string_view(&letter, 1);
    return field;
}

std::string WithPlainBlanks(std::string field) {
    for (std::size_t at = 0; (at = field.find(wideBlank, at)) != std::string::npos;)
        field.replace(at, wideBlank.size(), " ");
    return field;
}

CheckedFounding CheckFounding(std::string_view typedName, std::string_view typedNotice) {
    const std::string name = AsOneField(Trimmed(WithoutControls(typedName)));
    const std::string notice = AsOneField(Trimmed(WithoutControls(typedNotice, true)));
    if (name.empty() || notice.empty()) return {nothingTyped};
    if (SplitsAnnouncements(name)) return {badLetter};
    if (Utf16Length(name) > longestName) return {nameTooLong};
    if (Utf16Length(notice) > longestFirstNotice) return {noticeTooLong};
    if (GameUtils::IsMaskWord(name) || GameUtils::IsMaskWord(notice)) return {forbiddenWord};
    return {.name = name, .notice = notice};
}

CheckedText CheckKingdomName(std::string_view typed, std::string_view current) {
    const std::string plain = WithoutControls(typed), name = Trimmed(plain);
    if (name.empty()) return {nothingTyped};
    if (plain == current) return {sameName};
    if (AsOneField(plain).find(wideBlank) != std::string::npos || SplitsAnnouncements(name)) return {badLetter};
    if (Utf16Length(name) > longestName) return {nameTooLong};
    if (GameUtils::IsMaskWord(name)) return {forbiddenWord};
    return {.text = name};
}

CheckedText CheckKingdomNotice(std::string_view typed, std::string_view current) {
    const std::string plain = WithoutControls(typed, true), notice = AsOneField(Trimmed(plain));
    if (notice.empty()) return {nothingTyped};
    if (AsOneField(plain) == AsOneField(current)) return {sameNotice};
    if (Utf16Length(plain) > longestNotice) return {noticeTooLong};
    if (GameUtils::IsMaskWord(notice)) return {forbiddenWord};
    return {.text = notice};
}

std::string KingdomRecordText(const NFMsg::MsgKingdomRecord& record) {
    if (record.paramlist.empty()) return {};
    std::vector<std::string> given = record.paramlist;
    given.resize(3);
    const auto number = [&given](std::size_t at) { return wire::readNumber<int>(given[at]).value_or(0); };
    const auto line = [&given](int text) {
        for (std::string& one : given) one = "[39e12f]" + engine::literal(one) + "[-]";
        return LanguageManager::GetLanguageFormatted(text, given);
    };
    switch (KingdomRecord(record.type)) {
        case KingdomRecord::chuangjian: return line(410226);
        case KingdomRecord::shengji: return line(410227);
        case KingdomRecord::jiaru: return line(410228);
        case KingdomRecord::tuichu: return line(410229);
        case KingdomRecord::zhiwei: {
            const int post = number(2);
            given[2] = LanguageManager::GetKingdonPostName(post);
            return line(KingdomPost(post) == KingdomPost::king ? 410243 : 410230);
        }
        case KingdomRecord::rename: return line(410273);
        case KingdomRecord::levelup: return line(45023);
        case KingdomRecord::maprefresh: return line(45030);
        case KingdomRecord::openExpedMap: given[1] = Door::GetMapCopyName(number(1)); return line(65275);
    }
    return {};
}

std::string KingdomTitle(const std::string& name) {
    constexpr int kingdomWord = 410206;
    return engine::literal(name) + LanguageManager::GetLanguage(kingdomWord);
}

std::string ColouredPostName(int post) {
    const bool officer = KingdomPost(post) == KingdomPost::bishop || KingdomPost(post) == KingdomPost::suzerain;
    const char* colour = KingdomPost(post) == KingdomPost::king ? "[ffd146]" : officer ? "[f392ff]" : "[20dbf1]";
    return colour + LanguageManager::GetKingdonPostName(post) + "[-]";
}

}  // namespace game
