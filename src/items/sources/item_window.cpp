#include "items/sources/item_window.h"

#include "content/language_manager.h"
#include "doors/items.h"
#include "doors/shops.h"
#include "items/sources/shop_sources.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "player/player_requests.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ItemWindow)

namespace {

constexpr float rightShown = -50, rightHidden = 646, leftShown = 220, leftHidden = -410;

bool isUsable(const ItemInfo& item) {
    return item.ItemType() == ItemSubType::Reward || item.ItemType() == ItemSubType::Gift;
}

int ownedCount(const ItemInfo& item) {
    const TeamManager& team = *TeamManager::Instance;
    if (item.ItemType() == ItemSubType::Attribute) return team.GetTeamAttribute(item.Attribute());  // stamina, say
    if (item.ItemType() != ItemSubType::Rune) return team.GetItemCountByConfigID(item.ConfigId());
    return team.runes->GetRuneCount([&](const RuneItemInfo& rune) { return rune.ItemConfig() == item.ConfigId(); });
}

}  // namespace

void Door::OpenItem(const ItemPtr& item) {
    if (item) UIManager::Instance()->OpenWindowByParam<ItemWindow>({item});
}

void ItemWindow::OnSetWndParamList(const WndParam& param) {
    const Param given = param.holds<ItemPtr>() ? Param{param.as<ItemPtr>()} : param.as<Param>();
    mItemInfo = std::dynamic_pointer_cast<const ItemInfo>(given.item);
    level_ = given.level;
}

WndParam ItemWindow::OnGetWndParamList() const { return Param{mItemInfo, level_}; }

void ItemWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshCount(); });
    whileOpen += Door::OnLevelsChanged([this] {
        for (const auto& cell : mItemEventUIList) cell->RefreshLevel();
    });
    for (const ShopType shop : {ShopType::GShop, ShopType::CardContract})
        whileOpen += Door::OnShopLoaded(shop, [this] { RefreshUI(); });
    for (const ShopType shop : {ShopType::ArenaShop, ShopType::Market})
        whileOpen += Door::OnShopLoaded(shop, [this] { mItemFrameAction.FireAction(); });
    whileOpen += Door::OnBraveLoaded([this] { mItemFrameAction.FireAction(); });
}

void ItemWindow::OnOpenWindow() {
    if (mItemInfo) {
        showItem();
        if (!mItemInfo->LinkBrave().empty()) Door::QueryBrave();
        QueryGoodsOf(*mItemInfo);
        RefreshUI();
    }
    SlideX(mTrRightPage, rightShown);
    level_ ? showLevel(level_) : PlaceX(mTrLeftPage, leftHidden);
}

void ItemWindow::showItem() {
    mLabName->setText(mItemInfo->Name());
    mItemUI->SetFinalItemUI(mItemInfo, 0);
    mItemUI->mBoxCollider->setEnabled(false);
    if (mItemInfo->ItemType() != ItemSubType::Rune) return;
    mItemUI->sprRare->setSprite("zbk-5");  // a kind of rune has neither quality nor slot
    mItemUI->sprIconFrame->setSprite(mItemInfo->IconFrame());
}

void ItemWindow::RefreshCount() {
    constexpr int owned = 141;
    if (mItemInfo) mLabCount->setText(LanguageManager::GetLanguage(owned, ownedCount(*mItemInfo)));
}

void ItemWindow::RefreshUI() {
    if (!mItemInfo) return;
    RefreshCount();
    mTrUse->setActive(isUsable(*mItemInfo) && ownedCount(*mItemInfo) > 0 &&
                      mItemInfo->ConfigId() != GameParamData::Instance.partnerCoin);

    std::vector<ItemSource> sources = SourcesOf(*mItemInfo);
    for (const ItemSource& source : sources)
        if (const auto* level = std::get_if<LevelSource>(&source); level && level->open && level->star == 0)
            Door::QueryChapterOfLevel(level->id);  // its stars may only not be known yet
    SortSources(sources);
    GameUtils::RefreshCells<ItemEventUI>(
        *this, mGrid, sources.size(), mItemEventUIList, 1,
        [&](ItemEventUI& cell, std::size_t i) { cell.SetSource(sources[i]); },
        [this](ItemEventUI& cell) {
            cell.actionClickEvent = [this](const ItemSource& source) { OnClickEvent(source); };
            cell.IsSelect = [this](const LevelSource& level) { return level.id == level_; };
        });
    mScroll->reset();
}

void ItemWindow::OnClickEvent(const ItemSource& source) {
    if (const auto* level = std::get_if<LevelSource>(&source); level && MayEnter(*level)) showLevel(level->id);
    if (const auto* trial = std::get_if<TrialSource>(&source)) GoToTrial(*trial);
    if (const auto* run = std::get_if<MercenarySource>(&source)) GoToMercenary(run->difficulty);
    if (const auto* shop = std::get_if<ShopEntry>(&source); shop && mItemInfo) GoToShop(shop->type, *mItemInfo);
}

void ItemWindow::showLevel(int level) {
    level_ = level;
    for (const auto& cell : mItemEventUIList) cell->RefreshSelect();
    Door::ShowLevelPanel(*this, *mTrLeftPage, level);
    SlideX(mTrLeftPage, leftShown);
}

void ItemWindow::OnClickUse() {
    constexpr int notEnough = 3035;
    GameUtils::PlaySound("click");
    if (!mItemInfo || !isUsable(*mItemInfo)) return;
    TeamManager& team = *TeamManager::Instance;
    const ItemInfoPtr stack = team.GetItemByConfigID(mItemInfo->ConfigId());
    stack ? team.requests->UseItem(stack->id, 1) : GameNotice::ShowNotcie(notEnough, mItemInfo->Name());
}

void ItemWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    SlideX(mTrLeftPage, leftHidden);
    SlideX(mTrRightPage, rightHidden, [self = Handle(this)] {
        if (self) self->Close();
    });
}

}  // namespace game
