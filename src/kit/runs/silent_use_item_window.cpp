#include "kit/runs/silent_use_item_window.h"

#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SilentUseItemWindow)

void SilentUseItemWindow::SetItem(const ItemInfoPtr& item, int owned, std::function<void()> use) {
    if (!item) return Close();
    mInfo = item;
    count = owned;
    callback = std::move(use);
    mTrOK->setActive(bool(callback));
    mLabName->setText(item->Name());
    mLabCount->setText(LanguageManager::GetLanguage(141, count));
    mSprIcon->setSprite(item->Icon());
    mSprRare->setSprite(item->QualityIcon());
    mLabDes->setText(item->Des());
}

void SilentUseItemWindow::SetCount(int left) {
    if (left < 1) return Close();
    SetItem(mInfo, left, callback);
}

void SilentUseItemWindow::OnClickOK() {
    constexpr int needMore = 3035;
    GameUtils::PlaySound("click");
    if (!mInfo) return;
    if (count < 1) return GameNotice::ShowNotcie(needMore, mInfo->Name());
    if (const auto use = callback) use();  // a copy: it may show another item
}

void SilentUseItemWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
