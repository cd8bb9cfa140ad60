#include "modes/dragons/banner_text.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "wire/number.h"

namespace game {

namespace {

constexpr int heroWonText = 410698, dragonCameText = 410699;

std::string bannerModelName(int model) {
    const auto* data = expectedRow<ModelData>(model);
    return data ? LanguageManager::GetLanguage(data->nameLid) : std::string();
}

std::vector<std::string> bannerWords(const NFMsg::MessageNoticeAck& notice) {
    const auto param = [&notice](std::size_t i) { return i < notice.param.size() ? notice.param[i] : std::string(); };
    const auto number = [&param](std::size_t i) { return wire::readNumber<int>(param(i)).value_or(0); };
    if (notice.lanid == dragonCameText) return {bannerModelName(number(0))};
    if (notice.lanid != heroWonText) return notice.param;
    const auto* hero = expectedRow<PartnerData>(number(1));
    if (!hero) return {param(0), "", ""};
    return {param(0), LanguageManager::GetQualityDes(hero->quality), bannerModelName(hero->modelID)};
}

}  // namespace

std::string BannerText(const NFMsg::MessageNoticeAck& notice) {
    if (notice.lanid < 1) return notice.lanstr;
    std::vector<std::string> words = bannerWords(notice);
    for (std::string& word : words) word = "[00ff00]" + engine::literal(word) + "[-]";
    return LanguageManager::GetLanguageFormatted(notice.lanid, words);
}

}  // namespace game
