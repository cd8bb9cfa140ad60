/*
 * Draws an equipment slot and tells what can be done with it. SetEquip keeps the hero, item and
 * slot, has SetDivertEquip draw them and then sets the two hints; CanCombin, CanLevelUp and the
 * tap work from what it kept. SetDivertEquip alone draws without changing that state.
 */
#include "kit/heroes/partner_equip_ui.h"

#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "player/rune_store.h"
#include "player/team_manager.h"

namespace game {

DEFINE_VIEW(PartnerEquipUI)

bool PartnerEquipUI::isOwned() const { return mPartner && mPartner->id > 0; }

void PartnerEquipUI::SetEquip(const PartnerPtr& hero, const EquipPtr& equip, int initEquip, int slot) {
    mPartner = hero;
    mEquipItemInfo = equip;
    initEquipID = initEquip;
    mEquipPos = slot;
    // For a hero that is not owned the slot is drawn empty, even when an item was passed.
    const EquipItemInfo* shown = isOwned() ? equip.get() : nullptr;
    const RunePtr rune = shown ? TeamManager::Instance->runes->GetRuneByPartner(hero->id, slot) : nullptr;
    SetDivertEquip(shown, rune.get());
    // Has to follow SetDivertEquip, which sets a frame of its own.
    if (shown) sprRare->setSprite(shown->QualityIcon());
    trCanPut->setActive(isOwned() && !shown && CanCombin());
    trLevelUp->setActive(shown && CanLevelUp());
}

void PartnerEquipUI::SetDivertEquip(const EquipItemInfo* equip, const RuneItemInfo* rune, bool redRune) {
    // A rune is not drawn without the equipment that holds it.
    if (!equip) rune = nullptr;
    // With `redRune`, an item of quality 4 holding a rune of quality 6 gets "zbk-6"; without it,
    // "zbk-4". An empty slot gets "zbk-1".
    const int quality = redRune && rune && rune->Quality() >= 6 ? rune->Quality() : equip ? int(equip->Quality()) : 1;
    sprIcon->setSprite(equip ? equip->Icon() : "");
    sprRare->setSprite(engine::join("zbk-", quality));
    trType->setActive(!equip);
    ShowEquipLevels(equip, *labForge, *sprUp);
    sprRune->setSprite(rune ? engine::join("fs-", rune->Value()) : "");
    sprRune->setSize(36, 36);
}

bool PartnerEquipUI::CanCombin() const { return TeamManager::Instance->GetItemCountByConfigID(initEquipID) > 0; }
bool PartnerEquipUI::CanLevelUp() const { return mPartner && mEquipItemInfo && mPartner->CanCombin(*mEquipItemInfo); }

void PartnerEquipUI::OnClickEquip() {
    // Slots count from 1, so a slot that SetEquip never filled ignores taps.
    if (isOwned() && mEquipPos > 0) actionClickEquip(mEquipPos);
}

void PartnerEquipUI::CopyFrom(const engine::Component& raw) {
    const auto* other = dynamic_cast<const PartnerEquipUI*>(&raw);
    if (!other) return engine::error("not PartnerEquipUI type:", raw.className());
    actionClickEquip = other->actionClickEquip.get();
    // Going through SetEquip redraws the copy as well. A component of another type has left above,
    // with this slot unchanged.
    SetEquip(other->mPartner, other->mEquipItemInfo, other->initEquipID, other->mEquipPos);
}

}  // namespace game
