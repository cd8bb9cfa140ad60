// Where runes of one kind are taken apart for their material: a list, and one of them in detail.
#pragma once
#include "items/runes/rune_views.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct RuneCombinData;

class RuneDecomposeTip : public engine::ui::View {
public:
    DECLARE_VIEW(RuneDecomposeTip)
    UI_LIST(SimpleBtn, mListBtns, {2})  // the list, the rune
    UI(Node, mTrBag)
    UI(BetterScrollView, mScroll, engine::ui::cell<PartnerRuneUI>())
    UI(Node, mTrRune)
    UI(RuneSheetUI, mSheet)
    UI(ScrollView, mScrollDes)
    UI_ON(OnClickChangePage, Node&)
    UI_ON(OnClickDecompose)
    UI_ON(OnClickDrop)

    void SetDatas(const RuneData* kind, const RuneCombinData* recipe) { mRuneData = kind, mCombinData = recipe; }
    void Refresh(const RunePtr& rune = nullptr);  // none: the list
    void ShowList() { Refresh(); }
    const RunePtr& Shown() const { return mLeftShowInfo; }

    Shape shape() const override { return Shape::Page; }
    void onCreated() override;

private:
    const RuneData* mRuneData = nullptr;
    const RuneCombinData* mCombinData = nullptr;
    RunePtr mLeftShowInfo;
};

}  // namespace game
