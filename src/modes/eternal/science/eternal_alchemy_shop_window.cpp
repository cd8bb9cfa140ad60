/*
 * Runs the shop window that sells the alchemy room's offers as a row of cells. Opening fills the
 * cells, hides those out of stock or out of reach, and arranges the rest, or closes if none
 * remain. A purchase only marks its cell as clicked; the room update then starts the stamp
 * animation through RefreshSellBtn, and the animation's last callback marks the cell as done.
 * RefreshAlchemyUIPos uses that mark to drop offers that have become too dear.
 */
#include "modes/eternal/science/eternal_alchemy_shop_window.h"

#include "kit/currency/currency_window.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/rooms/room_rules.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- an offer

DEFINE_VIEW(EternalAlchemyPosUI)

void EternalAlchemyPosUI::RefreshUI(const RoomPosPtr& position) {
    // An empty slot, no item and no stock all end as null, which hides the cell.
    const ItemInfoPtr item = position && position->InStock() ? position->Offer() : nullptr;
    info = position;
    // Cells are reused, so marks and animation of an earlier showing are cleared before any
    // return.
    isClickBtn = isBuyOver = false;
    mAnimaZhang->playAutomatically = false;
    mAnimaZhang->stop();
    // Kept for RefreshAlchemyUIPos, which compares it with the stone left after a purchase.
    ItemCost = item ? item->MatPrice() : 0;
    object().setActive(item && EternalManager::Instance->SourceStone() >= ItemCost);
    if (!item) return;
    mItemName->setText(item->Name());
    mItemIcon->setSprite(item->Icon());
    mItemBorder->setSprite(item->QualityIcon());
    mItemDes->setText(item->Des());
    mItemCost->setText(ItemCost);
    mBuyBtn->setActive(true);
    mSellOut->setActive(false);
    mTraZhang->setActive(false);
}

void EternalAlchemyPosUI::RefreshSellBtn() {
    // The buy button doubles as a latch: it is switched off below, so further room updates do not
    // start the stamp again.
    if (!info || !object().active() || !mBuyBtn->active() || info->isLock || !info->SoldOut()) return;
    // Only a cell clicked here reports a gain; an offer that sold out otherwise is just stamped.
    if (isClickBtn) Eternal::ShowGain(info->itemid, 1);
    mBuyBtn->setActive(false);
    mTraZhang->setActive(true);
    mAnimaZhang->play();
}

void EternalAlchemyPosUI::OnAnimationFinish() { mSellOut->setActive(true); }
void EternalAlchemyPosUI::OnAnimationFinish2() { mTraZhang->setActive(false); }

void EternalAlchemyPosUI::OnAnimationFinish3() {
    // Set before the cell hides, and read later by RefreshAlchemyUIPos.
    isBuyOver = true;
    object().setActive(false);
}

void EternalAlchemyPosUI::OnClickBuyBtn() {
    GameUtils::PlaySound("click");
    // Set only when a request went out, so a refusal for price or stock leaves the cell unclicked.
    if (info && RoomRules::Buy(*info)) isClickBtn = true;
}

// ---- the window

DEFINE_VIEW(EternalAlchemyShopWindow)

void EternalAlchemyShopWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Eternal); }

void EternalAlchemyShopWindow::OnRegisterEvent() {
    whileOpen += EternalManager::Instance->actionEternalRoomInfoUpdate.add([this](EternalRoom room) {
        if (room != EternalRoom::Alchemy) return;
        for (const auto& cell : mAlchemyShopUIList) cell->RefreshSellBtn();
        // TakeFreshOffers uses the same flag, so clearing it keeps a change already shown here
        // from being announced again.
        EternalManager::Instance->isRefresh = false;
    });
}

void EternalAlchemyShopWindow::OnOpenWindow() {
    std::vector<RoomPosPtr> offers = EternalManager::Instance->FindRoom(EternalRoom::Alchemy).GetPosList();
    // Fits the offers to the cells; missing ones become null and hide their cell.
    offers.resize(mAlchemyShopUIList.size());
    for (std::size_t i = 0; i < offers.size(); ++i) {
        PlaceX(&mAlchemyShopUIList[i]->object(), 0);
        mAlchemyShopUIList[i]->RefreshUI(offers[i]);
    }
    titleLabel->setText(JoinTitle(100000044, 100000031));
    row_.Reset();
    // Must follow the filling of the cells, as it arranges only active ones and closes the window
    // when there are none.
    RefreshAlchemyUIPos();
}

void EternalAlchemyShopWindow::RefreshAlchemyUIPos() {
    // Once a purchase has run its course this stays set, so price can remove cells on later calls
    // too.
    hasClick = hasClick || std::ranges::any_of(mAlchemyShopUIList, [](const auto& cell) { return cell->isBuyOver; });
    std::vector<Node*> shown;
    // With 100 stone and offers at 80 and 60, buying the first leaves 20, and the second is then
    // hidden.
    for (const auto& cell : mAlchemyShopUIList) {
        // One that is being stamped ends its motion first.
        if (hasClick && cell->mBuyBtn->active() && cell->ItemCost > EternalManager::Instance->SourceStone())
            cell->object().setActive(false);
        if (cell->object().active()) shown.push_back(&cell->object());
    }
    // Returning here keeps the row from being arranged with no cells.
    if (shown.empty()) return Close();
    row_.Arrange(shown);
}

void EternalAlchemyShopWindow::OnClickBlank() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
