// The reward pop-up, a cell for each currency and item. Features ask for it with ShowPrize: player/prizes.h.
#pragma once
#include "player/prizes.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

struct RewardStruc {
    IconPtr info;  // the first of its kind; its own count means nothing here
    int count = 0;
};
// In the order in which each kind first occurs: the rows' currencies, the items, the rows' items, the other currencies.
// Every rune stands by itself.
std::vector<RewardStruc> MergePrizes(const Prizes& prizes);

class PrizeItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(PrizeItemUI)
    UI(FinalItemUI, mItemUI)
    void RefreshInfo(const RewardStruc& entry);
};

class PrizeWindow : public MyWindow, public NoticeWnd, public NoToasts {
public:
    DECLARE_VIEW(PrizeWindow)
    using Param = Prizes;
    UI(Label, mLabTitle)
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI(Node, mTrFlag)
    UI_ON(OnClickClose)

    const std::vector<RewardStruc>& Entries() const { return mListRewardStruc; }

    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { prizes_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    Prizes prizes_;
    std::vector<RewardStruc> mListRewardStruc;
    std::vector<Handle<PrizeItemUI>> mListPrizeui;
    Handle<Node> effect_;
    float stime = 0;  // since it opened
};

}  // namespace game
