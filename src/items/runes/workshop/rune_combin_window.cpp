#include "items/runes/workshop/rune_combin_window.h"

#include "doors/gear.h"
#include "doors/items.h"
#include "items/runes/rune_tip_window.h"
#include "items/runes/select_rune_window.h"
#include "kit/items/item_looks.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

namespace rune_recipe {

constexpr float outOfSight = 900;

bool isShort(const ItemPtr& material) {
    return TeamManager::Instance->GetItemCountByConfigID(material->ConfigId()) < material->Count();
}

void tellShort(const ItemPtr& material) {
    constexpr int notEnough = 3035;
    Door::OpenItem(ItemInfo::NewItemInfo(material->ConfigId(), 1));
    GameNotice::ShowNotcie(notEnough, material->Name());
}

bool isBagNearlyFull() {
    constexpr int reserve = 50;
    const int unworn =
        TeamManager::Instance->runes->GetRuneCount([](const RuneItemInfo& one) { return one.PartnerID < 1; });
    return unworn >= GameParamData::Instance.bagMaxRune - reserve;
}

}  // namespace rune_recipe

DEFINE_VIEW(RuneCombinWindow)

void Door::OpenRuneCombin(const ItemPtr& drawing) {
    UIManager::Instance()->OpenWindowByParam<RuneCombinWindow>(drawing);
}

void RuneCombinWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mTabs->chosen = [this](int slot) {
        nowItemType = slot;
        RefreshRight();
    };
}

void RuneCombinWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr& item, int) { OnItemUpdate(item->ConfigId()); });
    whileOpen += team.runes->actionRuneUpdate.add([this](const RunePtr&, bool) { leftPage->ShowList(); });
    whileOpen += team.runes->actionRuneCombin.add(
        [](const RunePtr& rune) { UIManager::Instance()->OpenWindowByParam<RuneTipWindow>({rune}); });
}

void RuneCombinWindow::OnOpenWindow() {
    mRuneData = nullptr;
    mCombinData = nullptr;
    nowItemType = 1;
    PlaceX(&leftPage->object(), -rune_recipe::outOfSight);
    PlaceX(mTrRight, rune_recipe::outOfSight);
    SlideX(mTrRight, 0);
    ResetCombin({});
}

void RuneCombinWindow::ResetCombin(const RuneKinds& kinds) {
    if (!kinds.empty()) {
        const auto* item = expectedRow<BagItemData>(kinds.front());
        mRuneData = item ? expectedRow<RuneData>(item->value) : nullptr;
        mCombinData = mRuneData ? expectedRow<RuneCombinData>(mRuneData->drawId) : nullptr;
    }
    leftPage->SetDatas(mRuneData, mCombinData);
    RefreshRight();
    showMaterialPage(false);
}

std::vector<ItemPtr> RuneCombinWindow::materials() const {
    if (!mCombinData) return {};
    std::vector<IntPair> amounts = mCombinData->itemList;
    amounts.push_back({mRuneData->materialId, mCombinData->count});
    std::vector<ItemPtr> items;
    for (const auto& [id, count] : amounts)
        if (const ItemPtr item = ItemInfo::NewItemInfo(id, count)) items.push_back(item);
    return items;
}

void RuneCombinWindow::RefreshRight() {
    const ItemPtr rune = mCombinData ? ItemInfo::NewItemInfo(mRuneData->itemid, 1) : nullptr;
    mLabType->setText(SlotLine(nowItemType));
    mTabs->RefreshEquipPage(nowItemType);
    mIcon->Show(rune ? rune->Icon() : "", mItemInfo ? int(mItemInfo->Quality()) : 1, nowItemType);
    mTrPrompt->setActive(!rune);
    mLabName->setText(rune ? rune->Name() : "???");
    mLabCost->object().setActive(mCombinData != nullptr);
    if (mCombinData) ShowPrice(*mLabCost, mCombinData->gold, TeamManager::Instance->Gold());
    const std::vector<ItemPtr> items = materials();
    GameUtils::RefreshFinalItemUIOnCost(*this, mGrid, items, mMatList, 1);
    for (std::size_t i = 0; i < std::min(items.size(), mMatList.size()); ++i)
        mMatList[i]->actionClickInfo = [this, item = items[i]](const IconPtr&) { OnClickRune(ItemPtr(item)); };
}

void RuneCombinWindow::showMaterialPage(bool show) {
    if (show) leftPage->ShowList();
    SlideX(&leftPage->object(), show ? 0 : -rune_recipe::outOfSight);
}

void RuneCombinWindow::OnItemUpdate(int item) {
    constexpr int runeStone = 6300;
    if (mItemInfo && item == mItemInfo->ConfigId()) return slideOut();
    if (item == runeStone) leftPage->Refresh(leftPage->Shown());
    RefreshRight();
}

void RuneCombinWindow::OnClickRune(const ItemPtr& material) {
    if (!rune_recipe::isShort(material)) return ShowIconTip(material);
    material->ConfigId() == mRuneData->materialId ? showMaterialPage(true) : rune_recipe::tellShort(material);
}

void RuneCombinWindow::chooseKind() {
    const auto chosen = [self = Handle(this)](const RuneKinds& kinds) {
        if (self) self->ResetCombin(kinds);
    };
    UIManager::Instance()->OpenWindowByParam<SelectRuneWindow>(
        {.mType = SelectRuneType::RuneGift, .callback = chosen, .runeQuality = int(QualityType::Red)});
}

void RuneCombinWindow::OnClickSelectRune1() {
    GameUtils::PlaySound("click");
    chooseKind();
}

void RuneCombinWindow::OnClickOK() {
    constexpr int noKind = 3287, bagFull = 3281, materialMissing = 3022;
    GameUtils::PlaySound("click");
    if (!mCombinData) {
        GameNotice::ShowNotcie(noKind);
        return chooseKind();
    }
    if (rune_recipe::isBagNearlyFull()) return GameNotice::ShowNotcie(bagFull);
    for (const ItemPtr& material : materials()) {
        if (!rune_recipe::isShort(material)) continue;
        if (material->ConfigId() != mRuneData->materialId) return rune_recipe::tellShort(material);
        GameNotice::ShowNotcie(materialMissing);
        return showMaterialPage(true);
    }
    if (TeamManager::Instance->Gold() < mCombinData->gold) return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    TeamManager::Instance->runes->RuneCombin(mCombinData->id, nowItemType);
}

void RuneCombinWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    slideOut();
}

void RuneCombinWindow::slideOut() {
    showMaterialPage(false);
    SlideX(mTrRight, rune_recipe::outOfSight, [self = Handle(this)] {
        if (self) self->Close();
    });
}

}  // namespace game
