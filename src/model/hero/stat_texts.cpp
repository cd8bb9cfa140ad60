/*
 * Looks up how a stat is presented and writes stats as text for windows. A property id leads to a
 * set of stats, each stat to its PropertyNameData row, and that row gives the name, the divisor
 * for shown units and the percent sign. The describing functions share one loop and differ in the
 * writer they hand to it.
 */
#include "model/hero/stat_texts.h"

#include <algorithm>
#include <cstdlib>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/tables/hero_rows.wire.h"

namespace game::GameUtils {

// Searches the whole table on each call; the first row of that kind wins.
const PropertyNameData* GetPropertyNameData(PropertyType kind) {
    for (const PropertyNameData& stat : LoaderManager::Instance->GetAllConfigData<PropertyNameData>())
        if (stat.kind == int(kind)) return &stat;
    return nullptr;
}

std::vector<PropertyType> GetShowPropertyList() {
    std::vector<PropertyType> all;
    for (const PropertyNameData& stat : LoaderManager::Instance->GetAllConfigData<PropertyNameData>())
        if (stat.show > 0) all.push_back(PropertyType(stat.kind));
    return all;
}

// A perRate of 0 or less counts as 1, which avoids dividing by zero. The division drops the
// remainder: 250 with a perRate of 100 shows 2.
static int shown(const PropertyNameData& stat, int value) { return value / std::max(1, stat.perRate); }
static std::string nameOf(const PropertyNameData& stat) { return LanguageManager::GetLanguage(stat.nameLid); }

std::string GetPropertyName(PropertyType kind) {
    const PropertyNameData* stat = GetPropertyNameData(kind);
    return stat ? nameOf(*stat) : std::string();
}
int GetProperty(PropertyType kind, int value) {
    const PropertyNameData* stat = GetPropertyNameData(kind);
    // Without a row there is no divisor, so the value comes back unscaled.
    return stat ? shown(*stat, value) : value;
}
std::string GetPropertyFormat(PropertyType kind, int value) { return std::to_string(GetProperty(kind, value)); }

AttributeView GetPropertyAttributeSet(int propertyId) {
    // Id 0 means no stats and is never looked up. An id without a row ends in the same empty view.
    const auto* stats = propertyId ? row<PropertyData>(propertyId) : nullptr;
    return stats ? AttributeView(stats->mAttributeSet) : AttributeView();
}

// ---- lines of stats

std::string GetSignedValue(const PropertyNameData& stat, int shown) {
    // Widened before abs, because the smallest int has no positive counterpart of its own size.
    return engine::join(shown < 1 ? "-" : "+", std::abs(std::int64_t(shown)), stat.isRateProperty == 1 ? "%" : "");
}

std::string GetPropertyDes(AttributeView stats, const StatWriter& write) {
    std::string line;
    for (const auto& [kind, value] : stats) {
        // Placed by what is already written, so a writer that returns nothing gets no commas.
        if (!line.empty()) line += Comma();
        const PropertyNameData* stat = GetPropertyNameData(PropertyType(kind));
        if (!stat) break;
        line += write(*stat, shown(*stat, value));
    }
    return line;
}
std::string GetPropertyDes(AttributeView stats, std::string_view color) {
    return GetPropertyDes(stats, [color](const PropertyNameData& stat, int shown) {
        // The closing "[-]" goes in only with a colour to close.
        return JoinWords(nameOf(stat), engine::join(color, GetSignedValue(stat, shown), color.empty() ? "" : "[-]"));
    });
}
std::string GetPropertyDes(int propertyId) { return GetPropertyDes(GetPropertyAttributeSet(propertyId)); }
std::string GetPropertyDesLow(int propertyId) {
    return GetPropertyDes(GetPropertyAttributeSet(propertyId), [](const PropertyNameData& stat, int shown) {
        return engine::join(nameOf(stat), " ", GetSignedValue(stat, shown));
    });
}
std::vector<std::pair<std::string, int>> GetPropertyDesDic(int propertyId) {
    std::vector<std::pair<std::string, int>> all;
    // Borrows the loop for its visits only: the writer collects pairs and the resulting line is
    // dropped. The list therefore also ends at the first stat without a row.
    GetPropertyDes(GetPropertyAttributeSet(propertyId), [&all](const PropertyNameData& stat, int shown) {
        all.emplace_back(nameOf(stat), shown);
        return std::string();
    });
    return all;
}

bool IsParamTypeString(std::string_view name) {
    const int type = FindParamType(name);
    // Relies on the order of ParamType: names numbered up to rangeParam pass, later ones don't. An
    // unknown name is -1 and fails the first test.
    return type >= 0 && type <= int(ParamType::rangeParam);
}

std::vector<engine::Color> GetPropertyNameColor(bool isUp) {
    const auto color = [](int red, int green, int blue) {
        return engine::Color{float(red) / 255, float(green) / 255, float(blue) / 255, 1};
    };
    if (isUp) return {color(54, 255, 229), color(9, 126, 208), color(9, 27, 50)};
    return {color(253, 106, 82), color(189, 9, 19), color(50, 50, 9)};
}
std::string GetPropertyNameJianTou(bool isUp) { return isUp ? "zdjm-jt1" : "zdjm-jt3"; }

}  // namespace game::GameUtils
