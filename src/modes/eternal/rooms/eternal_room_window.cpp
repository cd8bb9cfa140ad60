/*
 * Runs the tabbed window of the rooms and decides which tabs show, which carry a lock and which
 * carry a mark. Opening a page and each room update lead to RefreshBtn, which works out all tabs
 * anew from RoomRules and EternalManager. A click on a tab passes to the base window only if the
 * room is open; otherwise the player is told which position must be unlocked first.
 */
#include "modes/eternal/rooms/eternal_room_window.h"

#include "kit/currency/currency_window.h"
#include "model/hero/partner_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/rooms/room_rules.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

// Tabs count from 0 and rooms from 1, so tab 2 is room 3, Medical.
EternalRoom roomOfTab(int tab) { return EternalRoom(tab + 1); }

bool hasWorkForIdleHero(EternalRoom room) {
    // These two rooms are never marked for an idle hero; only an affordable unlock can mark them.
    if (room == EternalRoom::Medical || room == EternalRoom::Tombstone) return false;
    return std::ranges::any_of(EternalManager::Instance->FindRoom(room).GetPosList(), [](const RoomPosPtr& position) {
        // A hero counts when it fits the position's career, has not fallen and works in no room.
        const auto fits = [&](const PartnerInfo& hero) {
            return hero.IsCareerRaces(position->career) && !Eternal::IsFallen(hero) && hero.EternalRoom() == 0;
        };
        return !position->isLock && !position->partner && !TeamManager::Instance->GetPartnerList(fits).empty();
    });
}

}  // namespace

DEFINE_VIEW(EternalRoomWindow)

void EternalRoomWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
    int tab = 0;
    for (const auto& button : mListSimpleBtnUI) button->mLabName->setText(RoomRules::Name(roomOfTab(tab++)));
}

void EternalRoomWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Eternal); }

void EternalRoomWindow::OnRegisterEvent() {
    whileOpen += EternalManager::Instance->actionEternalRoomInfoUpdate.add([this](EternalRoom) { RefreshBtn(); });
}

void EternalRoomWindow::OnRefreshPage() {
    RefreshBtn();
    mLabName->setText(RoomRules::Name(roomOfTab(mNowPage)));
}

// A locked room's tab appears once the room before it is open.
void EternalRoomWindow::RefreshBtn() {
    // Runs over all tabs on any room's update, since unlocking a position in one room can open
    // another.
    for (std::size_t tab = 0; tab < mListSimpleBtnUI.size(); ++tab) {
        const EternalRoom room = roomOfTab(int(tab));
        const bool open = RoomRules::IsOpen(room);
        // The tab being viewed is not marked for an affordable unlock, though it still can be for
        // an idle hero.
        const bool affordable = int(tab) != mNowPage && EternalManager::Instance->CheckRoomUnlock(room);
        // Testing !open first means that a room without a prerequisite never reaches the second
        // lookup.
        const bool next = !open && RoomRules::IsOpen(RoomRules::PrerequisiteOf(room).room);
        mListSimpleBtnUI[tab]->object().setActive(open || next);
        mTrLockFlags[tab]->setActive(next);
        mTrUnlockFlags[tab]->setActive(open && (affordable || hasWorkForIdleHero(room)));
    }
}

void EternalRoomWindow::OnClickChangePage(Node& button) {
    constexpr int noticeLocked = 3070;
    const int tab = TouchListener::of(button).param<int>(mNowPage);
    const EternalRoom room = roomOfTab(tab);
    // The current tab goes to the base class whatever its lock, so only a switch to another room
    // can be refused.
    if (tab == mNowPage || RoomRules::IsOpen(room)) return MyPageWindow::OnClickChangePage(button);
    const RoomRules::Prerequisite needed = RoomRules::PrerequisiteOf(room);
    GameUtils::PlaySound("page");
    GameNotice::ShowNotcie(noticeLocked, RoomRules::Name(needed.room), needed.pos, RoomRules::Name(room));
}

void EternalRoomWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
