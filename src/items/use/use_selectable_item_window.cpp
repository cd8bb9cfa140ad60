#include "items/use/use_selectable_item_window.h"

#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "ui/items/icon_grid.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SelectableItemUI)
DEFINE_VIEW(UseSelectableItemWindow)

static std::vector<ItemInfoPtr> choicesOf(const ItemInfo* pack) {
    if (!pack)
        engine::error("Item NOT found");
    else if (pack->ItemType() != ItemSubType::MatPacket)
        engine::error("非自选道具");  // not a pack to choose from
    else if (const RewardPtr reward = RewardInfo::NewRewardInfo(pack->Value()))
        return reward->GetAwardItems();
    else
        engine::error("get items failed, id:", pack->Value());
    return {};
}

void SelectableItemUI::SetUI(const ItemPtr& item, std::function<void()> onclicked) {
    if (!item) return;
    mItemUI->SetFinalItemUI(item, 0);
    mItemUI->actionClickInfo = [onclicked = std::move(onclicked)](const IconPtr&) { onclicked(); };
}

void UseSelectableItemWindow::OnInitWindow() {
    mCounter->raisesTyped = false;
    mCounter->changed = [this] { showChosen(); };
}

void UseSelectableItemWindow::OnSetWndParamList(const WndParam& param) {
    useItemInfo = param.as<Param>();
    getItemInfos = choicesOf(useItemInfo.get());
}

void UseSelectableItemWindow::OnOpenWindow() {
    targetItemInfo = target_.In(getItemInfos, &ItemInfo::ConfigId);
    GameUtils::RefreshCells<SelectableItemUI>(*this, mGrid, getItemInfos.size(), uis, 1,
                                              [this](auto& cell, std::size_t i) {
                                                  cell.SetUI(getItemInfos[i], [this, choice = getItemInfos[i]] {
                                                      targetItemInfo = choice;
                                                      target_ = choice->ConfigId();
                                                      showChosen();
                                                  });
                                              });
    mScroll->reset();
    mCounter->Set(count_, useItemInfo ? useItemInfo->BatchUse() : 0);
}

void UseSelectableItemWindow::showChosen() {
    count_ = mCounter->Count();
    ui->SetFinalItemUI(targetItemInfo, targetItemInfo ? count_ * targetItemInfo->count : 0);  // all that they give
    labCount->setText(mCounter->Count());
    labName->setText(targetItemInfo ? targetItemInfo->Name() : "");
    if (targetItemInfo) labName->setColor(GameUtils::GetQualityColor(targetItemInfo->Quality()));
    for (const auto& cell : uis) cell->trSelect->setActive(cell->mItemUI->info() == targetItemInfo);
}

void UseSelectableItemWindow::OnClickConfirm() {
    constexpr int noneLeft = 123;
    GameUtils::PlaySound("click");
    if (!targetItemInfo || !useItemInfo) return;
    if (useItemInfo->count < 1) return GameNotice::ShowNotcie(noneLeft);
    if (mCounter->Count() > 0)
        TeamManager::Instance->requests->UseSelectableItem(useItemInfo->id, mCounter->Count(),
                                                           targetItemInfo->ConfigId());
    Close();
}

void UseSelectableItemWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
