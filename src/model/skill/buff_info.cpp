/*
 * Finds a buff's table row by id and answers for its name, description and stats from it; an
 * unknown id is logged and gives an empty pointer.
 */
#include "model/skill/buff_info.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

BuffPtr BuffInfo::NewBuffInfo(int buffId) {
    if (const auto* data = row<BuffData>(buffId)) return std::make_shared<BuffInfo>(*data);
    engine::error("Can not find buff id = ", buffId);
    return {};
}

int BuffInfo::Negative() const { return mBuffData->negative; }
int BuffInfo::BuffParam() const { return mBuffData->buffParam; }
std::string BuffInfo::Name() const { return LanguageManager::GetLanguage(mBuffData->nameLanID); }
std::string BuffInfo::GetDes(std::string_view color, std::string_view defaultColor) const {
    return GetBuffLabel(mBuffData->desLanID, color, defaultColor);
}

AttributeView StatsOf(const BuffData* buff) {
    return buff ? GameUtils::GetPropertyAttributeSet(buff->propertyParam) : AttributeView();
}

// The first stored form serves exactly 1 and the last every other number, 0 included; a language
// with one form uses it for both. Without forms the bare number is returned.
std::string RoundsText(int rounds, const std::string& shown) {
    constexpr int oneOrMore = 953;
    const std::vector<std::string> forms = LanguageManager::GetLanguageBuf(oneOrMore);
    if (forms.empty()) return shown;
    return LanguageManager::Format(rounds == 1 ? forms.front() : forms.back(), {shown});
}

}  // namespace game
