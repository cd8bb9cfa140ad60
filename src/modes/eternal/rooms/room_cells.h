// The cells of the room pages: a position of each kind of room, and a hero who could take it.
#pragma once
#include "modes/eternal/rooms/eternal_room_info.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

// Locked with its price, empty, or with its hero.
class EternalRoomPosUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalRoomPosUI)
    UI(Sprite, mSprBK)
    UI(Node, mTrLock)
    UI(Label, mLabCost)
    UI(Sprite, mSprParnterIcon)
    UI(Sprite, mSprParnterRare)
    UI(Sprite, mSprPartnerIconBK)
    UI(Sprite, mSprCareer)  // none where any hero will do
    UI(Node, mTrEmpty)
    UI(Node, mTrRemove)
    UI(Node, mTrWork)  // what its hero does here; the heirs fill it
    UI_ON(OnClickChangePartner)
    UI_ON(OnClickUnlock)
    UI_ON(OnClickRemove)

    std::function<void(const RoomPosPtr&)> actionChangePartner;
    RoomPosPtr info;
    void SetData(const RoomPosPtr& position, bool selected);  // none: hidden

protected:
    virtual void ShowWork(const PartnerInfo&, int /*yield*/) {}
};

class EternalYieldUI : public EternalRoomPosUI {
public:
    DECLARE_VIEW(EternalYieldUI)
    UI(Label, mLabItemCount)  // beside an icon that the room's layout names

protected:
    void ShowWork(const PartnerInfo& hero, int yield) override;
};

class EternalFunUI : public EternalYieldUI {
public:
    DECLARE_VIEW(EternalFunUI)
};

class EternalGoddessUI : public EternalYieldUI {
public:
    DECLARE_VIEW(EternalGoddessUI)
};

// Healing, or revival.
class EternalCareUI : public EternalRoomPosUI {
public:
    DECLARE_VIEW(EternalCareUI)
    UI(Bar, mSliHp)
    UI(Label, mLabHp)

protected:
    void ShowWork(const PartnerInfo& hero, int yield) override;
};

class EternalAlchemyUI : public EternalRoomPosUI {
public:
    DECLARE_VIEW(EternalAlchemyUI)
    UI(Sprite, mSprIcon)  // with all that tells of the item below it
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabPrice)
    UI(Node, mTrNoItemTip)
    UI(Node, mTrBtn)
    UI(Node, mTrSoldOut)
    UI_ON(OnClickBuy)

protected:
    void ShowWork(const PartnerInfo& hero, int yield) override;
};

class EternalPartnerUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(EternalPartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprIconBK)
    UI(Label, mLabDes)
    UI(Bar, mSliHp)
    UI_ON(OnClickPartner)

    EternalRoom room = EternalRoom::None;  // of its page
    std::function<void(const PartnerInfo&)> actionClickPartner;
    void OnShow(const PartnerPtr& hero) override;

private:
    std::string describe(const PartnerInfo& hero) const;
};

}  // namespace game
