// A bond with the heads of its heroes: in the lobby's lists, and in the tip of a run.
#pragma once
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class PartnerHeadUI;

class MercenaryFateItemUI : public ScrollCell<FatePtr> {
public:
    DECLARE_VIEW(MercenaryFateItemUI)
    UI(Label, mLabName)
    UI_LIST(Sprite, mListIcon, {4})
    UI_LIST(Sprite, mListRare, {4})
    UI(Label, mLabLevel)
    UI(Node, mSprLock)
    UI(Node, mTrBBB)  // says that a tap takes it out of the choice
    UI(Sprite, mSprBK)
    UI_ON(OnClickFate)

    engine::ui::Callback<const FatePtr&> actionClickFate;
    std::function<bool(const PartnerFateInfo&)> IsSelect;
    std::function<int()> GetLevel;  // the difficulty

    void SetFate(const FatePtr& fate);  // outside of a list
    void OnShow(const FatePtr& fate) override;

private:
    FatePtr mSelectInfo;
};

class FateTipUI : public engine::ui::View {
public:
    DECLARE_VIEW(FateTipUI)
    UI(Label, mLabName)
    UI_LIST(Sprite, mListIcon, {4})
    UI_LIST(Sprite, mListRare, {4})
    UI(Node, mTrSelect)
    UI(Node, mTrLock)
    void SetFate(const PartnerFateInfo& fate, bool select);
};

void ShowFateHeads(const std::vector<Handle<PartnerHeadUI>>& heads, const PartnerFateInfo& fate);
std::vector<IconPtr> FateRewards(const PartnerFateInfo& fate, int level);  // for reaching it

}  // namespace game
