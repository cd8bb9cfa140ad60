// What the profile's pages share: a panel that slides in from the right, and on four of them a list of looks.
#pragma once
#include "ui/mode_widgets.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class SidePage : public MyPage {
public:
    using Self = SidePage;
    static constexpr float usualShownX = 340, usualHiddenX = 1140;  // beyond the edge of a wide screen too
    UI(Node, mTrRightIcon)  // the panel
    UI(Node, trShareBtn)
    UI_ON(ClickShare)

    void OnInitPage() override;
    void OnClosePage() override { ShowRightPage(false); }

protected:
    explicit SidePage(float shownX = usualShownX, float hiddenX = usualHiddenX) : shownX_(shownX), hiddenX_(hiddenX) {}
    void ShowRightPage(bool show);

private:
    float shownX_, hiddenX_;
};

// Two tabs, the looks that the player owns and the others, and a marker on the chosen one.
class LookPage : public SidePage {
public:
    using Self = LookPage;
    UI(Sprite, mSprFrameUnLock)
    UI(Sprite, mSprFrameLock)
    UI(BetterScrollView, mScrollFrame)
    UI(Node, trFrameSelect)
    UI_ON(ClickIconUnLock)
    UI_ON(ClickIconLock)

    void OnOpenPage() override { SlideIn(); }

protected:
    using SidePage::SidePage;
    void SlideIn();                            // on the first tab
    virtual void RefreshRightIconFrame() = 0;  // lists the looks of the tab that is shown

    // Without a choice so far, the look in use becomes it if it is among them.
    template <class Row> void List(const std::vector<const Row*>& looks, const Row*& chosen, int inUse) {
        mScrollFrame->ShowList(looks);
        if (const auto used = std::ranges::find(looks, inUse, &Row::id); !chosen && used != looks.end()) chosen = *used;
    }
    template <class Row> void Mark(const Row* chosen) {
        MarkRow(trFrameSelect, *mScrollFrame,
                [chosen](const ScrollItem& item) { return *item.as<const Row*>() == chosen; });
    }
    static std::string Describe(int desLid, const std::string& name);  // fills in "{name}"

    bool mSelectFrameUnLock = true;

private:
    void ShowTab(bool owned);
};

}  // namespace game
