#include "modes/mercenary/run/gear/mercenary_bag_window.h"

#include <algorithm>

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/currency/currency_window.h"
#include "kit/gear/gear_looks.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/team/mercenary_team_window.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryBagWindow)

void TellOfGainedEquip(const EquipItemInfo& piece) {
    GameNotice::ShowAchieve({piece.Icon(), piece.Name(), 1, piece.Quality(), piece.ItemType(), piece.Value()});
}

void MercenaryBagWindow::OnInitWindow() {
    constexpr int noticeNoSuchEquipment = 3008;
    SetUIFlag(UIFlagType::FullScreen);
    tip_.Init(itemTip);
    mScrollItem->WireCells<MercenaryItemUI>([this](MercenaryItemUI& cell) {
        cell.actionClickItemInfo = [this](const ItemInfoPtr& item) { Select(item == info ? nullptr : item); };
        cell.funcSelect = [this](const ItemInfoPtr& item) { return item == info; };
    });
    for (std::size_t i = 0; i < mPageBtns.size(); ++i) {
        mPageBtns[i]->SetInfo("mx-bz-an1", "mx-bz-an2", {1, 1, 1, 1}, {1, 1, 1, 1});
        TouchListener::of(mPageBtns[i]->object()).click = [this, i](Node&) { OnClickPage(RunBagPage(i)); };
    }
    trLevelUp->Init({.team = []() -> const TeamInfo& { return *MercenaryManager::Instance; },
                     .picker = picker,
                     .recipeTapped = [this](const EquipRecipe& recipe) { ShowLevelUp(recipe); },
                     .lacking = [](const BagItemData&) { GameNotice::ShowNotcie(noticeNoSuchEquipment); }});
}

void MercenaryBagWindow::OnOperateRelatedWindow() {
    UIManager::Instance()->OpenRelatedWindow<MercenaryTeamWindow>(this);
    CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMercenary);
}

void MercenaryBagWindow::OnRegisterEvent() {
    MercenaryManager& run = *MercenaryManager::Instance;
    whileOpen += run.actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshUI(); });
    whileOpen += run.actionReconnected.add([this] { RefreshUI(); });
    whileOpen += run.actionEquipUpdate.add([this](const EquipPtr& piece, bool added) {
        if (added && nowPage == RunBagPage::item) TellOfGainedEquip(*piece);
        RefreshUI();
    });
    whileOpen += run.actionAttributeChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::partner_cap || name == AttributeName::equip_cap) RefreshUI();
    });
}

void MercenaryBagWindow::OnOpenWindow() {
    if (!IsRecovery()) tip_.Park();
    picker->panel.Park();
    selectAgain(itemsOfPage());
    mPageBtns.at(std::size_t(RunBagPage::item))->object().setActive(MercenaryManager::Instance->IsEndless);
    RefreshUI(!IsRecovery());
}

void MercenaryBagWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- the grid

void MercenaryBagWindow::OnClickPage(RunBagPage page) {
    GameUtils::PlaySound("page");
    if (std::exchange(*nowPage, page) != page) RefreshUI(true);
}

std::vector<ItemInfoPtr> MercenaryBagWindow::itemsOfPage() const {
    const MercenaryManager& run = *MercenaryManager::Instance;
    std::vector<ItemInfoPtr> items;
    switch (*nowPage) {
        case RunBagPage::partner: items = run.GetItemList(BagItemType::partner); break;
        case RunBagPage::equip: std::ranges::copy(run.GetBagEquips(), std::back_inserter(items)); break;
        case RunBagPage::item:
            items = run.GetItemList([](const ItemInfo& item) {
                return item.count > 0 &&
                       (item.BagItemType() == BagItemType::item || item.BagItemType() == BagItemType::play);
            });
    }
    std::ranges::sort(items, {}, [](const ItemInfoPtr& item) { return std::pair(-int(item->Quality()), item->id); });
    return items;
}

void MercenaryBagWindow::RefreshUI(bool fromStart) {
    constexpr std::size_t perRow = 7, leastRows = 5;
    const MercenaryManager& run = *MercenaryManager::Instance;
    const std::vector<ItemInfoPtr> items = itemsOfPage();
    if (info && !std::ranges::count(items, info)) selectAgain(items);

    const bool limited = nowPage != RunBagPage::item;
    const int capacity = nowPage == RunBagPage::partner ? run.PartnerCap() : run.EquipCap();
    for (std::size_t i = 0; i < mPageBtns.size(); ++i) mPageBtns[i]->RefreshSelect(RunBagPage(i) == nowPage);
    equipFullFlag->setActive(run.IsEquipBagFull());
    partnerFullFlag->setActive(run.IsContractBagFull());
    mTrSpace->setActive(limited);
    mLabSpace->setText(engine::join(items.size(), "/", capacity));
    mLabSpaceCost->setText(spacePrice());

    std::vector<RunBagPlace> places(perRow * std::max(leastRows, (items.size() + perRow - 1) / perRow));
    for (std::size_t i = 0; i < places.size(); ++i)
        places[i] = {i < items.size() ? items[i] : nullptr, *nowPage, limited && int(i) >= capacity};
    mScrollItem->ShowList(places, fromStart);
    trLevelUp->RefreshEquipMat();
}

int MercenaryBagWindow::spacePrice() const {
    const MercenaryData& rules = MercenaryManager::Instance->Rules();
    return nowPage == RunBagPage::partner ? rules.partnerCapCost : rules.equipCapCost;
}

void MercenaryBagWindow::OnClickAddSpace() {
    MercenaryManager& run = *MercenaryManager::Instance;
    GameUtils::PlaySound("click");
    if (run.MercenaryCoin() < spacePrice()) return GameUtils::OnCurrencyNotEnough(AttributeName::mercenary_coin);
    run.AddCap(int(*nowPage));
}

// ---- the tip

void MercenaryBagWindow::Select(const ItemInfoPtr& item) {
    info = item;
    item_ = item ? item->id : 0;
    trLevelUp->Forget();
    picker->panel.Show(false);
    tip_.Show(item != nullptr);
    mScrollItem->RefreshCurrent(true);
    if (item) SetTips();
}

// With what the player has half made of it.
void MercenaryBagWindow::selectAgain(const std::vector<ItemInfoPtr>& items) {
    const bool hadRecipes = !showDes;
    const CombineDraft draft = trLevelUp->Draft();
    Select(item_.Find(items, &ItemInfo::id));
    if (!info || !hadRecipes) return;
    ShowCombin();
    for (const EquipRecipe& recipe : recipes()) {
        if (recipe.id != draft.recipe) continue;
        ShowLevelUp(recipe);
        trLevelUp->Resume(draft);
    }
}

void MercenaryBagWindow::HoldItem() { Select(nullptr); }

void MercenaryBagWindow::showHead(const ItemInfo& item) {
    mSprIcon->setSprite(item.Icon());
    mSprRare->setSprite(item.ItemType() == ItemSubType::Partner ? engine::join("qiyue-k", int(item.Quality()))
                                                                : item.QualityIcon());
    ShowQualityName(*mLabName, item.Name(), int(item.Quality()));
    mLabType->setText(LanguageManager::GetItemSubTypeName(int(item.ItemType())));
}

void MercenaryBagWindow::SetTips() {
    constexpr int textDiscardContract = 8, textDiscardEquipment = 29, textUse = 410248;
    const auto* piece = dynamic_cast<const EquipItemInfo*>(info.get());
    showDes = true;
    showHead(*info);
    piece ? equipText->Show(*piece) : equipText->ShowText("", info->Des());
    trLevelUp->object().setActive(false);
    mTrOk->setActive(piece != nullptr);
    const bool isContract = info->ItemType() == ItemSubType::Partner;
    mLabCancel->setText(LanguageManager::GetLanguage(piece        ? textDiscardEquipment
                                                     : isContract ? textDiscardContract
                                                                  : textUse));
}

std::vector<EquipRecipe> MercenaryBagWindow::recipes() const {
    std::vector<EquipRecipe> recipes;
    if (const auto* piece = dynamic_cast<const EquipItemInfo*>(info.get()))
        for (const int id : piece->Combins())
            if (auto recipe = EquipRecipe::Of(expectedRow<MercenaryCombinData>(id)))
                recipes.push_back(std::move(*recipe));
    return recipes;
}

void MercenaryBagWindow::ShowCombin() {
    constexpr int textBack = 27;
    showDes = false;
    trLevelUp->object().setActive(true);
    trLevelUp->ShowRecipes(recipes());
    mLabCancel->setText(LanguageManager::GetLanguage(textBack));
}

void MercenaryBagWindow::ShowLevelUp(const EquipRecipe& recipe) {
    trLevelUp->Choose(recipe);
    const EquipPtr result = EquipItemInfo::NewEquipItemInfo(recipe.combinItem);
    if (!result) return;
    showHead(*result);
    equipText->ShowText(StatLines(result->GetProperty(), "", ": "), "");
}

void MercenaryBagWindow::OnClickOk() {
    GameUtils::PlaySound("click");
    if (!info) return;
    if (showDes) return ShowCombin();
    if (!trLevelUp->MayCombine()) return;
    MercenaryManager::Instance->MercenaryEquipLevelUp(trLevelUp->Choice().Recipe()->id, trLevelUp->Choice().Ids());
    HoldItem();
}

void MercenaryBagWindow::OnClickCancel() {
    GameUtils::PlaySound("page");
    if (!info) return;
    if (!showDes) return Select(ItemInfoPtr(info));
    if (GameUtils::IsEquip(info->ItemType()))
        MercenaryManager::Instance->MercenaryEquipRemove(info->id);
    else if (info->ItemType() == ItemSubType::Partner)
        MercenaryManager::Instance->MercenaryItemRemove(info->id);
    else
        return useItem();
    HoldItem();
}

void MercenaryBagWindow::useItem() {
    constexpr int noticeNotInThisRound = 3227, noticeNoRoom = 3228;
    MercenaryManager& run = *MercenaryManager::Instance;
    if (info->ConfigId() == EndlessItem::victory && run.IsBossRound())
        return GameNotice::ShowNotcie(noticeNotInThisRound);
    if (info->ConfigId() == EndlessItem::equipment && run.IsEquipBagFull()) return GameNotice::ShowNotcie(noticeNoRoom);
    run.EndlessUseItem(info->ConfigId());
}

}  // namespace game
