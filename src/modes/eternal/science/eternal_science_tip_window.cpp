/*
 * Shows a card for each room with its price and effect, and lets the player buy the next level
 * there. A card sends the upgrade itself, plays it out, then hides and raises unlockOver. The
 * window polls that flag in OnUpdate; from the first finished upgrade on, it also hides the cards
 * that cost more holy water than is left. The same update closes up the visible cards and leaves
 * once none remains, which may bring up the alchemy shop window.
 */
#include "modes/eternal/science/eternal_science_tip_window.h"

#include "kit/currency/currency_window.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/rooms/room_rules.h"
#include "modes/eternal/science/eternal_alchemy_shop_window.h"
#include "ui/change_colors.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

// What the tip promises of any level.
int promisedYield(EternalRoom room) {
    return room == EternalRoom::Stone ? 2 : room == EternalRoom::Medical ? 5 : room == EternalRoom::Tombstone ? 20 : 0;
}

// Affordable ones first, then those that only lack holy water; the later room before the earlier.
int tipRank(EternalRoom room) {
    // Ready rooms get 100 and those waiting for water 50, both larger than a room number, so the
    // group decides first: room 2 when ready scores 102 and beats a waiting room 6 with 56.
    const bool waitsForWater = RoomRules::PrerequisiteOf(room).room != EternalRoom::None && RoomRules::IsOpen(room);
    return int(room) + (EternalManager::Instance->CheckRoomUnlock(room) ? 100 : waitsForWater ? 50 : 0);
}

}  // namespace

// ---- a room

DEFINE_VIEW(EternalScienceTipUI)

void EternalScienceTipUI::RefreshUI(EternalRoom room) {
    EternalManager& eternal = *EternalManager::Instance;
    // Cards are filled again at each opening. A hide timer left from the previous filling would
    // raise unlockOver again after the reset below and take the new card away.
    curves_.StopAll();
    timers_.StopAll();
    roomIndex = room;
    requested = unlockOver = false;
    object().setActive(eternal.CheckRoomUnlock(room, true) && RoomRules::IsOpen(room));
    headIcon->setSprite(RoomRules::Icon(room));
    mLabOption->setText(RoomRules::Name(room));
    mLabDes->setText(RoomRules::EffectText(room, promisedYield(room)));
    mTrFlag->setActive(eternal.EternalDiff == 1 && (room == EternalRoom::Fun || room == EternalRoom::Goddess));
    int level = 0;
    // Levels are numbered from 1, hence the increment before use: the first bar asks for level 1.
    for (const auto& bar : sliderList) bar->setValue(eternal.FindRoom(room).IsUnlocked(++level) ? 1 : 0);
    NeedHolyWater = eternal.GetRoomUnlockNeedWater(room);
    showPrice(NeedHolyWater);
    mUpgradeBtn->object().setActive(true);
    mFullLevel->setActive(false);
}

// Holding exactly the price counts as enough, so 100 water against a price of 100 keeps the plain
// colour.
void EternalScienceTipUI::showPrice(int price) {
    mLabItem2Count->setText(price);
    mLabItem2Count->setColor(EternalManager::Instance->HolyWater() < price ? lossColor : Color());
}

// It doesn't wait for the answer.
void EternalScienceTipUI::OnClickBtn() {
    constexpr int noticeUpgraded = 3260;
    GameUtils::PlaySound("click");
    const EternalRoomInfo& room = EternalManager::Instance->FindRoom(roomIndex);
    const std::vector<RoomPosPtr> levels = room.GetPosList();
    // The number of unlocked levels doubles as the index of the next one: with one unlocked, next
    // is 1, the second entry. It is read before the unlock is sent. The smaller of both list sizes
    // keeps the index valid for levels and for bars.
    const auto next = std::size_t(room.UnlockedLevels()), count = std::min(levels.size(), sliderList.size());
    // One upgrade is let through per filling. A refused Unlock leaves requested false, so the
    // player can press again.
    if (requested || next >= count || !RoomRules::Unlock(*levels[next])) return;
    requested = true;
    curves_.StartCurve(
        Ease::Type::Linear, 0.0f, 1.0f, 1, [this, next](float share) { sliderList[next]->setValue(share); }, {}, 1);
    const bool full = next + 1 == count;
    mUpgradeBtn->object().setActive(!full);
    mFullLevel->setActive(full);
    // The price now belongs to the level after the one just requested: if that was index 0,
    // levels[1] is shown. When the last one was requested there is no such entry, and the full
    // mark stands there instead.
    if (!full) showPrice(levels[next + 1]->Row().value_or(RoomLevel()).needHolywater);
    GameNotice::ShowNotcie(noticeUpgraded);
    // Leaves time for the filling bar to be seen. The flag stays up on the hidden card, and the
    // window still finds it because it searches the whole list, not only the active cards.
    timers_.StartTimer(3, TimeMode::Once, [this] {
        unlockOver = true;
        object().setActive(false);
    });
}

// ---- the window

DEFINE_VIEW(EternalScienceTipWindow)

void EternalScienceTipWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Eternal); }

void EternalScienceTipWindow::OnOpenWindow() {
    std::vector<EternalRoom> rooms(std::begin(allEternalRooms), std::end(allEternalRooms));
    // Descending by rank, so the best candidates fill the first cards, which are in view without
    // scrolling.
    std::ranges::sort(rooms, std::greater(), tipRank);
    for (std::size_t i = 0; i < std::min(rooms.size(), mPanelList.size()); ++i) {
        mPanelList[i]->RefreshUI(rooms[i]);
        PlaceX(&mPanelList[i]->object(), 0);
    }
    PlaceX(node, 0);
    // PlaceX has just moved everything to 0 without the row knowing. If the old goals stayed, a
    // goal equal to last time's would start no slide and the card would remain at 0.
    row_.Reset();
    dir = Direction::LEFT;
    hasClick = false;
}

void EternalScienceTipWindow::OnUpdate() {
    // Latched: once one upgrade is over, it stays true until the window is opened again.
    hasClick = hasClick || std::ranges::any_of(mPanelList, [](const auto& cell) { return cell->unlockOver; });
    std::vector<Node*> shown;
    for (const auto& cell : mPanelList) {
        // Before the first finished upgrade, cards that are too dear stay visible. Afterwards the
        // spent water may have put others out of reach, and those go.
        if (hasClick && cell->NeedHolyWater > EternalManager::Instance->HolyWater()) cell->object().setActive(false);
        if (cell->object().active()) shown.push_back(&cell->object());
    }
    if (shown.empty()) return leave();
    // Number of cards that don't fit. With five shown it is 2, and turning right moves the holder
    // to -640, which brings the last three into view; with three or fewer it is 0 and both arrows
    // disappear.
    const int beyond = std::max(0, int(shown.size()) - SlidingRow::inView);
    mLeftSwitchBtn->setActive(beyond > 0);
    mRightSwitchBtn->setActive(beyond > 0);
    row_.Arrange(shown);
    row_.MoveTo(node, dir == Direction::RIGHT ? float(-SlidingRow::step * beyond) : 0);
}

void EternalScienceTipWindow::OnClickLeftSwitch() {
    GameUtils::PlaySound("click");
    dir = Direction::LEFT;
}

void EternalScienceTipWindow::OnClickRightSwitch() {
    GameUtils::PlaySound("click");
    dir = Direction::RIGHT;
}

void EternalScienceTipWindow::OnClickBlank() {
    GameUtils::PlaySound("click");
    leave();
}

// The offers are asked for only here, on the way out. The delayed callback captures nothing, so it
// doesn't touch this window after it has closed.
void EternalScienceTipWindow::leave() {
    Close();
    if (RoomRules::TakeFreshOffers())
        timers_.StartTimer(0.5f, TimeMode::Once, [] { UIManager::Instance()->OpenWindow<EternalAlchemyShopWindow>(); });
}

// Remembers the water held at closing; nothing is recorded if the manager no longer exists.
void EternalScienceTipWindow::OnCloseWindow() {
    if (EternalManager* eternal = EternalManager::Instance) eternal->lastWater = eternal->HolyWater();
}

}  // namespace game
