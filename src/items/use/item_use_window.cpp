#include "items/use/item_use_window.h"

#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ItemUseWindow)

void UseStack(const ItemInfo& stack, int count) {
    const ItemSubType type = stack.ItemType();
    TeamManager::Instance->requests->UseItem(stack.id, count);
    if (type == ItemSubType::SpecialReward || type == ItemSubType::Gift) GameNotice::HoldToastsForAnswer();
}

void ItemUseWindow::OnRegisterEvent() {
    whileOpen +=
        TeamManager::Instance->actionItemUpdate.add([this](const ItemInfoPtr& item, int) { OnItemUpdate(item); });
}

void ItemUseWindow::OnOpenWindow() {
    constexpr int useItems = 410610, chooseAmount = 410611;
    mItemInfo = TeamManager::Instance->GetItem(param_.id);
    if (!mItemInfo) return Close();
    mLabTitle->setText(LanguageManager::GetLanguage(onlyCounts() ? chooseAmount : useItems));
    if (onlyCounts())
        mCounter->Set(1, mItemInfo->count);
    else
        mCounter->Set(mItemInfo->BatchUse(), mItemInfo->BatchUse());
}

void ItemUseWindow::OnItemUpdate(const ItemInfoPtr& item) {
    if (!mItemInfo || item->ConfigId() != mItemInfo->ConfigId()) return;
    if (onlyCounts()) return Close();
    mItemInfo = item;
    item->count > 0 ? mCounter->Set(mCounter->Count(), item->BatchUse()) : Close();
}

void ItemUseWindow::OnClickOk() {
    GameUtils::PlaySound("click");
    if (!mItemInfo || mCounter->Count() < 1) return;
    if (const auto counted = param_.okCallback) return counted(param_.id, mCounter->Count());
    UseStack(*mItemInfo, mCounter->Count());
}

void ItemUseWindow::OnClickCancel() {
    GameUtils::PlaySound("click");
    Close();
}

void ItemUseWindow::OnCloseWindow() {
    mItemInfo = nullptr;
    param_ = {};
}

}  // namespace game
