#include "items/cards/partner_card_ui.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerCardItemUI)
DEFINE_VIEW(PartnerCardGrid)
DEFINE_VIEW(PartnerCardGroup)

static int starOfCardGroup(int group) { return group + 2; }
bool IsCardGroupOpen(const PartnerInfo& hero, int group) { return hero.Star() >= starOfCardGroup(group); }

void PartnerCardItemUI::OnShow(const PcardItemInfo& card) {
    if (!card.mItem) return;
    mPartnerCardInfo = card;
    const ItemInfo& item = *card.mItem;
    mSprStar->setSprite(engine::join("yp-x", item.Value()));
    mSprIcon->setSprite(item.Icon());
    mSprIconFrame->setSprite(engine::join("yp-k", int(item.Quality())));
    if (mLabShuXing) mLabShuXing->setText(GameUtils::GetPropertyDesLow(item.Property()));
    if (mLabCount) mLabCount->setText(item.count > 0 ? engine::join(item.count) : "");
    if (!mSprFromIcon) return;
    const PartnerPtr holder = TeamManager::Instance->GetPartner(card.partnerid);
    mSprFromIcon->setSprite(holder ? holder->Icon() : "");
    mSprFromIconFrame->setSprite(holder ? holder->QualityIcon() : "");
}

void PartnerCardItemUI::ClickUI() {
    GameUtils::PlaySound("click");
    actionOnClick(mPartnerCardInfo);
}

void PartnerCardItemUI::OnDoubleClickUI() { actionDoubleClick(mPartnerCardInfo); }

void PartnerCardGrid::SetIndex(const PartnerPtr& hero, int grid) {
    mPartnerInfo = hero;
    grid_ = grid;
    const auto held = hero->PartnerCard().find(grid);
    const bool filled = held != hero->PartnerCard().end() && held->second > 0;
    mPartnerCardInfo = filled ? ItemInfo::NewItemInfo(held->second, 1) : nullptr;
    const bool empty = !mPartnerCardInfo;
    mSprBJ->setSprite(engine::join("yp-k", empty ? 1 : int(mPartnerCardInfo->Quality())));
    mCardUI->object().setActive(!empty);
    mCardUI->SetInfo(mPartnerCardInfo);
    mSprWanted->setSprite(empty ? hero->GetCardIcon(grid / gridsPerGroup, grid % gridsPerGroup) : "");
    mSprWanted->setGrey(true);
    mTrLock->setActive(empty && !IsCardGroupOpen(*hero, grid / gridsPerGroup));
    mSprDian->setActive(hero->GetCardCanUpByGrid(grid));
}

void PartnerCardGrid::ClickUI() {
    constexpr int needsStars = 75;
    GameUtils::PlaySound("click");
    if (!mPartnerInfo || mPartnerInfo->id < 1) return;
    if (const int group = grid_ / gridsPerGroup; !IsCardGroupOpen(*mPartnerInfo, group))
        GameNotice::ShowNotcie(needsStars, starOfCardGroup(group));
    actionOnClick(grid_);
}

namespace card_text {
constexpr int group = 410595, star = 158, unlock = 2, locked = 115;
}

void PartnerCardGroup::SetPartnerInfo(const PartnerPtr& hero, int group) {
    const bool open = IsCardGroupOpen(*hero, group);
    int grid = group * gridsPerGroup;
    for (const auto& one : mListPartnerCardGrid) one->SetIndex(hero, grid++);
    mLabName->setText(LanguageManager::GetLanguage(card_text::group, group + 1));
    mLabLock->object().setActive(!open);
    mLabLock->setText(LanguageManager::GetLanguage(card_text::star, starOfCardGroup(group)) +
                      LanguageManager::GetLanguage(card_text::unlock));
    mSprHeadBJ->setGrey(!open);
    showAbility(*hero, group);
}

void PartnerCardGroup::showAbility(const PartnerInfo& hero, int group) {
    auto [id, level] = hero.GetCardAbility(group);
    const bool granted = id >= 1;
    std::string prefix;
    if (granted) {
        prefix = "[f1f1f1](" + LanguageManager::GetLanguage(card_text::star, level) + ")[-]";
    } else {
        const auto* data = row<PartnerCardData>(hero.ConfigID() * 100 + group + 1);
        id = data ? data->threeStarAbility : 0;
        level = data ? 1 : 0;
        if (!IsCardGroupOpen(hero, group))
            prefix = "[f1f1f1]" + LanguageManager::GetLanguage(card_text::locked) + "[-]";
    }
    mLabShuXing->setGrey(!granted);
    const AbilityPtr ability = AbilityInfo::NewAbilityInfo(id, level);
    if (!ability) engine::error("AbilityInfo is NULL,ID:", id, ",  Level:", level);
    mLabShuXing->setText(ability ? prefix + ability->Des("[82e12d]", "[f1f1f1]") : "");
}

}  // namespace game
