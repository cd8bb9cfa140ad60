/*
 * Sets a tagged UTF-8 text into lines and gives the place, colour and link of each visible letter.
 * layOut() hands the text to Setter, whose run() goes through it once: Looks takes in the tags,
 * and each letter goes to the pen's place. The last spot where the line may be broken is
 * remembered, and when a letter doesn't fit, what follows that spot moves down. withoutTags() and
 * tagLength() use the same tag reader, so they agree with the layout on what a tag is.
 */
#include "engine/text/layout.h"

#include <algorithm>
#include <cmath>

#include "engine/text/font.h"
#include "engine/text/literal.h"

namespace engine::text {

namespace {

int hex(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    const char lower = char(c | 32);
    return lower >= 'a' && lower <= 'f' ? lower - 'a' + 10 : -1;
}

// What the tags read so far say about the letters to come.
struct Looks {
    std::vector<std::int32_t> colors;
    bool bold = false;
    int link = -1;

    // Reads the tag at a "[", and gives its length; 0: it is plain text.
    std::size_t read(std::string_view text, std::vector<std::string>& links) {
        const auto is = [&](std::string_view tag) {
            return text.size() >= tag.size() && std::equal(tag.begin(), tag.end(), text.begin(), [](char a, char b) {
                       return a == (b >= 'A' && b <= 'Z' ? char(b | 32) : b);
                   });
        };
        if (is("[-]")) {
            if (!colors.empty()) colors.pop_back();
            return 3;
        }
        // A switch, not a count: one closing tag ends any number of openings.
        if (is("[b]") || is("[/b]")) {
            bold = text[1] != '/';
            return bold ? 3 : 4;
        }
        if (is("[/url]")) {
            link = -1;
            return 6;
        }
        constexpr std::size_t longestLink = 2000;  // a text full of openings must not be searched to its end for each
        // For "[url=abc]" the bracket is at 8, so the link is "abc" and the tag 9 bytes long.
        // Without a bracket in reach, the opening stays plain text.
        if (const std::size_t end = is("[url=") ? text.substr(0, longestLink).find(']') : text.npos; end != text.npos) {
            link = int(links.size());
            links.emplace_back(text.substr(5, end - 5));
            return end + 1;
        }
        if (text.size() < 8 || text[7] != ']') return 0;
        std::int32_t color = 0;
        for (std::size_t i = 1; i < 7; ++i) {
            const int digit = hex(text[i]);
            // Nothing has been changed yet, so "[abcxyz]" stays plain text, while "[ff8000]" puts
            // 0xff8000 on the stack.
            if (digit < 0) return 0;
            color = color << 4 | digit;
        }
        colors.push_back(color);
        return 8;
    }
};

// A line may be broken on either side of such a letter, without a blank.
bool isWide(char32_t c) { return c >= 0x2e80; }
bool mayNotBegin(char32_t c) {
    return std::u32string_view(
               U",.!?:;)]}%\u2019\u201d\u2026\u3001\u3002\u300b\u300d\u300f\u3011\uff01\uff09\uff0c"
               U"\uff1a\uff1b\uff1f")
               .find(c) != std::u32string_view::npos;
}
bool mayNotEnd(char32_t c) {
    return std::u32string_view(U"([{\u2018\u201c\u300a\u300c\u300e\u3010\uff08").find(c) != std::u32string_view::npos;
}

struct Setter {
    std::string_view text;
    const Style& style;
    Layout out;
    float pen = 0;
    std::size_t lineStart = 0;  // first letter of the line
    // Where the line may be broken: the letters before it, the bytes before it, and the line's width up to there.
    std::size_t breakLetter = 0, breakByte = 0;
    float breakWidth = 0;
    bool canBreak = false;

    float step() const { return std::round(style.size * lineHeight) + style.spacing.y; }
    // Spacing lies between lines, not after the last one: with size 20 and spacing 2 a step is 26,
    // and two lines end at 50.
    float bottom(int line) const { return float(line) * step() - style.spacing.y; }

    // False: there is no room for another line.
    bool endLine(float width, std::size_t end, std::size_t byte) {
        // A line of 60 in a width of 100 moves right by 20 when centred and by 40 when set to the
        // right.
        const float free = style.width - width;
        if (style.width > 0 && style.align != Align::Left)
            for (std::size_t i = lineStart; i < end; ++i)
                out.letters[i].x += style.align == Align::Center ? free / 2 : free;
        out.size.x = std::max(out.size.x, width);
        ++out.lines;
        out.fitted = byte;
        lineStart = end;
        canBreak = false;
        // Asks whether the next line fits, not the one just ended, so the first line is set
        // however small the height is.
        return !(style.maxLines > 0 && out.lines >= style.maxLines) &&
               !(style.height > 0 && bottom(out.lines + 1) > style.height + 0.5f);
    }
    // The pen has already added the spacing after the last letter, which is no part of the line.
    float lineWidth() const { return std::max(0.0f, pen - style.spacing.x); }

    void run() {
        Looks looks;
        char32_t before = 0;
        const float baselineAt = std::round(style.size * baseline);
        std::size_t at = 0;
        while (at < text.size()) {
            if (style.tags && text[at] == '[')
                if (const std::size_t length = looks.read(text.substr(at), out.links)) {
                    at += length;
                    continue;
                }
            const std::size_t here = at;
            const char32_t code = next(text, at);
            if (code == '\r' || code == tagBreaker) continue;
            // Counts blanks and line ends too, but no tags, so a letter's index is its place in
            // the text as read.
            ++out.count;
            if (code == '\n') {
                if (!endLine(lineWidth(), out.letters.size(), at)) return cut(at);
                pen = 0;
                before = 0;
                continue;
            }
            const bool blank = code == ' ' || code == 0x3000 || code == '\t';
            if (before && (isWide(code) || isWide(before) || before == ' ' || before == '-') && !blank &&
                !mayNotBegin(code) && !mayNotEnd(before)) {
                // Noted at the first letter after the gap: in "ab cd" at "c", with 2 letters and 3
                // bytes before it. Blanks are not stored as letters, so the last letter's right
                // edge gives the width without them.
                breakLetter = out.letters.size();
                breakByte = here;
                breakWidth = before == ' ' ? widthWithoutBlanks() : lineWidth();
                canBreak = true;
            }
            const float width = advance(code == '\t' ? U' ' : code, style.size);
            // Blanks may hang over the edge. pen > 0 keeps at least one letter on a line, however
            // narrow it is.
            if (style.width > 0 && !blank && pen > 0 && pen + width > style.width + 0.01f) {
                const bool whole = !canBreak;  // a word longer than the line is cut where the line ends
                out.wordBroken |= whole;
                // With width 50 and letters of 10, "aaa bbb" overflows at the second "b". The
                // break lies before letter 3, which stands at 40, so the first "b" moves to 0 and
                // the pen from 50 to 10. If the letter at hand is itself the first after the
                // break, it isn't stored yet, and the pen gives its place.
                const std::size_t first = whole ? out.letters.size() : breakLetter;
                const float kept = whole ? lineWidth() : breakWidth;
                const float from = whole ? pen : first < out.letters.size() ? out.letters[first].x : pen;
                const std::size_t byte = whole ? here : breakByte;
                if (!endLine(kept, first, byte)) {
                    // The start of the word that should have moved down has no line to go to.
                    out.letters.resize(first);
                    return cut(byte);
                }
                for (std::size_t i = first; i < out.letters.size(); ++i) {
                    out.letters[i].x -= from;
                    out.letters[i].y += step();
                }
                pen -= from;
            }
            if (!blank)
                out.letters.push_back({code, pen, float(out.lines) * step() + baselineAt, width,
                                       looks.colors.empty() ? -1 : looks.colors.back(), out.count - 1,
                                       std::int16_t(looks.link), looks.bold});
            pen += width + style.spacing.x;
            before = code;
        }
        // Whether another line would fit doesn't matter here. A text that ends in a line end gets
        // an empty last line.
        endLine(lineWidth(), out.letters.size(), text.size());
        finish();
    }
    float widthWithoutBlanks() const {
        if (out.letters.size() == lineStart) return 0;
        const Letter& last = out.letters.back();
        return last.x + last.width;
    }
    void cut(std::size_t byte) {
        out.complete = byte >= text.size();
        finish();
    }
    void finish() {
        // run() ends a line even when there was no text.
        if (text.empty()) out.lines = 0;
        out.size.y = out.lines ? bottom(out.lines) : 0;
    }
};

}  // namespace

Layout layOut(std::string_view text, const Style& style) {
    // A letter takes half a kilobyte by the time it is on the screen. An agreement has some 50,000.
    constexpr std::size_t longest = 1 << 17;
    text = text.substr(0, longest);
    Setter setter{text, style, {}};
    // Each letter takes at least one byte, so the list won't have to grow.
    setter.out.letters.reserve(text.size());
    setter.out.fontSize = style.size;
    setter.run();
    return std::move(setter.out);
}

std::string withoutTags(std::string_view text) {
    std::string plain;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t from = at;
        at += tagLength(text.substr(at));
        // next() moves on even when the letter is dropped. Damaged bytes are copied as they stand,
        // not as U+FFFD.
        if (at == from && next(text, at) != tagBreaker) plain += text.substr(from, at - from);
    }
    return plain;
}

std::size_t tagLength(std::string_view text) {
    // Thrown away: only the length counts here, and it doesn't depend on tags read before.
    std::vector<std::string> links;
    return text.starts_with('[') ? Looks().read(text, links) : 0;
}

}  // namespace engine::text
