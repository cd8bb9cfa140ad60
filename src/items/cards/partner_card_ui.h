// A hero card, and the grids in which a hero holds them.
#pragma once
#include "kit/gear/gear_looks.h"
#include "model/item/pcard_item_info.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

inline constexpr int cardGroups = 4, gridsPerGroup = 3;

bool IsCardGroupOpen(const PartnerInfo& hero, int group);

class PartnerCardItemUI : public ScrollCell<PcardItemInfo> {
public:
    DECLARE_VIEW(PartnerCardItemUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprStar)
    // ---- a layout may leave these out
    UI(Label, mLabShuXing)  // its stats
    UI(Label, mLabCount)
    UI(Sprite, mSprFromIcon)  // the hero who holds it
    UI(Sprite, mSprFromIconFrame)
    UI_ON(ClickUI)
    UI_EVENT(doubleClick, OnDoubleClickUI)

    engine::ui::Callback<PcardItemInfo> actionOnClick, actionDoubleClick;
    void SetInfo(const ItemInfoPtr& card) { OnShow({card}); }
    void OnShow(const PcardItemInfo& card) override;

private:
    PcardItemInfo mPartnerCardInfo;
};

class PartnerCardGrid : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerCardGrid)
    UI(Sprite, mSprBJ)
    UI(Sprite, mSprWanted)  // whose card belongs here, while it is empty
    UI(Node, mTrLock)
    UI(PartnerCardItemUI, mCardUI)
    UI(Node, mSprDian)  // the bag holds a better one
    UI_ON(ClickUI)

    engine::ui::Callback<int> actionOnClick;  // with its number, 0 to 11
    void SetIndex(const PartnerPtr& hero, int grid);
    void ShowStarEffect() { mUIEffect.Celebrate(&object()); }
    const ItemInfoPtr& GetItem() const { return mPartnerCardInfo; }

private:
    PartnerPtr mPartnerInfo;
    ItemInfoPtr mPartnerCardInfo;
    int grid_ = 0;
    KeptEffect mUIEffect;
};

// Three grids, and the ability that they grant when all are filled.
class PartnerCardGroup : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerCardGroup)
    UI_LIST(PartnerCardGrid, mListPartnerCardGrid, {gridsPerGroup})
    UI(Sprite, mSprHeadBJ)
    UI(Label, mLabName)
    UI(Label, mLabLock)
    UI(Label, mLabShuXing)
    void SetPartnerInfo(const PartnerPtr& hero, int group);

private:
    void showAbility(const PartnerInfo& hero, int group);
};

}  // namespace game
