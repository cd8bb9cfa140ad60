#include "shops/store/store_gift_page.h"

#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/gift_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "ui/motion/curve.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(StoreGiftPage)

namespace {

// False: the player is told why not.
bool mayBuyPack(const GiftInfo& gift, int choice) {
    constexpr int levelTooLow = 3029, noneLeft = 3016, chooseCareer = 3042, chooseRune = 3287;
    const TeamManager& team = *TeamManager::Instance;
    if (team.Level() < gift.Data().needLevel)
        GameNotice::ShowNotcie(levelTooLow);
    else if (gift.LeftCount() == 0)
        GameNotice::ShowNotcie(noneLeft);
    else if (team.Money() < gift.Data().needMoney)
        GameUtils::OnCurrencyNotEnough(AttributeName::money);
    else if (gift.ConfigID() == GiftPack::careerContracts && choice == 0)
        GameNotice::ShowNotcie(chooseCareer);
    else if (gift.ConfigID() == GiftPack::rune && !row<BagItemData>(choice))
        GameNotice::ShowNotcie(chooseRune);
    else
        return true;
    return false;
}

}  // namespace

void StoreGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionGiftInfoUpdate.add([this](const GiftPtr&) { ShowPacks(); });
}

void StoreGiftPage::OnOpenPage() {
    TeamManager::Instance->requests->GiftQuery();
    mTrArrow->setActive(false);
    if (!IsRecovery())
        for (const auto& cell : mListGiftUI) cell->ReSetCareer();
    ShowPacks();
    ScrollToPack();
}

void StoreGiftPage::OnClosePage() { Curve::RemoverCurve(mCureGift); }

void StoreGiftPage::ShowPacks() {
    std::vector<GiftPtr> packs = TeamManager::Instance->GetAllGift();
    std::ranges::sort(packs, {}, [](const GiftPtr& pack) { return std::pair(pack->Data().sort, pack->ConfigID()); });
    GameUtils::RefreshCells<GiftUI>(
        *this, mGridGift, packs.size(), mListGiftUI, 1,
        [&](GiftUI& cell, std::size_t i) { cell.SetData(*this, packs[i]); },
        [this](GiftUI& cell) { cell.actionLickGift = [this](const GiftPtr& gift, int choice) { Buy(gift, choice); }; });
}

void StoreGiftPage::ScrollToPack() {
    static const std::map<int, float> farPacks{{4, -780}, {5, -500}, {6, -1070}, {7, -1372}, {8, -1372}};
    mScrollGift->reset();
    const auto far = farPacks.find(giftIndex);
    if (far == farPacks.end()) return PointAtPack();
    mCureGift = Curve::StartCurve(
        &object(), Ease::Type::Linear, mScrollGift->object().localPosition().x, far->second, 1,
        [this](float x) {
            mScrollGift->moveBy({x - mScrollGift->object().localPosition().x, 0});
            mScrollGift->restrict(true);
        },
        [this] { PointAtPack(); });
}

void StoreGiftPage::PointAtPack() {
    if (giftIndex < 1 || giftIndex > int(mListGiftUI.size())) return;
    for (const auto& cell : mListGiftUI) {
        if (cell->Id() != giftIndex) continue;
        engine::ui::setParent(mTrArrow, &cell->object());
        mTrArrow->setActive(true);
    }
}

void StoreGiftPage::Buy(const GiftPtr& gift, int choice) {
    giftIndex = 0;
    const bool allowed = mayBuyPack(*gift, choice);
    GameUtils::PlaySound(allowed ? "ui_buy" : "click");
    if (!allowed) return;
    const int id = gift->ConfigID();
    mTrArrow->setActive(false);
    TeamManager::Instance->requests->BuyGift(id, id == GiftPack::rune ? row<BagItemData>(choice)->value : choice);
    if (id == GiftPack::careerContracts || id == GiftPack::heroCards || id == GiftPack::rune)
        GameNotice::HoldToastsForAnswer();
}

}  // namespace game
