/*
 * Drives the room pages: choosing a position slides in the list of heroes for it, and choosing a
 * hero asks the server to place that hero there. The chosen position is held as a shared pointer
 * and compared by identity, which works because updates change positions in place. Nothing is
 * redrawn on a click on a hero; the room update event does that through RefreshScroll. The pages
 * of single rooms change the filter, the order or the extra labels.
 */
#include "modes/eternal/rooms/room_pages.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/rooms/room_rules.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"

namespace game {

// Distance from rest at which a side panel is parked; the left one uses its negative.
static constexpr float roomPanelAway = 900;

// ---- what all rooms do

void EternalRoomPage::OnInitPage() {
    PlaceX(mTrLeft, -roomPanelAway);
    PlaceX(mTrRight, roomPanelAway);
    // The callbacks are set once here, and the cells pass on whatever position they hold at the
    // time of the click.
    for (const auto& cell : mPosUIList)
        cell->actionChangePartner = [this](const RoomPosPtr& position) { OnClickChangePartner(position); };
    mScrollPartner->WireCells<EternalPartnerUI>([this](EternalPartnerUI& cell) {
        cell.room = Room();
        cell.actionClickPartner = [this](const PartnerInfo& hero) { OnClickPartner(hero); };
    });
}

void EternalRoomPage::OnRegisterEvent() {
    whileOpen += EternalManager::Instance->actionEternalRoomInfoUpdate.add([this](EternalRoom room) {
        // The event comes for any room, so updates of others are skipped.
        if (room == Room()) RefreshScroll();
    });
    whileOpen +=
        TeamManager::Instance->actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName name, int, int) {
            using enum AttributeName;
            // Only these four attributes refresh the hero list. RefreshPartner is not called, so
            // heroes are not filtered or sorted anew until a position is chosen again.
            if (name == eternal_hp_rate || name == eternal_team_idx || name == eternal_room_pos ||
                name == eternal_revive_progress)
                mScrollPartner->RefreshCurrent(true);
        });
}

void EternalRoomPage::OnOpenPage() {
    RefreshScroll();
    SlideX(mTrLeft, 0);
}

void EternalRoomPage::OnClosePage() {
    // Dropping the choice here lets the page reopen with nothing selected, matching the right
    // panel that slides away below.
    mEternalRoomPosInfo = nullptr;
    SlideX(mTrLeft, -roomPanelAway);
    SlideX(mTrRight, roomPanelAway);
}

std::vector<RoomPosPtr> EternalRoomPage::Positions() const {
    return EternalManager::Instance->FindRoom(Room()).GetPosList();
}

void EternalRoomPage::RefreshScroll() {
    std::vector<RoomPosPtr> positions = Positions();
    // Fits the list to the cells: with two positions and three cells the third gets null and
    // hides, and positions beyond the cells are cut off.
    positions.resize(mPosUIList.size());
    mTrSelect->setActive(false);
    for (std::size_t i = 0; i < positions.size(); ++i) {
        // The first test matters when nothing is chosen: a null padding entry would otherwise
        // equal the null choice and be marked.
        const bool selected = positions[i] && positions[i] == mEternalRoomPosInfo;
        mPosUIList[i]->SetData(positions[i], selected);
        if (!selected) continue;
        mTrSelect->setActive(true);
        PlaceY(mTrSelect, mPosUIList[i]->object().localPosition().y);
    }
}

void EternalRoomPage::OnClickChangePartner(const RoomPosPtr& position) {
    // A second click on the chosen position clears the choice, which closes the right panel below.
    mEternalRoomPosInfo = position == mEternalRoomPosInfo ? nullptr : position;
    RefreshScroll();
    // Offers reads the chosen position, so the list may be built only while there is one.
    if (mEternalRoomPosInfo) RefreshPartner();
    SlideX(mTrRight, mEternalRoomPosInfo ? 0 : roomPanelAway);
}

void EternalRoomPage::RefreshPartner() {
    auto heroes = TeamManager::Instance->GetPartnerList([this](const PartnerInfo& hero) { return Offers(hero); });
    // Stable, so heroes that rank alike keep the order in which the team manager listed them.
    std::ranges::stable_sort(heroes, [this](const PartnerPtr& a, const PartnerPtr& b) { return Before(*a, *b); });
    mScrollPartner->object().setName("open");  // the tutorial waits for this name
    mLabNone->object().setActive(heroes.empty());
    mScrollPartner->ShowList(heroes);
}

bool EternalRoomPage::Offers(const PartnerInfo& hero) const { return hero.IsCareerRaces(mEternalRoomPosInfo->career); }

// Heroes still standing come first, then lower room numbers with the idle at 0, then higher
// quality. An idle hero of quality 3 thus precedes one of quality 5 in room 1. The fallen all take
// room 0, so only quality orders them.
bool EternalRoomPage::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto place = [](const PartnerInfo& hero) {
        const bool fallen = Eternal::IsFallen(hero);
        return std::tuple(fallen, fallen ? 0 : hero.EternalRoom(), -hero.Quality());
    };
    return place(a) < place(b);
}

void EternalRoomPage::OnClickPartner(const PartnerInfo& hero) {
    constexpr int noticeFallen = 3058, noticeAlreadyHere = 3063, noticeMove = 3057;
    if (!mEternalRoomPosInfo) return;
    if (Eternal::IsFallen(hero) && !TakesTheFallen()) return GameNotice::ShowNotcie(noticeFallen);
    const auto present = EternalRoom(hero.EternalRoom());
    // Copies the ids instead of referring to the hero or the choice, since the confirm window may
    // call this after the choice has been cleared.
    const auto place = [id = hero.id, room = Room(), pos = mEternalRoomPosInfo->config] {
        EternalManager::Instance->EternalPartnerSet(id, room, pos);
    };
    // An idle hero is placed at once. One in this room, even at another position, only brings a
    // notice, and one from another room needs a confirmation.
    if (present == EternalRoom::None) return place();
    if (present == Room()) return GameNotice::ShowNotcie(noticeAlreadyHere, RoomRules::Name(present));
    GameNotice::ShowConfrimWindow(noticeMove, place, {}, {RoomRules::Name(present), RoomRules::Name(Room())});
}

// ---- where they differ

DEFINE_VIEW(EternalStonePage)
DEFINE_VIEW(EternalAlchemyPage)
DEFINE_VIEW(EternalMedicalPage)
DEFINE_VIEW(EternalTombstonePage)
DEFINE_VIEW(EternalFunPage)
DEFINE_VIEW(EternalGoddessPage)

void EternalStonePage::RefreshScroll() {
    constexpr int textNotUnlocked = 410108;
    // The base call fills the cells; the rest only sets this page's own labels.
    EternalRoomPage::RefreshScroll();
    const std::vector<RoomPosPtr> positions = Positions();
    int total = 0;
    // Only unlocked positions with a hero count: yields of 30 and 20 beside an empty third
    // position give +50.
    for (const RoomPosPtr& position : positions)
        if (!position->isLock && position->partner) total += position->Row().value_or(RoomLevel()).yield;
    mLabGet->object().setActive(total > 0);
    mLabGet->setText(engine::join("+", total));
    // The first position stands for the room: while it is locked, the whole room is labelled as
    // not unlocked.
    mLabLock->setText(!positions.empty() && positions.front()->isLock ? LanguageManager::GetLanguage(textNotUnlocked)
                                                                      : "");
}

void EternalAlchemyPage::OnRegisterEvent() {
    // Without the base call the page would no longer follow room or hero changes.
    EternalRoomPage::OnRegisterEvent();
    whileOpen += EternalManager::Instance->actionItemUpdate.add([](const ItemInfoPtr& item, int added) {
        // Item updates that add nothing, or take away, bring no message.
        if (added > 0) Eternal::ShowGain(item->ConfigId(), added);
    });
}

// Replaces the career filter, so any wounded hero may be picked.
bool EternalMedicalPage::Offers(const PartnerInfo& hero) const { return Eternal::IsWounded(hero); }
// Ordered by config id alone, so neither quality nor current room moves a hero in this list.
bool EternalMedicalPage::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    return a.ConfigID() < b.ConfigID();
}
// Everyone listed here has fallen, so the inherited order comes down to quality, highest first.
bool EternalTombstonePage::Offers(const PartnerInfo& hero) const { return Eternal::IsFallen(hero); }

}  // namespace game
