// What the panel shows. What its buttons do: bag_item_actions.cpp.
#include "items/bag/bag_item_panel.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "kit/gear/gear_looks.h"
#include "kit/items/item_looks.h"
#include "model/hero/stat_texts.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/motion/slide.h"

namespace game {

DEFINE_VIEW(BagItemPanel)

namespace {

std::string statsOfStack(const ItemInfo& item) {
    if (const auto* equip = dynamic_cast<const EquipItemInfo*>(&item))
        return StatLines(equip->GetProperty(), "", ": ") + "\n";
    if (item.ItemType() != ItemSubType::PartnerCard) return {};
    return StatLines(GameUtils::GetPropertyAttributeSet(item.Property()), "", ": ") + "\n";
}

std::string setEffect(int pieces, int abilityId, int level) {
    constexpr int ofPieces = 410652;
    const AbilityPtr ability = AbilityInfo::NewAbilityInfo(abilityId, level);
    return LanguageManager::GetLanguage(ofPieces, pieces) + " " + (ability ? ability->Des("[82e12d]") : "");
}

}  // namespace

void BagItemPanel::Reset() {
    shown_ = {};
    useWill = false;
    PlaceX(&object(), 620);
}

void BagItemPanel::ShowTip(const BagEntry& entry) {
    constexpr float inSight = -214, outOfSight = 633;
    const bool another = std::exchange(shown_, entry) != entry;
    SlideX(&object(), entry ? inSight : outOfSight);
    if (!entry) return;
    mLabDes->object().setActive(!entry.rune);
    mTrRuneTexts->setActive(entry.rune != nullptr);
    mTrRuneTipBtn->setActive(entry.rune != nullptr);
    mItemUI->mBoxCollider->setEnabled(false);
    entry.rune ? showRune(*entry.rune) : showStack(*entry.item);
    showStackButtons(entry.item.get());
    if (another) mScrollDes->reset();
}

void BagItemPanel::showStack(const ItemInfo& item) {
    constexpr int owned = 410653;
    mLabName->setText(item.Name());
    mLabName->setColor(GameUtils::GetQualityColor(item.Quality()));
    mItemUI->SetFinalItemUI(shown_.item, 0);
    mLabType->setText(LanguageManager::GetLanguage(owned) + std::to_string(item.count));
    mLabDes->setText(statsOfStack(item) + item.Des());
}

void BagItemPanel::showStackButtons(const ItemInfo* item) {
    constexpr int redeem = 410389, craft = 410656, use = 420004;
    const ItemSubType type = item ? item->ItemType() : ItemSubType::None;
    const bool card = type == ItemSubType::PartnerCard, contract = type == ItemSubType::Partner;
    trBtn->setActive(item && (item->ConfigId() == voucher || item->CanUse()));
    trSellBtn->setActive(item && item->MatPrice() >= 1 && !card && !contract);
    mTrCardUpBtn->setActive(card && item->Value() < maxCardStars);
    trSellPartnerBtn->setActive(contract);
    mTrCardFenjieBtn->setActive(card);
    trPartnerCardCheckBtn->setActive(card);
    mGridBtns->layout();
    if (!item) return;
    const int caption = item->ConfigId() == voucher ? redeem : type == ItemSubType::RuneDrawing ? craft : use;
    mLabBtn->setText(LanguageManager::GetLanguage(caption));
    for (Label* price : {mLabPrice.get(), mLabSellPartnerCost.get(), mLabCardPrice.get()})
        price->setText(item->MatPrice());
}

void BagItemPanel::showRune(const RuneItemInfo& rune) {
    constexpr int aboutSets = 410700, aboutWhite = 410701, lock = 2801;
    mLabName->setText(rune.Name());
    mLabName->setColor(GameUtils::GetQualityColor(QualityType(rune.Quality())));
    mItemUI->SetFinalItemUI(ItemOfRune(rune), 0);
    mLabType->setText(SlotLine(rune.ItemType));
    mLabProperty->setText(StatLines(rune.PropertyList(), "[E7DB9E]", ":[-]   "));
    showRuneSet(rune);
    mLabRuneDes2->setText(LanguageManager::GetLanguage(rune.Quality() == 1 ? aboutWhite : aboutSets));
    mLabLockRune->setText(LanguageManager::GetLanguage(rune.IsLock ? unlockLid.value : lock));

    constexpr float gap = 8;
    float y = 0;
    for (Label* label : {mLabProperty.get(), mLabRuneDes.get(), mLabRune1.get(), mLabRune2.get(), mLabRuneDes2.get()}) {
        if (!label->object().active()) continue;
        PlaceY(&label->object(), y);
        y -= label->printedSize().y + gap;
    }
}

void BagItemPanel::showRuneSet(const RuneItemInfo& rune) {
    constexpr int setBonus = 410655;
    const auto* kind = expectedRow<RuneData>(rune.Value());
    const auto* quality = row<RuneQualityData>(rune.Quality());
    const bool shown = kind && kind->suitAbilityList.size() >= 2 && quality && quality->activeLevel >= 1;
    for (Label* label : {mLabRuneDes.get(), mLabRune1.get(), mLabRune2.get()}) label->object().setActive(shown);
    if (!shown) return;
    const int level = quality->activeLevel;
    mLabRuneDes->setText(
        GameUtils::JoinWords("(" + GameUtils::GetLevelString(level) + ")", LanguageManager::GetLanguage(setBonus)));
    mLabRune1->setText(setEffect(3, kind->suitAbilityList[0], level));
    mLabRune2->setText(setEffect(6, kind->suitAbilityList[1], level));
}

}  // namespace game
