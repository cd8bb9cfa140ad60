#include "hero/comments/partner_recommend_window.h"

#include "account/web_loader.h"
#include "content/cells.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "doors/hero.h"
#include "kit/heroes/fill_grid.h"
#include "kit/heroes/hero_badges.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game {

DEFINE_VIEW(RecommendUI)
DEFINE_VIEW(PartnerRecommendWindow)

static std::string usedBy(int share) {
    constexpr int textUsedBy = 410710;
    return LanguageManager::GetLanguage(textUsedBy, engine::join("[89ff36]", share, "%[-]"));
}

void Door::OpenPartnerRecommend(const PartnerPtr& hero) {
    if (hero) UIManager::Instance()->OpenWindowByParam<PartnerRecommendWindow>(hero);
}

void RecommendUI::SetPartner(int config, int share) {
    mSprIcon->setSprite(GameUtils::GetPartnerIcon(config));
    mSprRare->setSprite(GameUtils::GetPartnerIconFrame(config));
    mLabDes->setText(engine::join(GameUtils::GetQualityColorStr(QualityType(row<PartnerData>(config)->quality)),
                                  GameUtils::GetPartnerName(config), "[-]\n", usedBy(share)));
}

void RecommendUI::SetRune(int config, int share) {
    const ItemInfoPtr item = ItemInfo::NewItemInfo(row<RuneData>(config)->itemid, 1);
    mSprIcon->setSprite(item ? item->Icon() : "");
    mSprRare->setSprite("zbk-6");
    mLabDes->setText((item ? item->Name() : "") + "\n" + usedBy(share));
}

void PartnerRecommendWindow::OnOpenWindow() {
    if (!mPartner) return Close();
    OnQueryPartnerTuijian({}, {}, {});
    HeroHead{mSprIcon, mSprRare, mSprIconBK, mLabName}.Show(*mPartner);
    GameUtils::ShowCareerRaces(mSprRaces, {}, *mPartner);
    Ask();
}

void PartnerRecommendWindow::Ask() {
    const int asked = mPartner->ConfigID();
    WebLoader::Instance->DownLoadPlatform(
        "xq7/xq7_data_statistical_get.php?", 0, {{"config", std::to_string(asked)}},
        [self = Handle(this), asked](WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
            const bool awaited = self && self->HasOpen() && asked == self->mPartner->ConfigID();
            if (awaited && result == WWWFormResult::success) self->OnReply(text);
        });
}

PartnerRecommendWindow::Shares PartnerRecommendWindow::SharesOf(std::string_view total, std::string_view counts) {
    const int samples = wire::readNumber<int>(total).value_or(0);
    Shares shares;
    if (samples <= 0) return shares;
    for (const auto& [keyText, countText] : textPairs(counts, ';', ','))
        if (const auto key = wire::readNumber<int>(keyText), count = wire::readNumber<int>(countText); key && count)
            shares.push_back({*key, int(std::clamp(float(*count) * 100 / float(samples), 0.0f, 1e6f))});
    return shares;
}

// Three times a total and its counts; a field may be empty.
void PartnerRecommendWindow::OnReply(const std::string& text) {
    std::vector<std::string> fields(1);
    for (const char letter : text) letter == '|' ? void(fields.emplace_back()) : fields.back().push_back(letter);
    if (fields.size() < 6) return;
    OnQueryPartnerTuijian(SharesOf(fields[0], fields[1]), SharesOf(fields[2], fields[3]),
                          SharesOf(fields[4], fields[5]));
}

void PartnerRecommendWindow::OnQueryPartnerTuijian(Shares heroes, const Shares& formations, Shares runes) {
    constexpr int textFormation = 410711;
    std::erase_if(heroes, [](const Share& one) { return !expectedRow<PartnerData>(one.key); });
    std::erase_if(runes, [](const Share& one) { return !expectedRow<RuneData>(one.key); });
    FillGrid(*mGridPartner, *mPartnerUI, mListPartner, heroes.size(),
             [&](RecommendUI& line, std::size_t i) { line.SetPartner(heroes[i].key, heroes[i].percent); });
    FillGrid(*mGridRune, *mRuneUI, mListRune, runes.size(),
             [&](RecommendUI& line, std::size_t i) { line.SetRune(runes[i].key, runes[i].percent); });
    for (std::size_t i = 0; i < std::min(mListArray.size(), mListArrayIndex.size()); ++i) {
        const bool shown = i < formations.size();
        mListArray[i]->object().setActive(shown);
        mListArrayIndex[i]->object().setActive(shown);
        if (!shown) continue;
        mListArray[i]->setText(usedBy(formations[i].percent));
        mListArrayIndex[i]->setText(LanguageManager::GetLanguage(textFormation, formations[i].key));
    }
}

void PartnerRecommendWindow::OnClickTip() { ShowHelp(410404, 410405); }

void PartnerRecommendWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
