/*
 * Draws the levels of each room as a branch of buttons and slides a detail panel in for the chosen
 * one. A button doesn't choose by itself: it passes its level to actionUnlock, and the owner calls
 * Show or Hide on the panel. The owner then gives the panel's Info back to RefreshBtns, which
 * marks the matching button. The panel sends the unlock but doesn't redraw after it; SetBtnState
 * has to be called once the room has changed.
 */
#include "modes/eternal/science/science_tree.h"

#include "content/language_manager.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/rooms/room_rules.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

// Distances from the middle; side_ supplies the sign, so a panel on the left rests at -410 and
// hides at -1150.
constexpr float sciencePanelAway = 1150, sciencePanelIn = 410;

// A first level depends on level 1 of another room, a later one on the level before it in its own
// room. Level 1 of room 5 names Medical level 1, while level 3 of room 5 names that room's level
// 2.
std::string prerequisiteText(const EternalRoomPosInfo& level) {
    using enum EternalRoom;
    constexpr int textNeeds = 410593;
    // Indexed by the room's value, so a new room needs an entry here.
    constexpr EternalRoom before[] = {None, None, Stone, Alchemy, Alchemy, Medical, Fun};  // by room
    const bool first = level.config <= 1;
    return LanguageManager::GetLanguage(textNeeds, RoomRules::Name(first ? before[int(level.room)] : level.room),
                                        first ? 1 : level.config - 1);
}

}  // namespace

// ---- a level

DEFINE_VIEW(EternalScienceUIBtn)

void EternalScienceUIBtn::SetData(const RoomPosPtr& level, bool chosen) {
    info = level;
    object().setActive(bool(info));
    if (!info) return;
    const bool inReach = RoomRules::CanUpgrade(*info);
    // A level without a row never counts as affordable.
    const bool isEnoughHolywater = info->Row() && EternalManager::Instance->HolyWater() >= info->Row()->needHolywater;
    mSprIcon->setSprite(RoomRules::Icon(info->room));
    mSprIcon->setGrey(info->isLock);
    mLabLevel->setText(info->config);
    mUnlockLine->setSprite(inReach ? "yhzc-kj-lx2" : "yhzc-kj-lx1");
    // Marks a level that could be bought now, except the chosen one, whose details are already
    // open.
    mUpgradeFlag->setActive(info->isLock && inReach && isEnoughHolywater && !chosen);
    mHighLight->setActive(chosen);
}

void EternalScienceUIBtn::OnClickUnlock() {
    GameUtils::PlaySound("click");
    if (info && info->Row() && actionUnlock) actionUnlock(info);
}

// ---- a branch

DEFINE_VIEW(EternalScience)

void EternalScience::RefreshBtns(EternalRoom room, const RoomPosPtr& chosen) {
    std::vector<RoomPosPtr> levels = EternalManager::Instance->FindRoom(room).GetPosList();
    // Missing levels become null. With nothing chosen they equal the null choice, but SetData
    // returns for a null level before it uses that result.
    levels.resize(mEternalScienceUIBtnList.size());
    mLabName->setText(RoomRules::Name(room));
    for (std::size_t i = 0; i < levels.size(); ++i)
        mEternalScienceUIBtnList[i]->SetData(levels[i], levels[i] == chosen);
}

// ---- the details

DEFINE_VIEW(EternalSciencePanel)

void EternalSciencePanel::Show(const RoomPosPtr& level) {
    // The level must not be null, as it is read right away.
    info = level;
    const bool onTheRight = info->room == EternalRoom::Stone || info->room == EternalRoom::Alchemy;
    side_ = onTheRight ? 1 : -1;
    mTransUpgrade->setLocalPosition({onTheRight ? -100 : 80, -205, 0});
    mArrows->setLocalPosition({190 * side_, -203, 0});
    mArrows->setLocalEuler({0, 0, onTheRight ? 0 : 180});
    RefreshData();
    // Starts outside on the new side. The panel may still stand on the other one, and sliding from
    // there would take it across the tree.
    PlaceX(&object(), sciencePanelAway * side_);
    SlideX(&object(), sciencePanelIn * side_);
}

// Leaves by the side of the last Show. The choice is gone at once, while the panel may still be
// sliding, so its button has to cope with an empty info.
void EternalSciencePanel::Hide(bool atOnce) {
    info = nullptr;
    atOnce ? PlaceX(&object(), sciencePanelAway * side_) : SlideX(&object(), sciencePanelAway * side_);
}

void EternalSciencePanel::RefreshData() {
    const RoomLevel level = info->Row().value_or(RoomLevel());
    const bool addsUp = info->room != EternalRoom::Tombstone;
    // Tombstone shows the yield of this level alone; the other rooms show the room's sum for the
    // level number.
    const int yield = addsUp ? EternalManager::Instance->FindRoom(info->room).SumYield(info->config) : level.yield;
    mSprIcon->setSprite(RoomRules::Icon(info->room));
    mScienceName->setText(RoomRules::Name(info->room));
    mLabLevel->setText(info->config);
    mLabEarning->setText(RoomRules::EffectText(info->room, yield));
    mLabCost->setText(level.needHolywater);
    SetBtnState();
}

bool EternalSciencePanel::canBuy() const { return info && info->isLock && RoomRules::CanUpgrade(*info); }

void EternalSciencePanel::SetBtnState() {
    constexpr int textUnlocked = 410356;
    if (!info) return;
    mLabUnlockPre->setText(RoomRules::CanUpgrade(*info) ? "" : prerequisiteText(*info));
    mLabUpgradeBtn->setText(LanguageManager::GetLanguage(info->isLock ? RoomRules::unlockCaption : textUnlocked));
    mSprUpgradeBtn->setGrey(!canBuy());
    mSprUpgradeBtn->object().get<TouchArea>()->setEnabled(canBuy());
}

void EternalSciencePanel::OnClickUpgradeBtn() {
    GameUtils::PlaySound("click");
    // Checked again, because the room may have changed since the button was last refreshed.
    if (canBuy()) RoomRules::Unlock(*info);
}

void EternalSciencePanel::OnClickBackArrows() {
    GameUtils::PlaySound("click");
    if (actionBack) actionBack();
}

}  // namespace game
