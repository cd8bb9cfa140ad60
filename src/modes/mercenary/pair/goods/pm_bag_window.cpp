#include "modes/mercenary/pair/goods/pm_bag_window.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "model/item/equip_item_info.h"
#include "model/skill/ability_info.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pair_roles.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmItemUI)
DEFINE_VIEW(PmBagWindow)

namespace {

constexpr float pairBagTipAway = 900;

std::vector<PmBagEntry> looseGoodsOfRole() {
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    std::vector<PmBagEntry> entries;
    if (IsVanguard())
        for (const AbilityPtr& ability :
             pair.GetAllAbility([](const AbilityInfo& one) { return one.PartnerID() == 0; }))
            entries.push_back({.ability = ability});
    else
        for (const EquipPtr& piece : pair.GetBagEquips()) entries.push_back({.equip = piece});
    return entries;
}

std::vector<PmBagEntry> itemsOfPair() {
    std::vector<PmBagEntry> entries;
    for (const ItemInfoPtr& item : PairMercenaryManager::Instance->GetItemList()) entries.push_back({.item = item});
    return entries;
}

void toastOwnEarnings(AttributeName name, int old, int now) {
    constexpr AttributeName coin = AttributeName::mercenary_coin;
    if (now <= old || name != (IsVanguard() ? AttributeName::gold : AttributeName::money)) return;
    GameNotice::ShowAchieve(
        {.icon = IsVanguard() ? GameUtils::GetAttributeIcon(coin) : pairMoneyIcon,
         .name = IsVanguard() ? GameUtils::GetAttributeName(coin) : LanguageManager::GetLanguage(textPairMoney),
         .count = now - old,
         .qtype = GameUtils::GetAttributeQuality(coin),
         .itemtype = ItemSubType::Reward});
}

}  // namespace

void PmItemUI::OnShow(const PmBagEntry& entry) {
    if (entry.equip) return ShowRunIcon(*mSprIcon, *mSprRare, *entry.equip);
    if (entry.ability) return ShowRunIcon(*mSprIcon, *mSprRare, *entry.ability);
    if (entry.item) return ShowRunIcon(*mSprIcon, *mSprRare, *entry.item);
    mSprIcon->setSprite("");
    mSprRare->setSprite(IsAbilityPage() ? abilityFrame : "zbk-1");
}

void PmItemUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (Data()) actionClickItem(Data());
}

void PmBagWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    PlaceX(mTrRight, pairBagTipAway);
    pages_.Init(mPageBtns, ChoiceTabs::plain, 0, [this](int page) { showPage(page); });
    mScrollItem->WireCells<PmItemUI>([this](PmItemUI& cell) {
        cell.actionClickItem = [this](PmBagEntry entry) { ShowTip(std::move(entry)); };
        cell.IsAbilityPage = [this] { return pages_.Chosen() == 0 && IsVanguard(); };
    });
}

void PmBagWindow::OnOperateRelatedWindow() { OpenPairTeamAndCurrency(*this); }

void PmBagWindow::OnRegisterEvent() {
    PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    whileOpen += pair.actionAttributeChange.add(toastOwnEarnings);
    whileOpen += pair.actionEquipUpdate.add([this](const EquipPtr&, bool) { RefreshScroll(false); });
    whileOpen += pair.actionAbilityChange.add([this](const AbilityInfo&) { RefreshScroll(false); });
    whileOpen += pair.actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshScroll(false); });
}

void PmBagWindow::OnOpenWindow() {
    constexpr int textAbilities = 410163, textEquipment = 30;
    mPageBtns.at(0)->mLabName->setText(LanguageManager::GetLanguage(IsVanguard() ? textAbilities : textEquipment));
    IsRecovery() ? RefreshScroll(false) : showPage(0);
}

void PmBagWindow::showPage(int page) {
    pages_.Select(page);
    chosen_ = {};
    RefreshScroll(true);
}

void PmBagWindow::RefreshScroll(bool fromStart) {
    constexpr std::size_t columns = 7, leastRows = 5;
    const std::vector<PmBagEntry> items = itemsOfPair();
    std::vector<PmBagEntry> entries = pages_.Chosen() == 0 ? looseGoodsOfRole() : items;
    mPageBtns.at(1)->object().setActive(!items.empty() || pages_.Chosen() == 1);
    const bool stays = std::ranges::count(entries, chosen_) > 0;
    entries.resize(columns * std::max(leastRows, (entries.size() + columns - 1) / columns));
    mScrollItem->ShowList(entries, fromStart);
    ShowTip(stays ? chosen_ : PmBagEntry());
}

void PmBagWindow::ShowTip(PmBagEntry entry) {
    chosen_ = std::move(entry);
    MarkRow(mTrSelect, *mScrollItem,
            [this](const ScrollItem& one) { return chosen_ && *one.as<PmBagEntry>() == chosen_; });
    if (chosen_.equip) details->Show(*chosen_.equip);
    if (chosen_.ability) details->Show(*chosen_.ability);
    if (chosen_.item) details->ShowItem(*chosen_.item);
    SlideX(mTrRight, chosen_ ? -220 : pairBagTipAway);
}

void PmBagWindow::OnClickDrap() {
    GameUtils::PlaySound("click");
    if (chosen_.equip) PairMercenaryManager::Instance->PmEquipSell(chosen_.equip->id);
    if (chosen_.item) PairMercenaryManager::Instance->PmEquipSell(chosen_.item->id);
    if (chosen_.ability) PairMercenaryManager::Instance->PmAbilitySell(chosen_.ability->id);
    ShowTip({});
}

void PmBagWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
