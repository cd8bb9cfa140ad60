/*
 * Draws the cells of the room pages: positions with their lock, price and hero, and the heroes to
 * choose from. SetData handles what all positions share and calls the virtual ShowWork only when
 * an unlocked position has a hero, so the overrides can rely on info and a hero being there.
 * Clicks go back to the page through callbacks, or to the server through RoomRules and
 * EternalManager.
 */
#include "modes/eternal/rooms/room_cells.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/hero_picture.h"
#include "modes/eternal/rooms/room_rules.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

// What a room that looks after its heroes measures, in ten-thousandths.
static int careRate(EternalRoom room, const PartnerInfo& hero) {
    // The tombstone room measures revival progress; any other room falls back to health.
    return room == EternalRoom::Tombstone ? hero.EternalReviveProgress() : hero.EternalHpRate();
}

// ---- positions

DEFINE_VIEW(EternalRoomPosUI)
DEFINE_VIEW(EternalYieldUI)
DEFINE_VIEW(EternalFunUI)
DEFINE_VIEW(EternalGoddessUI)
DEFINE_VIEW(EternalCareUI)
DEFINE_VIEW(EternalAlchemyUI)

void EternalRoomPosUI::SetData(const RoomPosPtr& position, bool selected) {
    // Stored before the null check, so a hidden cell also drops its old position and its click
    // handlers do nothing.
    info = position;
    object().setActive(bool(info));
    if (!info) return;
    // Without a table row, price and yield both show as 0.
    const RoomLevel level = info->Row().value_or(RoomLevel());
    // A locked position counts as having no hero even if a partner is set, so ShowWork is not
    // called for it.
    const PartnerInfo* hero = info->isLock ? nullptr : info->partner.get();
    const bool vacant = !info->isLock && !hero;
    mSprBK->setSprite(selected ? "ybzl-phd2" : "ybzl-phd1");
    mTrLock->setActive(info->isLock);
    mLabCost->setText(level.needHolywater);
    ShowHeroPicture(*mSprParnterIcon, *mSprParnterRare, *mSprPartnerIconBK, hero);
    // Some layouts have no career sprite, hence the check. The icon shows only while the position
    // is vacant and is cleared otherwise.
    if (mSprCareer) {
        const auto* lineup = vacant ? row<LineupData>(info->career) : nullptr;
        mSprCareer->setSprite(lineup ? lineup->icon : "");
    }
    engine::ui::setActive(mTrEmpty, vacant);
    mTrRemove->setActive(hero);
    mTrWork->setActive(hero);
    if (hero) ShowWork(*hero, level.yield);
}

void EternalRoomPosUI::OnClickChangePartner() {
    GameUtils::PlaySound("ui_toggle");
    if (info && !info->isLock && actionChangePartner) actionChangePartner(info);
}

// Positions unlock in their order, whichever is tapped.
void EternalRoomPosUI::OnClickUnlock() {
    GameUtils::PlaySound("click");
    if (!info || !info->isLock) return;
    // Unlock is given the first locked position, so its price is the one checked. With positions 2
    // and 3 locked, a tap on 3 pays for 2.
    if (const RoomPosPtr next = EternalManager::Instance->FindRoom(info->room).FirstLocked()) RoomRules::Unlock(*next);
}

void EternalRoomPosUI::OnClickRemove() {
    GameUtils::PlaySound("click");
    if (info && info->partner) EternalManager::Instance->EternalRoomRemove(info->room, info->config);
}

void EternalYieldUI::ShowWork(const PartnerInfo&, int yield) { mLabItemCount->setText(engine::join("+", yield)); }

void EternalCareUI::ShowWork(const PartnerInfo& hero, int yield) {
    const int rate = careRate(info->room, hero);
    // The bar gets the raw rate, while the label divides by 100 and drops the rest: 4567 reads as
    // 45%. The yield follows as a note, such as +5%.
    mSliHp->setValue(Eternal::HpShare(rate));
    mLabHp->setText(GameUtils::WithNote(engine::join(rate / 100, "%"), "+", yield, "%"));
}

void EternalAlchemyUI::ShowWork(const PartnerInfo&, int) {
    // Reached only with a hero in the position, but there may still be no item on offer. The tip
    // then shows, and both stock nodes are off because InStock and SoldOut each need an item id
    // above 0.
    const ItemInfoPtr item = info->Offer();
    mSprIcon->object().setActive(bool(item));
    mTrNoItemTip->setActive(!item);
    mTrBtn->setActive(info->InStock());
    mTrSoldOut->setActive(info->SoldOut());
    // The nodes above must be set before this return, or a reused cell would keep the button of
    // its last item.
    if (!item) return;
    mSprIcon->setSprite(item->Icon());
    mSprRare->setSprite(item->QualityIcon());
    mLabName->setText(item->Name());
    mLabPrice->setText(item->MatPrice());
}

void EternalAlchemyUI::OnClickBuy() {
    GameUtils::PlaySound("click");
    if (info) RoomRules::Buy(*info);
}

// ---- a hero

DEFINE_VIEW(EternalPartnerUI)

void EternalPartnerUI::OnShow(const PartnerPtr& hero) {
    object().setName(engine::join("EternalPartnerUI_", CurIndex()));
    ShowHeroPicture(*mSprIcon, *mSprRare, *mSprIconBK, hero.get());
    // In the tombstone room every hero is grey; elsewhere only the fallen are.
    mSprIcon->setGrey(room == EternalRoom::Tombstone || Eternal::IsFallen(*hero));
    mLabDes->setText(describe(*hero));
    mSliHp->object().setActive(room == EternalRoom::Medical || room == EternalRoom::Tombstone);
    mSliHp->setValue(Eternal::HpShare(careRate(room, *hero)));
}

// The order of the tests decides the text. Fallen comes before free, so a fallen hero without a
// room is not called free. In the medical room, a hero with both a room and a team shows the
// team's name.
std::string EternalPartnerUI::describe(const PartnerInfo& hero) const {
    constexpr int textFree = 281, textFallen = 282;
    if (room == EternalRoom::Tombstone) return std::to_string(hero.Level());
    if (Eternal::IsFallen(hero)) return LanguageManager::GetLanguage(textFallen);
    if (hero.EternalRoom() == 0) return LanguageManager::GetLanguage(textFree);
    if (room == EternalRoom::Medical && hero.EternalTeamIdx() > 0) return Eternal::TeamName(hero.EternalTeamIdx());
    return RoomRules::Name(EternalRoom(hero.EternalRoom()));
}

void EternalPartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (actionClickPartner) actionClickPartner(*Data());
}

}  // namespace game
