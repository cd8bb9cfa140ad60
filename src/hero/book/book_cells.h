// The cells of the hero book.
#pragma once
#include "hero/book/book_list.h"
#include "model/fwd.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

// A hero of the player.
class UnlockedBookUI : public engine::ui::View {
public:
    DECLARE_VIEW(UnlockedBookUI)
    UI(Label, labName)
    UI(Sprite, mSprUpRare)
    UI(Node, mTrStarUp)  // it can be raised in some way
    UI(Sprite, sprStar)
    UI(Label, labLevel)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI_LIST(Sprite, mRaces, {3})
    UI_LIST(Sprite, equips, {6})
    UI_LIST(Sprite, equipRares, {6})
    UI_LIST(Node, mTrAddList, {6})
    UI_LIST(Node, mTrCombinList, {6})
    UI(Sprite, mSprRune)
    UI(Label, mLabRune)
    UI_ON(OnClickItem)
    void RefreshUI(const PartnerPtr& hero);

private:
    void ShowEquips(), ShowRunes();
    PartnerPtr mPartner;
};

// A hero that he doesn't have.
class LockedBookUI : public engine::ui::View {
public:
    DECLARE_VIEW(LockedBookUI)
    UI(Label, labName)
    UI_LIST(Node, sprStars, {5})
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI(Bar, sliExp)
    UI(Label, labExp)
    UI_LIST(Sprite, mRaces, {3})
    UI(Node, trBtn)
    UI_ON(OnClickItem)
    UI_ON(OnClickIcon)
    UI_ON(OnClickUnlock)
    void RefreshUI(const PartnerData& data);

private:
    const PartnerData* mPartnerData = nullptr;
};

// Shows one of the two, the divider, or nothing. It is named after its hero, for the tutorial.
class PartnerBookItemUI : public ScrollCell<BookItemInfo> {
public:
    DECLARE_VIEW(PartnerBookItemUI)
    UI(UnlockedBookUI, mUnlockedBookUI)
    UI(LockedBookUI, mLockedBookUI)
    UI(Node, mTrLab)
    void OnShow(const BookItemInfo& entry) override;
};

}  // namespace game
