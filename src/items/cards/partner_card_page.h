// A hero's twelve card grids, and the cards that fit the chosen one. A page of the hero window.
#pragma once
#include "items/cards/partner_card_ui.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PartnerCardPage : public MyPage {
public:
    DECLARE_VIEW(PartnerCardPage)
    struct Param {
        PartnerPtr hero;
        std::function<void()> callback;                                // a grid was opened
        std::function<void(std::int64_t holder, int card)> callback2;  // the player wants to see who holds a card
    };
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrRight)
    UI_LIST(PartnerCardGroup, mListPartnerCardGroup, {cardGroups})
    UI(Node, mTraPCSelectRight)
    // ---- the candidates
    UI(Node, mTraPartnerCardLeft)
    UI(BetterScrollView, mScrollPartnerCard, engine::ui::cell<PartnerCardItemUI>())
    UI(Node, mTraPartnerCardSelect)
    UI(Node, mTraPartnerCardNoCard)
    UI_LIST(Node, mListPCBtn, {3})  // remove, raise, put in
    UI_ON(ClickPCReplace)
    UI_ON(ClickPCReboard)
    UI_ON(ClickPCUpStar)
    UI_ON(ClickPCConvert)
    UI_ON(ClickClosePartnerCardLeft)

    int nowGrid = -1;       // none
    PcardItemInfo nowItem;  // the chosen candidate; without an item: none

    void OnOpenPartnerCard(const PartnerPtr& hero);  // none: the one that is shown
    void ShowPartnerCardLeft(bool show, std::function<void()> done = {});
    void CloseCardPage(bool move);

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitPage() override;
    void OnSetPageParams(const WndParam& param) override;
    WndParam OnGetPageParams() const override { return param_; }
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override { ShowPartnerCardLeft(false); }

private:
    PartnerCardGrid& gridUI(int grid) const;
    bool hasGrid() const { return param_.hero && nowGrid >= 0 && nowGrid < cardGroups * gridsPerGroup; }
    void RefreshPartnerCard(), RefreshPCLeftPage(), showGrid(), showChoice(bool canRaise);
    void OnClickOpenPartnerCardUI(int grid);
    void OnClickSelectPartnerCard(const PcardItemInfo& card);
    void OnLoadPCReplace(int grid, int card, std::int64_t hero);
    void OnLoadPCResolve(int fragments, int gold);

    Param param_;
    std::vector<PcardItemInfo> candidates_;
    std::size_t index = 0;  // where the choice stood last
};

}  // namespace game
