/*
 * Looks up a quality's colour by its number in two tables, one of colours and one of text tags;
 * both must keep the order of QualityType.
 */
#include "core/quality.h"

#include <iterator>

#include "core/text_format.h"

namespace game::GameUtils {

engine::Color GetQualityColor(QualityType quality) {
    static constexpr unsigned qualityColor[] = {0xffffff, 0xffffff, 0x39ff2f, 0x20dbf1, 0xf392ff, 0xffd146, 0xfe2a30};
    // A negative number turns into a huge index, so one comparison covers both ends: -1 and 7 give
    // white.
    const auto index = std::size_t(quality);
    return engine::rgb(index < std::size(qualityColor) ? qualityColor[index] : 0xffffff);
}

std::string_view GetQualityColorStr(QualityType quality) {
    static constexpr std::string_view qualityColorStr[] = {"[ffffff]", "[ffffff]", "[39e12f]", "[20dbf1]",
                                                           "[f392ff]", "[ffd146]", "[fe2a30]"};
    const auto index = std::size_t(quality);
    return index < std::size(qualityColorStr) ? qualityColorStr[index] : "[ffffff]";
}

std::string GetColorFormatString(std::string_view text, engine::Color color) {
    return Utils::RichTextByColor(text, color);
}

}  // namespace game::GameUtils
