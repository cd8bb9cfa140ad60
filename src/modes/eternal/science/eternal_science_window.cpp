/*
 * Puts the science tree and the alchemy shop on two tabs. The chosen level is kept only in
 * mSciencePanel: clicks change it there, and refreshTree hands it to the branches for
 * highlighting. Room updates from the manager redraw the tree, the panel's button and, for the
 * alchemy room, the shop. Which tab is open is read from the active state of mTransScience, so
 * showTab is what changes it.
 */
#include "modes/eternal/science/eternal_science_window.h"

#include "kit/currency/currency_window.h"
#include "modes/eternal/eternal_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalScienceWindow)

void EternalScienceWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    // A null level takes the branch of OnClickIcon that drops the choice, so the back arrow closes
    // the panel.
    mSciencePanel->actionBack = [this] { OnClickIcon(nullptr); };
    for (const auto& branch : mEternalScienceList)
        for (const auto& button : branch->mEternalScienceUIBtnList)
            button->actionUnlock = [this](const RoomPosPtr& level) { OnClickIcon(level); };
}

void EternalScienceWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Eternal); }

void EternalScienceWindow::OnRegisterEvent() {
    whileOpen += EternalManager::Instance->actionEternalRoomInfoUpdate.add(
        [this](EternalRoom room) { OnEternalRoomUpdate(room); });
}

void EternalScienceWindow::OnOpenWindow() {
    // Has to come before refreshTree, which would otherwise highlight the level chosen at the last
    // opening. A recovered window keeps its choice, and below also its tab.
    if (!IsRecovery()) mSciencePanel->Hide(true);
    refreshTree();
    mEternalShopPanel->RefreshUI();
    showTab(!IsRecovery() || IsScience());
}

void EternalScienceWindow::OnCloseWindow() {
    if (EternalManager* eternal = EternalManager::Instance) eternal->lastWater = eternal->HolyWater();
}

// A flag marks only the tab that is not on view: the science flag when some room can be unlocked,
// the shop flag when an alchemy position still has items.
void EternalScienceWindow::showTab(bool science) {
    EternalManager& eternal = *EternalManager::Instance;
    const auto stocked = [](const RoomPosPtr& slot) { return slot->itemcount > 0; };
    mScienceBtn->RefreshSelect(science);
    mShopBtn->RefreshSelect(!science);
    mTransScience->setActive(science);
    mTransShop->setActive(!science);
    mScienceFlag->setActive(!science && eternal.CanUnlockAnyRoom());
    mShopFlag->setActive(science && std::ranges::any_of(eternal.FindRoom(EternalRoom::Alchemy).GetPosList(), stocked));
}

void EternalScienceWindow::refreshTree() {
    int room = 0;
    // Branches follow the room values from 1 upwards, since 0 is not a room.
    for (const auto& branch : mEternalScienceList) branch->RefreshBtns(EternalRoom(++room), mSciencePanel->Info());
}

void EternalScienceWindow::OnEternalRoomUpdate(EternalRoom room) {
    constexpr int noticeUpgraded = 3260;
    if (IsScience()) GameNotice::ShowNotcie(noticeUpgraded);
    refreshTree();
    // Does nothing while no level is chosen.
    mSciencePanel->SetBtnState();
    if (room == EternalRoom::Alchemy) mEternalShopPanel->RefreshUI();
}

// The panel changes first, because refreshTree reads the choice from it.
void EternalScienceWindow::OnClickIcon(const RoomPosPtr& level) {
    if (level && level != mSciencePanel->Info())
        mSciencePanel->Show(level);
    else
        mSciencePanel->Hide();
    refreshTree();
}

void EternalScienceWindow::OnClickScienceBtn() {
    if (IsScience()) return;
    GameUtils::PlaySound("click");
    refreshTree();
    showTab(true);
}

void EternalScienceWindow::OnClickShopBtn() {
    constexpr int noticeStoneRoomFirst = 3262;
    if (!IsScience()) return;
    GameUtils::PlaySound("click");
    // Without a level of the stone room the shop stays shut: a notice appears and the science tab
    // remains.
    if (EternalManager::Instance->FindRoom(EternalRoom::Stone).UnlockedLevels() == 0)
        return GameNotice::ShowNotcie(noticeStoneRoomFirst);
    showTab(false);
}

void EternalScienceWindow::OnClickBack() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
