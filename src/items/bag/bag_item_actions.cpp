// What the buttons of the bag's panel do.
#include "doors/campaign.h"
#include "doors/gear.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "items/bag/bag_item_panel.h"
#include "items/bag/decomposition.h"
#include "items/cards/search_card_window.h"
#include "items/use/item_use_window.h"
#include "items/use/use_selectable_item_window.h"
#include "kit/unlocks.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "player/player_requests.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

void BagItemPanel::askCount(const ItemInfo& item, Counted counted) {
    ItemUseWindow::Param param{.id = item.id};
    if (counted)
        param.okCallback = [self = Handle(this), counted](std::int64_t id, int count) {
            if (const ItemInfoPtr stack = TeamManager::Instance->GetItem(id); stack && self) counted(*stack, count);
        };
    UIManager::Instance()->OpenWindowByParam<ItemUseWindow>(std::move(param));
}

void BagItemPanel::OnClickUseItem() {
    constexpr int transferScroll = 8, tavernPage = 1, levelTooLow = 3352;
    GameUtils::PlaySound("click");
    const ItemInfoPtr item = shown_.item;
    if (!item) return;
    if (item->ConfigId() == GameParamData::Instance.partnerCoin) {
        if (!Door::CheckRoamMap(true) && CheckUnlocked(FunType::pubshop)) Door::OpenPartnerShop(tavernPage);
    } else if (item->ConfigId() == voucher) {
        askCount(*item);
    } else if (item->ConfigId() == transferScroll) {
        Door::OpenPartnerDivert();
    } else if (item->ItemType() == ItemSubType::RuneDrawing) {
        if (TeamManager::Instance->Level() < GameParamData::Instance.openRedRune)
            return GameNotice::ShowNotcie(levelTooLow);
        Door::OpenRuneCombin(item);
    } else if (item->ItemType() == ItemSubType::MatPacket) {
        UIManager::Instance()->OpenWindowByParam<UseSelectableItemWindow>(item);
    } else {
        useStack(*item);
    }
}

void BagItemPanel::useStack(const ItemInfo& item) {
    if (item.BatchUse() >= 2) return askCount(item);
    if (item.ItemType() == ItemSubType::Reward && item.Attribute() == AttributeName::will) useWill = true;
    UseStack(item, 1);
}

void BagItemPanel::OnClickSellItem() {
    if (!shown_.item || Door::CheckRoamMap(true)) return;
    const auto sell = [](const ItemInfo& stack, int count) {
        GameUtils::PlaySound("ui_buy");
        TeamManager::Instance->requests->SellItem(stack.id, count);
    };
    if (shown_.item->BatchUse() < 1) return sell(*shown_.item, 1);
    GameUtils::PlaySound("ui_buy");
    askCount(*shown_.item, sell);
}

void BagItemPanel::OnClickCardUp() {
    constexpr int cardsForAStar = 3, notEnough = 3035;
    GameUtils::PlaySound("click");
    const ItemInfoPtr card = shown_.item;
    if (!card || Door::CheckRoamMap(true) || card->Value() >= maxCardStars) return;
    if (card->count < cardsForAStar) return GameNotice::ShowNotcie(notEnough, card->Name());
    Door::OpenCardUpStar(card->ConfigId());
    SearchCardWindow::Hide();
}

void BagItemPanel::OnClickPartnerCardCheckBtn() {
    GameUtils::PlaySound("click");
    if (shown_.item) Door::OpenSearchCard(object().getInParents<MyWindow>(), shown_.item->ConfigId(), true);
}

void BagItemPanel::decompose(const ItemInfo& stack, int count) {
    const auto sent = [self = Handle(this), config = stack.ConfigId()] {
        if (self) self->actionStackDecomposed(config);
    };
    stack.ItemType() == ItemSubType::Partner ? DecomposeContracts(stack, count, sent)
                                             : DecomposeCards(stack, count, sent);
}

void BagItemPanel::OnClickSellPartner() {
    GameUtils::PlaySound("click");
    if (shown_.item) askCount(*shown_.item, std::bind_front(&BagItemPanel::decompose, this));
}

void BagItemPanel::OnClickCardFenjie() {
    GameUtils::PlaySound("click");
    if (!shown_.item) return;
    if (shown_.item->BatchUse() < 1) return decompose(*shown_.item, 1);
    askCount(*shown_.item, std::bind_front(&BagItemPanel::decompose, this));
}

void BagItemPanel::OnClickLockRune() {
    GameUtils::PlaySound("click");
    if (shown_.rune) TeamManager::Instance->runes->RuneLock(shown_.rune->ID);
}

void BagItemPanel::OnClickOneRuneFenjie() {
    GameUtils::PlaySound("click");
    if (!shown_.rune) return;
    DecomposeRune(*shown_.rune, [self = Handle(this)] {
        if (self) self->actionRuneDecomposed();
    });
}

}  // namespace game
