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

std::int64_t PmBagEntry::ID() const { return equip ? equip->id : ability ? ability->id : item ? item->id : 0; }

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
        cell.actionClickItem = [this](const PmBagEntry& entry) { ShowTip(entry); };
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
    chosen_.Drop();
    RefreshScroll(true);
}

void PmBagWindow::RefreshScroll(bool fromStart) {
    constexpr std::size_t columns = 7, leastRows = 5;
    const std::vector<PmBagEntry> items = itemsOfPair();
    std::vector<PmBagEntry> entries = pages_.Chosen() == 0 ? looseGoodsOfRole() : items;
    mPageBtns.at(1)->object().setActive(!items.empty() || pages_.Chosen() == 1);
    const PmBagEntry* found = chosen_.Find(entries, &PmBagEntry::ID);
    const PmBagEntry chosen = found ? *found : PmBagEntry();
    entries.resize(columns * std::max(leastRows, (entries.size() + columns - 1) / columns));
    mScrollItem->ShowList(entries, fromStart);
    ShowTip(chosen);
}

void PmBagWindow::ShowTip(const PmBagEntry& entry) {
    chosen_ = entry.ID();
    MarkRow(mTrSelect, *mScrollItem,
            [&entry](const ScrollItem& one) { return entry && *one.as<PmBagEntry>() == entry; });
    if (entry.equip) details->Show(*entry.equip);
    if (entry.ability) details->Show(*entry.ability);
    if (entry.item) details->ShowItem(*entry.item);
    SlideX(mTrRight, entry ? -220 : pairBagTipAway);
}

void PmBagWindow::OnClickDrap() {
    GameUtils::PlaySound("click");
    if (!chosen_.id()) return;
    if (pages_.Chosen() == 0 && IsVanguard())
        PairMercenaryManager::Instance->PmAbilitySell(chosen_.id());
    else
        PairMercenaryManager::Instance->PmEquipSell(chosen_.id());
    ShowTip({});
}

void PmBagWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
