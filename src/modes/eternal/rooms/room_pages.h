// The pages of the six rooms: the positions at the left and, while one is chosen, the heroes for it at the right.
#pragma once
#include "modes/eternal/rooms/room_cells.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// Shared behaviour of all room pages. A subclass must name its room and may replace the filter,
// the order or the refresh; choosing a position and placing a hero stay private here.
class EternalRoomPage : public MyPage {
public:
    using Self = EternalRoomPage;
    UI(Node, mTrLeft)
    UI(Node, mTrRight)
    UI_LIST(EternalRoomPosUI, mPosUIList, {3})
    UI(Node, mTrSelect)
    UI(BetterScrollView, mScrollPartner, engine::ui::cell<EternalPartnerUI>())
    UI(Label, mLabNone)

    void OnInitPage() override;
    // An override must call this one, which ties the page to room and hero updates.
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    // Clears the chosen position as well as moving the panels.
    void OnClosePage() override;

protected:
    // Selects whose positions are read, which updates are heeded and where a hero is sent.
    virtual EternalRoom Room() const = 0;
    virtual bool Offers(const PartnerInfo& hero) const;  // for the chosen position; by its career
    // Must be a strict ordering, as it is handed to a sort.
    virtual bool Before(const PartnerInfo& a, const PartnerInfo& b) const;
    // When false, a click on a fallen hero ends in a notice.
    virtual bool TakesTheFallen() const { return false; }
    // Redraws the positions and the selection mark, not the list of heroes.
    virtual void RefreshScroll();
    std::vector<RoomPosPtr> Positions() const;

private:
    void OnClickChangePartner(const RoomPosPtr& position);
    void RefreshPartner();
    void OnClickPartner(const PartnerInfo& hero);
    // Null while nothing is chosen, and then the list of heroes is out of view.
    RoomPosPtr mEternalRoomPosInfo;  // the chosen one
};

// Adds the total yield of the positions at work and a label for a room not yet unlocked.
class EternalStonePage : public EternalRoomPage {
public:
    DECLARE_VIEW(EternalStonePage)
    UI(Label, mLabGet)
    UI(Label, mLabLock)

protected:
    EternalRoom Room() const override { return EternalRoom::Stone; }
    void RefreshScroll() override;
};

// Also tells the player of items gained while the page is open.
class EternalAlchemyPage : public EternalRoomPage {
public:
    DECLARE_VIEW(EternalAlchemyPage)
    void OnRegisterEvent() override;

protected:
    EternalRoom Room() const override { return EternalRoom::Alchemy; }
};

// Lists the wounded whatever their career, in config order.
class EternalMedicalPage : public EternalRoomPage {
public:
    DECLARE_VIEW(EternalMedicalPage)

protected:
    EternalRoom Room() const override { return EternalRoom::Medical; }
    bool Offers(const PartnerInfo& hero) const override;
    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
};

// The one page that lists only the fallen, so it must also accept them on a click.
class EternalTombstonePage : public EternalRoomPage {
public:
    DECLARE_VIEW(EternalTombstonePage)

protected:
    EternalRoom Room() const override { return EternalRoom::Tombstone; }
    bool Offers(const PartnerInfo& hero) const override;
    bool TakesTheFallen() const override { return true; }
};

// Uses the shared filter and order unchanged.
class EternalFunPage : public EternalRoomPage {
public:
    DECLARE_VIEW(EternalFunPage)

protected:
    EternalRoom Room() const override { return EternalRoom::Fun; }
};

class EternalGoddessPage : public EternalRoomPage {
public:
    DECLARE_VIEW(EternalGoddessPage)

protected:
    EternalRoom Room() const override { return EternalRoom::Goddess; }
};

}  // namespace game
