#include "items/cards/partner_card_page.h"

#include "doors/campaign.h"
#include "doors/gear.h"
#include "doors/items.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

namespace card_page {

constexpr float leftOutOfSight = -850, parked = 100000;
constexpr int maxStars = 3, copiesForStar = 3;

bool canRaise(const PcardItemInfo& card) {
    return card.mItem && card.mItem->Value() < maxStars && card.mItem->count >= copiesForStar;
}

bool isSame(const PcardItemInfo& a, const PcardItemInfo& b) {
    return a.mItem && b.mItem && a.mItem->ConfigId() == b.mItem->ConfigId() && a.partnerid == b.partnerid;
}

}  // namespace card_page

DEFINE_VIEW(PartnerCardPage)

PartnerCardGrid& PartnerCardPage::gridUI(int grid) const {
    return *mListPartnerCardGroup[std::size_t(grid / gridsPerGroup)]
                ->mListPartnerCardGrid[std::size_t(grid % gridsPerGroup)];
}

void PartnerCardPage::OnInitPage() {
    for (int grid = 0; grid < cardGroups * gridsPerGroup; ++grid)
        gridUI(grid).actionOnClick = [this](int chosen) { OnClickOpenPartnerCardUI(chosen); };
    mScrollPartnerCard->WireCells<PartnerCardItemUI>([this](PartnerCardItemUI& cell) {
        cell.actionOnClick = [this](PcardItemInfo card) { OnClickSelectPartnerCard(card); };
        cell.actionDoubleClick = [this](PcardItemInfo card) {
            if (const auto tell = param_.callback2; tell && card.partnerid >= 1)
                tell(card.partnerid, card.mItem->ConfigId());
        };
    });
}

void PartnerCardPage::OnSetPageParams(const WndParam& param) {
    if (param.holds<Param>()) param_ = param.as<Param>();
}

void PartnerCardPage::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen +=
        team.actionPCReplace.add([this](int grid, int card, std::int64_t hero) { OnLoadPCReplace(grid, card, hero); });
    whileOpen += team.actionPCUpStar.add([this](int) { RefreshPCLeftPage(); });
    whileOpen += team.actionPCResolve.add([this](int fragments, int gold) { OnLoadPCResolve(fragments, gold); });
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshPCLeftPage(); });
    whileOpen += ShopManager::Instance->actionLoadCardContract.add([this] { RefreshPCLeftPage(); });
}

void PartnerCardPage::OnOpenPage() {
    PlaceY(&object(), 0);
    mTrRight->setActive(true);
    nowItem = {};
    OnOpenPartnerCard(nullptr);
}

void PartnerCardPage::OnOpenPartnerCard(const PartnerPtr& hero) {
    if (hero && param_.hero && hero->id != param_.hero->id) nowItem = {};
    if (hero) param_.hero = hero;
    RefreshPartnerCard();
    hasGrid() && IsCardGroupOpen(*param_.hero, nowGrid / gridsPerGroup) ? showGrid() : ShowPartnerCardLeft(false);
}

void PartnerCardPage::RefreshPartnerCard() {
    if (!param_.hero) return;
    int group = 0;
    for (const auto& one : mListPartnerCardGroup) one->SetPartnerInfo(param_.hero, group++);
}

void PartnerCardPage::OnClickOpenPartnerCardUI(int grid) {
    if (Door::CheckRoamMap(true)) return;
    if (grid == nowGrid) return ShowPartnerCardLeft(false);
    nowGrid = grid;
    nowItem = {};
    showGrid();
    index = 0;
    if (const auto tell = param_.callback) tell();
}

void PartnerCardPage::showGrid() {
    engine::ui::setParent(mTraPCSelectRight, &gridUI(nowGrid).object());
    mTraPCSelectRight->setActive(true);
    ShowPartnerCardLeft(true);
    RefreshPCLeftPage();
}

void PartnerCardPage::ShowPartnerCardLeft(bool show, std::function<void()> done) {
    if (!show) {
        nowGrid = -1;
        mTraPCSelectRight->setActive(false);
    }
    SlideX(mTraPartnerCardLeft, show ? 0 : card_page::leftOutOfSight, std::move(done));
}

void PartnerCardPage::CloseCardPage(bool move) {
    if (!move) {
        PlaceX(mTraPartnerCardLeft, card_page::leftOutOfSight);
        return ClosePage();
    }
    mTrRight->setActive(false);
    ShowPartnerCardLeft(false, [self = Handle(this)] {
        if (!self) return;
        PlaceY(&self->object(), card_page::parked);
        self->mTrRight->setActive(true);
    });
}

// ---- the candidates

void PartnerCardPage::RefreshPCLeftPage() {
    if (!hasGrid()) return;
    const PartnerInfo& hero = *param_.hero;
    const int group = nowGrid / gridsPerGroup;
    candidates_ = TeamManager::Instance->GetPCardItemInfo(hero.id, hero.GetCardID(group, nowGrid % gridsPerGroup));
    const auto kept =
        std::ranges::find_if(candidates_, [this](const auto& one) { return card_page::isSame(one, nowItem); });
    if (kept != candidates_.end()) {
        nowItem = *kept;
    } else if (candidates_.empty()) {
        nowItem = {};
    } else {
        if (index >= candidates_.size()) index = index == candidates_.size() ? index - 1 : 0;
        nowItem = candidates_[index];
    }
    mScrollPartnerCard->ShowList(candidates_);
    mTraPartnerCardNoCard->setActive(candidates_.empty());
    const bool open = IsCardGroupOpen(hero, group);
    mListPCBtn[0]->setActive(open && gridUI(nowGrid).GetItem());
    mListPCBtn[2]->setActive(open && !candidates_.empty());
    showChoice(open && card_page::canRaise(nowItem));
}

void PartnerCardPage::showChoice(bool canRaise) {
    MarkRow(mTraPartnerCardSelect, *mScrollPartnerCard,
            [this](const ScrollItem& item) { return card_page::isSame(*item.as<PcardItemInfo>(), nowItem); });
    mListPCBtn[1]->setActive(canRaise);
    float x = 448;
    for (std::size_t i = mListPCBtn.size(); i-- > 0;) {
        if (!mListPCBtn[i]->active()) continue;
        PlaceX(mListPCBtn[i].get(), x);
        x -= 90;
    }
}

void PartnerCardPage::OnClickSelectPartnerCard(const PcardItemInfo& card) {
    nowItem = card;
    const auto place = std::ranges::find(candidates_, card.mItem, &PcardItemInfo::mItem);
    if (card.partnerid == 0 && place != candidates_.end()) index = std::size_t(place - candidates_.begin());
    showChoice(card_page::canRaise(card));
}

void PartnerCardPage::ClickPCReplace() {
    GameUtils::PlaySound("click");
    if (!hasGrid() || !nowItem.mItem) return;
    PlayerRequests& requests = *TeamManager::Instance->requests;
    if (nowItem.partnerid == 0)
        requests.SendPCReplace(param_.hero->id, nowGrid, nowItem.mItem->ConfigId());
    else
        requests.SendPCReplaceOther({gridUI(nowGrid).GetItem(), param_.hero->id, nowGrid}, nowItem);
}

void PartnerCardPage::ClickPCReboard() {
    GameUtils::PlaySound("click");
    if (hasGrid()) TeamManager::Instance->requests->SendPCReplace(param_.hero->id, nowGrid, 0);
}

void PartnerCardPage::ClickPCUpStar() {
    GameUtils::PlaySound("click");
    if (nowItem.mItem && nowItem.mItem->Value() < card_page::maxStars) Door::OpenCardUpStar(nowItem.mItem->ConfigId());
}

void PartnerCardPage::ClickPCConvert() {
    GameUtils::PlaySound("click");
    if (!hasGrid()) return;
    const std::vector<int> cards = param_.hero->GetCards(nowGrid / gridsPerGroup, nowGrid % gridsPerGroup);
    if (cards.empty()) return;
    const int best = std::ranges::min(cards, {}, [](int id) { return std::pair(-row<BagItemData>(id)->quality, id); });
    Door::OpenItem(ItemInfo::NewItemInfo(best, 1));
}

void PartnerCardPage::ClickClosePartnerCardLeft() {
    GameUtils::PlaySound("click");
    ShowPartnerCardLeft(false);
}

// ---- answers

void PartnerCardPage::OnLoadPCReplace(int grid, int card, std::int64_t hero) {
    const bool gained = param_.hero && hero == param_.hero->id && card > 0;
    if (gained && grid >= 0 && grid < cardGroups * gridsPerGroup) gridUI(grid).ShowStarEffect();
    RefreshPartnerCard();
    RefreshPCLeftPage();
}

void PartnerCardPage::OnLoadPCResolve(int fragments, int gold) {
    constexpr int fragmentItem = 2001, goldItem = 70;
    Prizes prizes;
    if (const ItemPtr item = ItemInfo::NewItemInfo(fragmentItem, fragments)) prizes.items.push_back(item);
    if (const ItemPtr item = gold > 0 ? ItemInfo::NewItemInfo(goldItem, gold) : nullptr) prizes.items.push_back(item);
    ShowPrize(std::move(prizes));
    RefreshPCLeftPage();
}

}  // namespace game
