/*
 * Draws one market position in one of two states: locked with its price, or open with its good.
 * `RefreshUI` picks the state from the number of positions the player has and passes on to the
 * drawing methods, which all read `info`. A good is also checked against the equipment of the
 * player's heroes to decide on the useful mark. Clicks on the position go to the owner's callback,
 * while the card search opens its own window.
 */
#include "shops/market/market_item_ui.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "doors/items.h"
#include "engine/scene/tween.h"
#include "engine/ui/screen.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "shops/pages/goods_cell.h"
#include "shops/shop_infos.h"
#include "ui/my_window.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MarketItemUI)

namespace {

// Slots count from 1, the initial equipment from 0. An empty slot lacks only its initial piece. A
// filled one looks at the recipe of the next piece and lacks a material while the player holds too
// few: with 3 needed, 2 in the bag is a lack and 3 is not.
bool slotLacks(const PartnerInfo& hero, int slot, int item) {
    const EquipPtr worn = hero.GetEquip(slot);
    if (!worn) return slot <= std::ssize(hero.InitEquips()) && hero.InitEquips()[std::size_t(slot - 1)] == item;
    const EquipPtr next = worn->NextCombin() > 0 ? EquipItemInfo::NewEquipItemInfo(worn->NextCombin()) : nullptr;
    const auto* recipe = next ? row<BagCombinData>(next->BagCombin()) : nullptr;
    return recipe && std::ranges::any_of(recipe->protectMats, [item](const IntPair& material) {
               return material.first == item && TeamManager::Instance->GetItemCountByConfigID(item) < material.second;
           });
}

}  // namespace

bool IsMarketPosLocked(int pos) { return pos > TeamManager::Instance->MarketPosCount(); }

const MarketPosData* MarketPosPrice(int pos) {
    // Price rows start after the free positions: position 6 reads row 1, position 7 row 2.
    constexpr int freePositions = 5;
    return row<MarketPosData>(pos - freePositions);
}

bool IsUsefulGood(int item) {
    constexpr int slots = 6;
    // The search ends at the first slot that lacks the item; an item that no hero needs costs a
    // pass over all heroes and slots.
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList())
        for (int slot = 1; slot <= slots; ++slot)
            if (slotLacks(*hero, slot, item)) return true;
    return false;
}

void MarketItemUI::RefreshUI() {
    if (!info) return;
    const bool locked = IsMarketPosLocked(info->Pos());
    mTrUnlock->setActive(locked);
    mTrItem->setActive(!locked);
    mTrNone->setActive(!locked && info->IsEmpty());
    mSprBk->setSprite(locked ? "js-dk2" : "js-dk1");
    // A sold-out good is still drawn in full, with `mTrNone` shown as well.
    locked ? ShowLock() : ShowGood();
}

void MarketItemUI::ShowLock() {
    const MarketPosData* price = MarketPosPrice(info->Pos());
    // A position that can't be bought disappears as a whole.
    if (!price) return object().setActive(false);
    unlockLabel->setText(LanguageManager::GetLanguage(1) + LanguageManager::GetLanguage(2));
    mLabUnlockCost->setText(price->price);
    mSprUnlock->setSprite(
        GameUtils::GetAttributeIcon(price->priceType == 1 ? AttributeName::gold : AttributeName::money));
}

void MarketItemUI::ShowGood() {
    mLabName->setText(info->Name());
    mLabName->setColor(GameUtils::GetQualityColor(info->Quality()));
    // A single piece shows no number.
    mLabNum->object().setActive(info->ItemCount() != 1);
    mLabNum->setText(info->ItemCount());
    ShowDiscount(mSprDiscount, mLabDidd, info->Discount());
    mSprCostType->setSprite(GameUtils::GetAttributeIcon(info->PriceType()));
    mLabCost->setText(info->Price());
    ShowIcon();
    mTrLevelUpFlag->setActive(IsUsefulGood(info->ItemID()));
}

void MarketItemUI::ShowIcon() {
    const bool card = info->ItemType() == ItemSubType::PartnerCard;
    // Sprite names are built from this number, so a quality below 1 is raised to 1.
    const int quality = std::max(1, int(info->Quality()));
    mTrGoldCard->setActive(card);
    // The plain sprites and the card node exclude each other, and both are set each time because
    // the same view may change from one kind of good to the other.
    for (Sprite* plain : {mSprIcon.get(), mSprRare.get(), mSprIconFrame.get()}) plain->object().setActive(!card);
    if (card) {
        mSprCardIcon->setSprite(info->Icon());
        mSprCardRare->setSprite(engine::join("yp-k", quality));
        mSprCardStar->setSprite(engine::join("yp-x", std::max(1, info->Value())));
        // Takes its size from the sprite, so it must come after the sprite is set.
        mSprCardStar->setNaturalSize();
    } else {
        mSprIcon->setSprite(info->Icon());
        mSprRare->setSprite(engine::join(info->ItemType() == ItemSubType::Partner ? "qiyue-k" : "zbk-", quality));
        mSprIconFrame->setSprite(info->IconFrame());
    }
}

void MarketItemUI::TurnUp() {
    constexpr float halfTurn = 0.3f;  // seconds
    Node& card = mSprBk->object();
    // Stops a turn still under way, or two rotations would pull at the same node.
    engine::tween::kill(card);
    // At 90 degrees the card is edge-on, so the change of content can't be seen; the way back
    // brings the whole turn to 0.6 seconds. `info` is read at that midpoint, not when the turn
    // starts.
    engine::tween::rotateLocal(card, engine::fromEuler({0, 90, 0}), halfTurn).done([this, &card] {
        RefreshUI();
        engine::tween::rotateLocal(card, engine::fromEuler(Vec3(0)), halfTurn);
    });
}

void MarketItemUI::OnClickItem() {
    GameUtils::PlaySound("click");
    // Locked and sold-out positions are reported too, so the receiver has to tell them apart.
    if (actionClickItem && info) actionClickItem(info);
}

void MarketItemUI::OnClickSearchCard() {
    GameUtils::PlaySound("click");
    if (!info || info->ItemType() != ItemSubType::PartnerCard) return;
    const ui::Touch* touch = ui::currentTouch();
    // True for a touch in the right half, the middle included: at width 1000, x = 500 counts.
    // Without a touch it is false.
    Door::OpenSearchCard(object().getInParents<MyWindow>(), info->ItemID(),
                         touch && touch->position.x * 2 >= float(ui::screen().width));
}

}  // namespace game
