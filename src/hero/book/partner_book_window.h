// All heroes of the game, the player's own first. Opened with Door::OpenPartnerBook.
#pragma once
#include "formation/window/hero_filter.h"
#include "hero/book/book_cells.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

// Holds the widgets and the state of the hero book between the window callbacks. The career
// travels as the window parameter into filter_ and is read back from there, so the parameter
// reflects the current choice and not the one it was opened with. Event handlers and OnUpdate
// communicate through two flags.
class PartnerBookWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerBookWindow)
    using Param = int;  // the career; 0: all
    UI(Node, mWdLeftTop)
    UI(Node, mWdRight)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI(BetterScrollView, mScroll, engine::ui::cell<PartnerBookItemUI>())
    UI(Node, trNoPartner)
    UI_LIST(Node, mSortBtns, {3})
    UI(Node, mTrSortPage)
    UI(Label, mLabSort)
    UI(Node, mTrSelectSort)
    UI_ON(OnChooseRace)
    UI_ON(OnClickSort)
    UI_ON(OnClickArray)
    UI_ON(OnClickClose)

    std::string GetFirstPartnerConfig() const;  // of a hero in sight who wears equipment; empty: there is none
    // Switches the whole scroll view, and stays in force until it is called again or the window
    // closes.
    void SetDragEnable(bool enable) { mScroll->setEnabled(enable); }

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { filter_.SetCareer(param.as<Param>()); }
    WndParam OnGetWndParamList() const override { return filter_.Career(); }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    void RefreshPartner(bool fromStart), RefreshSort(), ShowSortPage(bool show), OnChooseSort(int mode);
    HeroFilter filter_;
    // sortOpen_ is where the sort page is heading, not whether its slide has finished. listStale_
    // asks for a new list, cellsStale_ only for a redraw of the cells.
    bool sortOpen_ = false, listStale_ = false, cellsStale_ = false;
};

}  // namespace game
