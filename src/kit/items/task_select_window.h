// The player picks things of the bag to hand in, or to take along. The caller says from which, and how many:
//     OpenWindowByParam<TaskSelectWindow>({.candidates = potions, .limit = 3,
//                                          .chosen = [](const auto& counts) { ... }});
#pragma once
#include "model/fwd.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class TaskSelectUI : public ScrollCell<ItemInfoPtr> {  // none: an empty frame
public:
    DECLARE_VIEW(TaskSelectUI)
    UI(FinalItemUI, mItem)
    UI(Label, mLabChosen)
    UI(Node, mTrRemove)
    UI_ON(OnClickRemove)
    void OnInit() override;
    void OnShow(const ItemInfoPtr& item) override;
};

class TaskSelectWindow : public MyWindow, public ClosesWithAnswer {
public:
    DECLARE_VIEW(TaskSelectWindow)
    using Counts = std::map<int, int>;  // by item
    struct Param {
        std::vector<ItemInfoPtr> candidates;
        int limit = 0;
        std::function<void(const Counts&)> chosen;  // on OK only
        Counts start{};
        // For a kingdom's task: has a quick selection, asks before the best things go, and is closed by its caller.
        bool handIn = false;
        bool cards = false;      // the candidates are hero cards: no empty frames fill the grid
        bool contracts = false;  // they are contracts: the empty frames have that shape
    };
    UI(BetterScrollView, mScroll, ui::cell<TaskSelectUI>())
    UI(Node, mTrKingdomTask)
    UI(Label, mLabDes)
    UI(Node, mTrSelect)  // the tick of the quick selection
    UI(Node, mTrMercenaryEndless)
    UI(Label, mLabEndlessItemCount)
    UI(Node, mTrNone)
    UI_ON(OnClickSelect)
    UI_ON(OnClickOk)
    UI_ON(OnClickClose)

    bool OfContracts() const { return param_.contracts; }
    int CountOf(const ItemInfo& item) const;
    void Add(const ItemInfo& item), Remove(const ItemInfo& item);

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    int Total() const;
    void SelectQuickly();
    void RefreshCounts();

    Param param_;
    Counts mDicItems;
    bool isSelect = false;
};

}  // namespace game
