/*
 * Draws the cells of the hero book. PartnerBookItemUI receives an entry that holds just a kind and
 * a config id, looks up the player's hero or the table row for it, and passes that to the matching
 * inner view. Each inner view remembers what it was last given, and its click handlers act on
 * that, so RefreshUI has to run before a click can arrive.
 */
#include "hero/book/book_cells.h"

#include "content/hero_lookups.h"
#include "doors/campaign.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "engine/base/log.h"
#include "kit/heroes/hero_badges.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(UnlockedBookUI)
DEFINE_VIEW(LockedBookUI)
DEFINE_VIEW(PartnerBookItemUI)

void UnlockedBookUI::RefreshUI(const PartnerPtr& shown) {
    // Has to be set before ShowEquips and ShowRunes, which read the hero from this field and not
    // from a parameter.
    mPartner = shown;
    const PartnerInfo& hero = *shown;
    HeroHead{sprIcon, sprRare, mSprUpRare, labName}.Show(hero);
    labLevel->setText(hero.Level());
    mTrStarUp->setActive(hero.CanStarUp() || hero.CanAbilityUp() || hero.CanJJ() || hero.GetCardCanUp() ||
                         hero.CanFateUp() || hero.CanGetGrowReward());
    sprStar->setSprite(engine::join("ybtx-x", hero.Star()));
    sprStar->setNaturalSize();
    GameUtils::ShowCareerRaces(mRaces, {}, hero);
    ShowEquips();
    ShowRunes();
}

void UnlockedBookUI::ShowEquips() {
    for (std::size_t i = 0; i < equips.size(); ++i) {
        // Equipment slots count from 1 and the widget lists from 0, so equips[0] shows slot 1.
        const int slot = int(i) + 1;
        const EquipPtr worn = mPartner->GetEquip(slot);
        equips[i]->setSprite(worn ? worn->Icon() : "");
        equipRares.at(i)->setSprite(worn ? worn->QualityIcon() : "yb-zbdk");
        equipRares[i]->setSize(worn ? 45 : 42, worn ? 45 : 42);
        // The two marks exclude each other: adding needs an empty slot, combining needs a worn
        // item.
        mTrAddList.at(i)->setActive(!worn && mPartner->CanAddEquip(slot));
        mTrCombinList.at(i)->setActive(worn && mPartner->CanCombin(*worn));
    }
}

void UnlockedBookUI::ShowRunes() {
    const RuneStore::Suit suit = TeamManager::Instance->runes->GetRuneSuitByPartner(mPartner->id);
    // Both a suit without an item and an item without a table row end in null here, which hides
    // the rune and skips the rest.
    const auto* rune = suit.item ? row<BagItemData>(suit.item) : nullptr;
    mSprRune->object().setActive(rune != nullptr);
    if (!rune) return;
    mSprRune->setSprite(engine::join("fs-", rune->value));
    mLabRune->setText(suit.count);
}

void UnlockedBookUI::OnClickItem() {
    GameUtils::PlaySound("click");
    Door::OpenPartner(mPartner);
}

void LockedBookUI::RefreshUI(const PartnerData& data) {
    // Keeps the address of the row, not a copy, so the row must outlive this view's use of it.
    mPartnerData = &data;
    labName->setText(GameUtils::GetPartnerName(data.id));
    labName->setColor(GameUtils::GetQualityColor(QualityType(data.quality)));
    sprIcon->setSprite(GameUtils::GetPartnerIcon(data.id));
    sprRare->setSprite(GameUtils::GetPartnerIconFrame(data.id));
    // Lights as many stars as the hero would start with: for 3, the nodes 0, 1 and 2 are on and
    // the other two off.
    for (std::size_t i = 0; i < sprStars.size(); ++i) sprStars[i]->setActive(int(i) < InitialStars(data.quality));
    const ContractProgress contracts(TeamManager::Instance->GetItemCountByConfigID(data.partnerContract),
                                     ContractsToSummon(data.quality));
    labExp->setText(contracts.Text());
    sliExp->setValue(contracts.Share());
    // The summon button appears only with enough contracts. OnClickUnlock doesn't check again.
    trBtn->setActive(contracts.Enough());
    if (const ModelPtr model = ModelInfo::NewModelInfo(data.modelID)) GameUtils::ShowCareerRaces(mRaces, {}, *model);
}

void LockedBookUI::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    // The player has no such hero, so one is built from the config at its initial stars to have
    // something to show.
    Door::OpenPartner(PartnerInfo::NewConfigPartner(mPartnerData->id, InitialStars(mPartnerData->quality)));
}

void LockedBookUI::OnClickIcon() {
    // While this check holds, the icon acts like the rest of the cell; otherwise it opens the
    // contract item that the hero is summoned with.
    if (Door::CheckRoamMap(false)) return OnClickItem();
    GameUtils::PlaySound("ui_toggle");
    Door::OpenItem(ItemInfo::NewItemInfo(mPartnerData->partnerContract, 1));
}

void LockedBookUI::OnClickUnlock() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->requests->PartnerSummon(mPartnerData->id);
}

void PartnerBookItemUI::OnShow(const BookItemInfo& entry) {
    object().setName(std::to_string(entry.partnerid));
    // The hero is looked up again on each show, as the entry holds only an id. If he isn't found,
    // the cell stays blank and RefreshUI is never called with null.
    const PartnerPtr own = entry.uiType == BookItemUIType::UnlockedBookUI
                               ? TeamManager::Instance->GetPartnerByConfigID(entry.partnerid)
                               : nullptr;
    const auto* missing = entry.uiType == BookItemUIType::LockedBookUI ? row<PartnerData>(entry.partnerid) : nullptr;
    // All three parts are switched on every call, so nothing from an earlier entry stays visible.
    // BookEmpty and LineEmpty switch all of them off.
    mUnlockedBookUI->object().setActive(own != nullptr);
    mLockedBookUI->object().setActive(missing != nullptr);
    mTrLab->setActive(entry.uiType == BookItemUIType::Line);
    if (own) mUnlockedBookUI->RefreshUI(own);
    if (missing) mLockedBookUI->RefreshUI(*missing);
}

}  // namespace game
