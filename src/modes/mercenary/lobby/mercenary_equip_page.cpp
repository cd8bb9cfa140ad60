#include "modes/mercenary/lobby/mercenary_equip_page.h"

#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"

namespace game {

DEFINE_VIEW(MercenaryEquipPage)

static constexpr float equipBookAway = 900;

void MercenaryEquipPage::OnInitPage() {
    PlaceX(trLeft, -equipBookAway);
    tabs_.Init(mSimpleBtns, ChoiceTabs::sheet, description, [this](int tab) { ShowTip(mEquipItemInfo, tab); });
    mScroll->WireCells<EquipBookUI>([this](EquipBookUI& cell) {
        cell.actionClickItem = [this](EquipPtr piece) {
            ShowTip(piece == mEquipItemInfo ? nullptr : piece, tabs_.Chosen());
        };
    });
}

void MercenaryEquipPage::OnOpenPage() {
    SlideX(trLeft, 0);
    std::vector<MercenaryEquipGroup> equips;
    for (const MercenaryEquipData& entry : LoaderManager::Instance->GetAllConfigData<MercenaryEquipData>())
        if (EquipPtr piece = EquipItemInfo::NewEquipItemInfo(entry.equip))
            equips.push_back({std::move(piece), MercenaryManager::Instance->IsUnlockEquip(entry.id)});
    mScroll->ShowList(equips, !IsRecovery());
    const auto* chosen = piece_.In(equips, [](const MercenaryEquipGroup& one) { return one.Equip->ConfigId(); });
    ShowTip(chosen ? chosen->Equip : nullptr, tabs_.Chosen());
}

void MercenaryEquipPage::OnClosePage() {
    SlideX(trLeft, -equipBookAway);
    SlideX(trItemTip, equipBookAway);
}

void MercenaryEquipPage::ShowTip(EquipPtr piece, int tab) {
    mEquipItemInfo = std::move(piece);
    piece_ = mEquipItemInfo ? mEquipItemInfo->ConfigId() : 0;
    MarkRow(trSelect, *mScroll,
            [this](const ScrollItem& entry) { return entry.as<MercenaryEquipGroup>()->Equip == mEquipItemInfo; });
    SlideX(trItemTip, mEquipItemInfo ? -70 : equipBookAway);
    if (!mEquipItemInfo) return;
    tabs_.Select(tab);
    mTrDes->object().setActive(tab == description);
    mTrLevelUp->setActive(tab == combination);
    tab == description ? mTrDes->Show(*mEquipItemInfo, EquipTags::Labelled) : ShowCombat();
}

void MercenaryEquipPage::ShowCombat() {
    mFinalItemUI->SetFinalItemUI(mEquipItemInfo, 1);
    mFinalItemUI->actionClickInfo = [](const IconPtr&) {};
    std::vector<int> products, materials;
    for (const int id : mEquipItemInfo->Combins())
        if (const auto* recipe = expectedRow<MercenaryCombinData>(id)) products.push_back(recipe->combinItem);
    if (const auto* recipe = row<MercenaryCombinData>(mEquipItemInfo->Recipe()))
        for (const IntPair& material : recipe->protectMats) materials.push_back(material.first);
    showRow(products, *mTrCombatUp, *mTrUpLineFor2, mUpMatList);
    showRow(materials, *mTrCombatDown, *mTrDownLineFor2, mDownMatList);
}

void MercenaryEquipPage::showRow(const std::vector<int>& items, Node& row, Node& lines,
                                 const std::vector<Handle<FinalItemUI>>& icons) {
    constexpr float half = 102;
    const std::size_t shown = std::min(items.size(), icons.size());
    row.setActive(shown > 0);
    lines.setActive(shown > 1);
    for (std::size_t i = 0; i < icons.size(); ++i) {
        icons[i]->object().setActive(i < shown);
        if (i >= shown) continue;
        icons[i]->SetFinalItemUI(ItemInfo::NewItemInfo(items[i], 1), 1);
        icons[i]->actionClickInfo = [this, config = items[i]](const IconPtr&) { OnClickInfo(config); };
        PlaceX(&icons[i]->object(), shown == 1 ? 0 : half * (2 * float(i) / float(shown - 1) - 1));
    }
}

// Also to one that is still locked.
void MercenaryEquipPage::OnClickInfo(int config) {
    for (const ScrollItem& entry : mScroll->items()) {
        const EquipPtr piece = entry.as<MercenaryEquipGroup>()->Equip;
        if (piece->ConfigId() != config) continue;
        mScroll->MoveTo(entry);
        return ShowTip(piece, combination);
    }
}

}  // namespace game
