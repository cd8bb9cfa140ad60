#include "modes/kingdom/war/pages/kingdom_war_spoil_page.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "kit/dates.h"
#include "model/item/item_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "modes/kingdom/war/kingdom_spoils.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "shops/pages/goods_cell.h"
#include "shops/shop_goods.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

KingdomSpoils& spoils() { return *KingdomManager::Instance->spoils; }
std::string wishesLeft() { return engine::join(spoils().WishesLeft(), "/", spoils().GetWantCount().wishes); }

}  // namespace

DEFINE_VIEW(KingdomSpoilsUI)
DEFINE_VIEW(KingdomSpoilsTipUI)
DEFINE_VIEW(KingdomSpoilsTip)
DEFINE_VIEW(KingdomWarSpoilPage)

// ---- cells

void KingdomSpoilsUI::OnShow(const ItemInfoPtr& item) {
    mSprIcon->setSprite(item->Icon());
    mSprRare->setSprite(item->QualityIcon());
    mLabNum->setText(item->Count() == 0 ? "[ff3939]0[-]" : std::to_string(item->Count()));
}

void KingdomSpoilsUI::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClickItem) actionClickItem(Data());
}

void KingdomSpoilsTipUI::OnShow(const NFMsg::KingdomWant& wish) {
    mLabRank->setText(CurIndex() + 1);
    mLabName->setText(engine::literal(wish.player_name));
    mLabPoint->setText(wish.point);
    mSprBk->setSprite(MemberRowSprite(wish.player_name));
}

// ---- the wishes for one item

void KingdomSpoilsTip::BringBack() {
    object().setActive(false);
    if (config != 0) spoils().QueryItem(config);
}

void KingdomSpoilsTip::SetSpoils(int item, std::vector<NFMsg::KingdomWant> wishes) {
    object().setActive(true);
    config = item;
    players = std::move(wishes);
    show(true);
}

void KingdomSpoilsTip::RefreshCount(int item, int points) {
    if (item != config) return;
    players.push_back({.point = points, .player_name = TeamManager::Instance->name});
    show(false);
}

void KingdomSpoilsTip::show(bool fromStart) {
    constexpr int wishText = 410277;
    mLabBtn->setText(GameUtils::WithNote(LanguageManager::GetLanguage(wishText), wishesLeft()));
    std::ranges::stable_sort(players, std::greater(), &NFMsg::KingdomWant::point);
    mScroll->ShowList(players, fromStart);
}

void KingdomSpoilsTip::OnClickWant() {
    constexpr int noWishesLeft = 3147;
    GameUtils::PlaySound("click");
    if (config == 0) return;
    spoils().WishesLeft() > 0 ? spoils().WantItem(config) : GameNotice::ShowNotcie(noWishesLeft);
}

void KingdomSpoilsTip::OnClickClose() {
    GameUtils::PlaySound("click");
    config = 0;
    object().setActive(false);
}

// ---- the page

void KingdomWarSpoilPage::OnInitPage() {
    SplitPage::OnInitPage();
    mScroll->WireCells<KingdomSpoilsUI>([this](KingdomSpoilsUI& cell) {
        cell.actionClickItem = [this](const ItemInfoPtr& item) {
            const bool drops = item->ConfigId() == chosen_.id();
            chosen_ = drops ? 0 : item->ConfigId();
            show(drops ? nullptr : item);
        };
    });
}

void KingdomWarSpoilPage::OnRegisterEvent() {
    whileOpen += spoils().actionLoadKingdomItem.add([this] { OnLoadKingdomItem(); });
    whileOpen += spoils().actionQueryItemWant.add([this](const NFMsg::QueryKingdomWantItemAck& ack) {
        if (ack.config == chosen_.id()) mTip->SetSpoils(ack.config, ack.players);
    });
    whileOpen += spoils().actionSetWantItem.add([this](int item, int points) {
        mTip->RefreshCount(item, points);
        RefreshCount();
    });
}

void KingdomWarSpoilPage::OnOpenPage() {
    SplitPage::OnOpenPage();
    if (!IsRecovery()) mScroll->ResetPosition();
    mTrNoItem->setActive(false);
    spoils().LoadItemList();
    mTip->BringBack();  // after the wishes that are left
}

void KingdomWarSpoilPage::OnLoadKingdomItem() {
    constexpr int nextRefresh = 410276;
    mLabTime->setText(LanguageManager::GetLanguage(nextRefresh, DateTimeText(spoils().spoil_time)));
    std::vector<ItemInfoPtr> pool;
    for (const NFMsg::MsgRewardItem& one : spoils().mListSpoilsItem)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(one.config, one.num)) pool.push_back(std::move(item));
    std::ranges::sort(pool, {},
                      [](const ItemInfoPtr& item) { return std::pair(-int(item->Quality()), item->ConfigId()); });
    mScroll->ShowList(pool, false);
    mTrNoItem->setActive(pool.empty());
    show(chosen_.In(pool, &ItemInfo::ConfigId));
    RefreshCount();
}

void KingdomWarSpoilPage::RefreshCount() {
    constexpr int wishesText = 410287;
    int ofLastBand = 0;
    for (const auto& band : LoaderManager::Instance->GetAllConfigData<KingdomWarRewardData>()) ofLastBand = band.appeal;
    mLabBtn->setText(LanguageManager::GetLanguage(wishesText) + wishesLeft());
    mTrTip->setActive(spoils().GetWantCount().wishes < ofLastBand);
    PlaceX(mTrTip, float(mLabBtn->width() + 56));
}

void KingdomWarSpoilPage::show(const ItemInfoPtr& item) {
    MarkRow(mTrSelect, *mScroll, [item](const ScrollItem& entry) { return item && entry == ScrollItem(item); });
    ShowRightHalf(bool(item));
    if (!item) return;
    const ShopGoods asGoods({0, item->ConfigId(), 0, AttributeName::gold}, 0);
    ShowGoodsIcon({mSprIcon, mSprIconFrame, mSprRare}, asGoods);
    labName->setText(item->Name());
    labDes->setText(item->Des());
    mLabType->setText(item->Count());
}

void KingdomWarSpoilPage::OnClickWant() {
    GameUtils::PlaySound("click");
    if (chosen_.id()) spoils().QueryItem(chosen_.id());
}

void KingdomWarSpoilPage::OnClickTip() {
    GameUtils::PlaySound("click");
    if (const int missing = spoils().GetWantCount().prestigeForMore; missing >= 1)
        UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(LanguageManager::GetLanguage(410288),
                                                                  LanguageManager::GetLanguage(410289, missing));
}

void KingdomWarSpoilPage::OnClickTip2() { ShowHelp(45017, 45018); }

}  // namespace game
