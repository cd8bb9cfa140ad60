// What the grades of a lineup give, in words.
#include "content/language_manager.h"
#include "core/text_format.h"
#include "engine/base/log.h"
#include "model/formation/lineup_info.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "model/skill/buff_info.h"
#include "schema/lineup_rules.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

// The way leads from the grade to a buff id, to the buff's row and to its stats, all at the
// lineup's current level.
AttributeView LineupInfo::GetPropertySetByGrade(int grade) const {
    return StatsOf(row<BuffData>(GetBuffIDSetByGrade(grade)));
}
AttributeView LineupInfo::GetUpPropertySetByGrade(int upLevel, int grade) const {
    const LineupPropertyData* data = GetUpLineupData(upLevel);
    // Without a row for that level the view is empty, which callers can test like a bool.
    return data ? StatsOf(row<BuffData>(GetUpBuffID(*data, upLevel, grade))) : AttributeView();
}

// "now(+gain)", in the colour of what grows.
static std::string compared(PropertyType kind, int now, int next) {
    // For a kind whose format is the bare number, 10 now and 15 next give 10(+5), and an unchanged
    // value gives 10 without brackets. A loss gets no plus sign here; its sign is left to the
    // format.
    const int gain = next - now;
    const std::string change = GameUtils::GetPropertyFormat(kind, gain);
    return engine::join("[016b06]", GameUtils::GetPropertyFormat(kind, now),
                        gain == 0  ? std::string()
                        : gain > 0 ? engine::join("(+", change, ")")
                                   : engine::join("(", change, ")"),
                        "[-]");
}

// next: the buff of the next level, to compare with; none: only this one.
std::string LineupInfo::fill(int textId, const BuffData* buff, const BuffData* next, int grade, std::string_view color,
                             std::string_view defaultColor) const {
    // Answers one placeholder of the text by its name. The fixed words are tried first, then the
    // parameters, then the stats; a name that fits none of them comes back as it is, so it stays
    // visible in the text.
    const auto field = [&](std::string_view name, std::string_view color) -> std::string {
        if (name == "Career") return Name();
        if (name == "Count") {
            // A lineup for exactly one hero has no count to show, as GetNeedCount gives 0 for it,
            // so a fixed text takes its place.
            if (IsOnly()) return LanguageManager::GetLanguage(159);
            return grade < propertyCount() ? std::to_string(GetNeedCount(grade)) : std::string(name);
        }
        if (name == "+") return "+";
        if (name == "buff2_Property") {
            // The buff's buffParam is used as the id of a second buff, and that one's stats are
            // listed.
            const AttributeView stats = buff ? StatsOf(row<BuffData>(buff->buffParam)) : AttributeView();
            return stats ? GameUtils::GetPropertyDes(stats, color) : std::string(name);
        }
        // Parameters show the current value alone; next plays no part here.
        if (GameUtils::IsParamTypeString(name))
            return buff ? std::to_string(AttributeView(buff->protectSet).GetAttributeValue(FindParamType(name)))
                        : std::string(name);
        const int found = FindPropertyType(name);
        if (found < 0) return std::string(name);
        const auto kind = PropertyType(found);
        const AttributeView stats = StatsOf(buff);
        // The name is a known stat by now, so a missing buff reads as zero instead of as the
        // placeholder.
        if (!stats) return "0";
        const int now = stats.GetAttributeValue(kind);
        return next ? compared(kind, now, StatsOf(next).GetAttributeValue(kind))
                    : GameUtils::GetPropertyFormat(kind, now);
    };
    return Utils::GetLineupFormatStr(LanguageManager::GetLanguage(textId), field, color, defaultColor);
}

std::string LineupInfo::GetPropertyDes(int grade, bool levelup, std::string_view color,
                                       std::string_view defaultColor) const {
    // Stays null at the maximum level, without a row for the next level, or when that row has no
    // buff for the grade. The text then shows the current values without a comparison.
    const BuffData* next = nullptr;
    if (levelup && !IsMaxLevel())
        if (const auto* data = row<LineupPropertyData>(ConfigID() * 100 + mLevel + 1))
            if (grade >= 0 && grade < int(data->protectBuffID.size()))
                next = row<BuffData>(data->protectBuffID[std::size_t(grade)]);
    return fill(mPropertyData->desLid, row<BuffData>(GetBuffIDSetByGrade(grade)), next, grade, color, defaultColor);
}

std::string LineupInfo::GetUpPropertyDes(int upLevel, bool levelup, std::string_view color,
                                         std::string_view defaultColor, int grade) const {
    const LineupPropertyData* data = GetUpLineupData(upLevel);
    if (!data) return {};
    const BuffData* buff = row<BuffData>(GetUpBuffID(*data, upLevel, grade));
    // With levelup the buff is compared with itself. The gain is then 0, so its stats get the
    // colour of growth but no brackets.
    return fill(GetUpDesLid(upLevel), buff, levelup && !IsMaxLevel() ? buff : nullptr, grade, color, defaultColor);
}

}  // namespace game
