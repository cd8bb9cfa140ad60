#include "social/profile/names/name_rules.h"

#include <algorithm>
#include <span>

#include "content/chat_text.h"
#include "content/loader_manager.h"
#include "core/random_draws.h"
#include "engine/text/font.h"
#include "schema/tables/profile_rows.wire.h"

namespace game {
namespace {

struct NameLetter {
    char32_t code;
    std::string_view bytes;
};
using NameLetters = std::span<const NameLetter>;

std::vector<NameLetter> lettersOf(std::string_view text) {
    std::vector<NameLetter> letters;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        const char32_t code = engine::text::next(text, at);
        letters.push_back({code, text.substr(start, at - start)});
    }
    return letters;
}

std::size_t utf16Length(NameLetters letters) {
    return letters.size() +
           std::size_t(std::ranges::count_if(letters, [](const NameLetter& one) { return one.code > 0xffff; }));
}

bool isBlank(char32_t c) { return c == U' ' || c == 0x3000; }
bool isControl(char32_t c) { return c < 0x20 || (c >= 0x7f && c <= 0x9f); }
bool isWhiteSpace(char32_t c) {
    constexpr std::u32string_view others = U"\t\n\v\f\r\x85\u00a0\u1680\u2028\u2029\u202f\u205f";
    return isBlank(c) || (c >= 0x2000 && c <= 0x200a) || others.find(c) != others.npos;
}
bool wouldSplitRequest(char32_t c) { return isWhiteSpace(c) || isControl(c); }
// Of the Latin letters only the plain ones pass, and no full-width forms.
bool isSpecial(char32_t c) {
    const bool plain = (c >= U'0' && c <= U'9') || (c >= U'A' && c <= U'Z') || (c >= U'a' && c <= U'z');
    return (c <= 0xfe && !plain) || (c >= 0xff01 && c <= 0xff5e);
}

bool holdsLetter(NameLetters letters, bool (*test)(char32_t)) {
    return std::ranges::any_of(letters, test, &NameLetter::code);
}

NameLetters withoutMargins(NameLetters letters) {
    while (!letters.empty() && isWhiteSpace(letters.front().code)) letters = letters.subspan(1);
    while (!letters.empty() && isWhiteSpace(letters.back().code)) letters = letters.first(letters.size() - 1);
    return letters;
}

std::string textOf(NameLetters letters) {
    std::string text;
    for (const NameLetter& letter : letters) text += letter.bytes;
    return text;
}

CheckedName unlessForbidden(NameLetters letters) {
    std::string name = textOf(letters);
    if (GameUtils::IsMaskWord(name)) return {NameFault::forbiddenWord};
    return {.name = std::move(name)};
}

}  // namespace

std::size_t Utf16Length(std::string_view text) { return utf16Length(lettersOf(text)); }
std::string Trimmed(std::string_view text) { return textOf(withoutMargins(lettersOf(text))); }

bool SplitsAnnouncements(std::string_view name) { return name.find_first_of(",;") != name.npos; }

std::string WithoutControls(std::string_view text, bool keepLines) {
    std::vector<NameLetter> letters = lettersOf(text);
    std::erase_if(letters, [keepLines](const NameLetter& one) {
        return isControl(one.code) && !(keepLines && one.code == '\n');
    });
    return textOf(letters);
}

CheckedName CheckPlayerName(std::string_view typed) {
    constexpr std::size_t shortest = 2, longest = 9;
    const std::vector<NameLetter> all = lettersOf(typed);
    const NameLetters name = withoutMargins(all);
    if (name.empty()) return {NameFault::empty};
    if (const std::size_t length = utf16Length(all); length < shortest || length > longest)
        return {NameFault::badLength};
    if (holdsLetter(all, isBlank) || holdsLetter(name, wouldSplitRequest) || SplitsAnnouncements(typed))
        return {NameFault::badLetter};
    return unlessForbidden(name);
}

CheckedName CheckShortName(std::string_view typed) {
    constexpr std::size_t longest = 6;
    const std::vector<NameLetter> all = lettersOf(typed);
    const NameLetters name = withoutMargins(all);
    if (name.empty()) return {NameFault::empty};
    if (utf16Length(all) > longest) return {NameFault::tooLong};
    if (holdsLetter(name, isSpecial)) return {NameFault::badLetter};
    return unlessForbidden(name);
}

std::string RollName() {
    std::vector<const NameData*> rows;
    for (const NameData& parts : LoaderManager::Instance->GetAllConfigData<NameData>()) rows.push_back(&parts);
    if (rows.size() < 2) return {};
    const auto draw = [&] { return rows[std::size_t(GameUtils::Random(1, int(rows.size())))]; };  // never the first
    const NameData *family = draw(), *given = draw(), *ending = draw();
    return family->family + "·" + given->name + ending->suffix;
}

}  // namespace game
