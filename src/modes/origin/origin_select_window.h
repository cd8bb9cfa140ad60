// The list of the origin tree's levels; in groups when there are many.
#pragma once
#include "engine/base/log.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

// Stars 3 of 9 give "(3/9)".
inline std::string OriginStarText(int stars, int of) { return engine::join("(", stars, "/", of, ")"); }

// One row of the list; its data is the level number itself, and everything else is read from
// OriginManager each time it is shown.
class OriginSelectUI : public ScrollCell<int> {
public:
    DECLARE_VIEW(OriginSelectUI)
    UI(Label, mLabLevel)
    UI(Label, mLabStar)
    UI(Node, mLabLock)
    UI(Node, mTrDot)
    UI(Node, mTrSelect)
    UI_ON(OnClickLevel)

    void OnShow(const int& level) override;
    // Set by the window when it wires its cells; a tap without it only plays the sound.
    std::function<void(int level)> actionClickLevel;
};

class OriginGroupTab : public SimpleBtn {
public:
    DECLARE_VIEW(OriginGroupTab)
    UI(Label, mLabStar)
    UI(Node, mTrDot)
    UI_ON(OnClickGroup)

    void Show(int first, int last);
    // Set once per tab in OnInitWindow, where it captures the tab's group index.
    std::function<void()> actionClick;
};

class OriginSelectWindow : public MyWindow {
public:
    DECLARE_VIEW(OriginSelectWindow)
    static constexpr int levelsInGroup = 25;
    struct Param {
        std::function<void()> callback;  // a level was chosen
    };
    UI(BetterScrollView, mScroll, ui::cell<OriginSelectUI>())
    UI_LIST(OriginGroupTab, mListBtn)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    // Keeps the opener's parameters until a level is chosen; the callback in them may be empty.
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    // Needs nowType to be set first; it also updates which tab looks selected.
    void showGroup();
    void choose(int level);

    Param param_;
    // Counts from 0, so group 1 starts at level 26.
    int nowType = 0;  // the group that is listed
};

}  // namespace game
