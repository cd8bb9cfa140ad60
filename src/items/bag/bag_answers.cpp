// How the open bag follows the player's store, and shows what using and decomposing gave.
#include "content/attribute_texts.h"
#include "doors/gear.h"
#include "doors/seasonal.h"
#include "items/bag/bag_window.h"
#include "items/cards/search_card_window.h"
#include "kit/rewards/treasure_window.h"
#include "model/item/property_icon_info.h"
#include "model/item/rune_item_info.h"
#include "player/prizes.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/common.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"

namespace game {

namespace {

constexpr int decomposedTitle = 410168;

std::vector<ItemInfoPtr> itemsToShow(const std::vector<NFMsg::MsgRewardItem>& rewards) {
    std::vector<ItemInfoPtr> items;
    for (const NFMsg::MsgRewardItem& one : rewards)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(one)) items.push_back(std::move(item));
    return items;
}

void showInPopUp(const std::vector<NFMsg::MsgRewardItem>& rewards) {
    if (const auto items = itemsToShow(rewards); !items.empty()) ShowPrize(Prizes{{items.begin(), items.end()}});
}

void showInChest(const std::vector<NFMsg::MsgRewardItem>& rewards) {
    if (const auto items = itemsToShow(rewards); !items.empty())
        UIManager::Instance()->OpenWindowByParam<TreasureWindow>({items});
}

IconPtr amountOf(AttributeName currency, int amount) { return std::make_shared<PropertyIconInfo>(currency, amount); }

}  // namespace

void BagWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr& item, int) { OnItemUpdate(*item); });
    whileOpen += team.runes->actionRuneUpdate.add([this](const RunePtr& rune, bool) { OnRuneUpdate(*rune); });
    whileOpen += team.actionResetClearData.add([this](bool) { mItemFrameAction.FireAction(); });
    whileOpen += team.actionTeamPropertyChange.add(
        [this](AttributeName attribute, int, int) { OnTeamPropertyChange(attribute); });

    whileOpen += Door::OnSpringGift(showInChest);
    whileOpen += team.runes->actionRuneSell.add(showInPopUp);
    whileOpen += team.actionPCResolve.add([this](int cardPoints, int gold) { OnPCResolve(cardPoints, gold); });
    whileOpen += team.actionPartnerResolve.add([](int soulPoints) {
        ShowPrize({{amountOf(AttributeName::soul_point, soulPoints)}, decomposedTitle});
    });
}

void BagWindow::OnItemUpdate(const ItemInfo& item) {
    mItemFrameAction.FireAction();
    if (item.id != item_) return;
    const ItemInfoPtr now = TeamManager::Instance->GetItem(item_);
    if (!now || now->count < 1) item_ = 0;
    ShowTip();
}

void BagWindow::OnRuneUpdate(const RuneItemInfo& rune) {
    mItemFrameAction.FireAction();
    if (Tab() != BagItemType::rune || rune_ != rune.ID) return;
    ShowTip();
    SearchCardWindow::Hide();
}

void BagWindow::OnPCResolve(int cardPoints, int gold) {
    constexpr std::size_t cardsInView = 23;
    RefreshScroll();
    SearchCardWindow::Hide();
    if (Tab() == BagItemType::partnercard && mScrollItem->IsEnd())
        mScrollItem->items().size() > cardsInView ? mScrollItem->ToEnd() : mScrollItem->ResetPosition();
    Prizes prizes{{amountOf(AttributeName::card_point, cardPoints)}, decomposedTitle};
    if (gold >= 1) prizes.items.push_back(amountOf(AttributeName::gold, gold));
    ShowPrize(std::move(prizes));
}

void BagWindow::OnTeamPropertyChange(AttributeName attribute) {
    constexpr int willPotion = 9;
    if (attribute != AttributeName::will || !std::exchange(trItemTip->useWill, false) || GameNotice::StopNotice())
        return;
    if (const ItemPtr potion = ItemInfo::NewItemInfo(willPotion, 1))
        GameNotice::ShowAchieve({.icon = GameUtils::GetAttributeIcon(attribute),
                                 .name = GameUtils::GetAttributeName(attribute),
                                 .count = potion->Value(),
                                 .qtype = GameUtils::GetAttributeQuality(attribute),
                                 .itemtype = ItemSubType::Reward});
}

}  // namespace game
