/*
 * Builds display texts: fills named fields, puts colour tags around runs and formats numbers,
 * times and sizes. The three field formatters share one scanner, expand, and differ in how they
 * colour what the handler returns. The functions keep no state between calls.
 */
#include "core/text_format.h"

#include <algorithm>
#include <cstdio>

#include "engine/base/log.h"

namespace game::Utils {

namespace {

// The colour comes as a complete tag such as "[ffffff]"; an empty one leaves the text without any
// tags.
std::string wrap(std::string_view color, std::string text) {
    return color.empty() ? text : engine::join(color, text, "[-]");
}

// One pass from left to right: what a field returns is not searched for further fields. A "{" that
// is never closed swallows the rest of the text.
std::string expand(std::string_view text, const FormatStrHandle& field) {
    std::string out, name;
    bool inside = false;
    for (const char letter : text) {
        if (letter == '{') {
            name.clear();
            inside = true;
        } else if (letter == '}') {
            out += field(name);
            inside = false;
        } else {
            (inside ? name : out) += letter;
        }
    }
    return out;
}

// Compared exactly, upper and lower case included, which is why both "buffEx_Property" and
// "buffEX_Property" are listed.
bool coloursItself(std::string_view name) {
    static constexpr std::string_view names[] = {
        "buff",           "buff_round",      "buff2_round",     "buff_Property",
        "buff2_Property", "buffEx_Property", "buffEX_Property", "Property",
        "abilityname"};
    return std::find(std::begin(names), std::end(names), name) != std::end(names);
}

}  // namespace

std::string GetFormatStr(std::string_view text, const FormatStrHandle& handle, std::string_view color) {
    // With the colour "[ff0000]" and a handler that gives "12", "+{atk}" becomes "+[ff0000]12[-]".
    return expand(text, [&](std::string_view name) { return wrap(color, handle(name)); });
}

std::string GetFormatStr(std::string_view text, const FormatStrHandle3& handle, std::string_view color,
                         std::string_view defaultColor) {
    return expand(text, [&](std::string_view name) {
        if (name.starts_with("label_") || name.starts_with("dual_")) return handle(name, color);
        if (coloursItself(name)) return wrap(defaultColor, handle(name, color));
        // Ordinary fields get an empty colour handed over, since the colour is put around their
        // result here.
        return wrap(color, handle(name, {}));
    });
}

std::string GetLineupFormatStr(std::string_view text, const FormatStrHandle3& handle, std::string_view color,
                               std::string_view defaultColor) {
    // "label_" and "dual_" have no special case here and are coloured like ordinary fields.
    return expand(text, [&](std::string_view name) {
        if (coloursItself(name) || name == "Career" || name == "Count") return wrap(defaultColor, handle(name, color));
        return wrap(color, handle(name, {}));
    });
}

std::string ColorToString(engine::Color color) {
    // Clamping keeps each channel at two digits, so the text fits the buffer. Fractions are cut
    // off: 0.5 gives 127, "7f". Alpha is not written.
    const auto channel = [](float value) { return int(std::clamp(value, 0.f, 1.f) * 255); };
    char text[8];
    std::snprintf(text, sizeof text, "%02x%02x%02x", channel(color.r), channel(color.g), channel(color.b));
    return text;
}

std::string RichTextByColor(std::string_view text, engine::Color color) {
    return engine::join("[", ColorToString(color), "]", text, "[-]");
}

std::string RichTextByColor(std::string_view text, std::string_view color) {
    std::string out;
    while (!text.empty()) {
        // Without a further "[-]" the run reaches to the end of the text.
        const std::size_t end = std::min(text.find("[-]"), text.size());
        const std::string_view piece = text.substr(0, end);
        text.remove_prefix(std::min(end + 3, text.size()));
        if (piece.empty()) continue;
        // With the colour "[ffffff]", "[ff0000]a[-]b" becomes "[ff0000]a[-][ffffff]b[-]". Only a
        // tag at the very start of a run counts.
        const bool colored = piece.size() > 7 && piece[0] == '[' && piece[7] == ']';
        out.append(colored ? "" : color).append(piece).append("[-]");
    }
    return out;
}

std::string WithThousands(std::int64_t number) {
    std::string text = std::to_string(number);
    // Keeps the minus out of the grouping: "-123456" becomes "-123,456" and not "-,123,456".
    const std::size_t sign = number < 0;
    for (std::size_t at = text.size(); at > sign + 3;) text.insert(at -= 3, ",");
    return text;
}

std::string ToDoubleZeroString(int number) { return (number > 9 ? "" : "0") + std::to_string(number); }

std::string GetNormalCDString(int seconds) {
    const std::string rest = ToDoubleZeroString(seconds % 3600 / 60) + ":" + ToDoubleZeroString(seconds % 60);
    // Hours are neither padded nor turned into days: 3661 gives "1:01:01", 90000 gives "25:00:00".
    return seconds < 3600 ? rest : std::to_string(seconds / 3600) + ":" + rest;
}

std::string GetMinuteCDString(int seconds) {
    return ToDoubleZeroString(seconds / 3600) + ":" + ToDoubleZeroString(seconds % 3600 / 60);
}

std::string GetFileSizeShow(std::int64_t bytes) {
    // Whole KB, rounded down but at least 1, so 0 bytes show as "1KB". From 1048576 bytes on it is
    // MB: 1572864 gives "1.50MB".
    if (bytes < 1 << 20) return std::to_string(std::max<std::int64_t>(1, bytes / 1024)) + "KB";
    char text[32];
    std::snprintf(text, sizeof text, "%.2fMB", double(float(bytes) / (1 << 20)));
    return text;
}

std::string GetNumberFontString(std::string_view text, std::string_view prefix) {
    std::string out;
    // The prefix goes before each character: "1/2" with "num" gives "num1numlnum2".
    for (const char letter : text) out.append(prefix) += letter == '/' ? 'l' : letter;
    return out;
}

}  // namespace game::Utils
