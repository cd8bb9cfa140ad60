// The next reward for the stars of a mode, and the list of chapters in which more can be earned.
#pragma once
#include "campaign/levels/adventure_info.h"
#include "core/attribute_name.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// Declares two windows that work for one AdventureMode, and the list cell that stands for a
// chapter in the second. The mode comes in as the window parameter and is kept in mAdventureMode,
// which is normal until OnSetWndParamList replaces it. The star window's scroll view is built from
// AdventureSelectUI cells, which hand a click on through a function instead of knowing their
// window.
class AdventureRewardWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(AdventureRewardWindow)
    using Param = AdventureMode;

    UI(Grid, mGrid)
    UI(Label, mLabDes)
    UI(Label, mLabStar)
    UI(Label, mLabAll)
    UI(Node, mTrReward)
    UI_ON(OnClickReward)
    UI_ON(OnClickBuStar)  // earn more stars
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mAdventureMode = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override { RefreshUI(); }

private:
    void RefreshUI();

    AdventureMode mAdventureMode = AdventureMode::normal;
    GameUtils::FinalItemUIs mFinalItemUIList;
};

class AdventureSelectUI : public ScrollCell<ChapterPtr> {
public:
    DECLARE_VIEW(AdventureSelectUI)
    UI(Label, mLabName)
    UI(Label, mLabStar)
    UI_ON(OnClickChapter)

    std::function<void(const ChapterPtr&)> actionClickChapter;
    // A cell is handed just its chapter, so the mode has to be asked for from outside. This
    // function and actionClickChapter start empty, and calling an empty std::function is an error,
    // so they must be set before a cell needs them.
    std::function<AdventureMode()> GetMode;
    void OnShow(const ChapterPtr& chapter) override;
};

class AdventureStarWindow : public MyWindow {
public:
    DECLARE_VIEW(AdventureStarWindow)
    using Param = AdventureMode;

    UI(BetterScrollView, mScroll, ui::cell<AdventureSelectUI>())
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { mAdventureMode = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void OnClickChapter(ChapterPtr chapter);

    AdventureMode mAdventureMode = AdventureMode::normal;
};

}  // namespace game
