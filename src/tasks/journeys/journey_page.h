// The journeys: main groups at the left, the steps of the chosen one at the right.
#pragma once
#include "tasks/journeys/journey_info.h"
#include "ui/sliding_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class JourneyMainUI : public ScrollCell<const JourneyMainInfo*> {
public:
    DECLARE_VIEW(JourneyMainUI)
    UI(Label, mLabName)
    UI(Sprite, mSprBJ)  // the background
    UI(Sprite, mSprIcon)
    UI(Node, mSprMark)
    UI_ON(OnClickBack)
    void OnShow(const JourneyMainInfo* const& group) override;
};

class JourneItemUI : public ScrollCell<std::optional<JourneyInfo>> {  // none: an empty row
public:
    DECLARE_VIEW(JourneItemUI)
    UI(Node, mTraNeedShow)
    UI(Label, mLabDes)
    UI(Label, mLabRewardCount)
    UI(Sprite, mSprRewardIcon)
    UI(Sprite, mSprBtn)
    UI(Label, mLabBtn)
    UI(Node, mTraRewarded)
    UI(Node, mTraJinXingZhong)  // in progress
    UI_ON(OnClickReward)
    void OnShow(const std::optional<JourneyInfo>& step) override;
};

class JourneyPage : public SlidingPage {
public:
    DECLARE_VIEW(JourneyPage)
    UI(BetterScrollView, mScrollJourneyMain, ui::cell<JourneyMainUI>())
    UI(BetterScrollView, mBetterScrollJourney, ui::cell<JourneItemUI>())

    void Choose(const JourneyMainInfo& group);
    bool IsSelect(const JourneyMainInfo& group) const { return &group == mNowOpenInfo; }

    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void OnRefreshJourney(bool all);
    void RefreshSteps();

    KeptEntry<> chosen_{this};
    const JourneyMainInfo* mNowOpenInfo = nullptr;
};

}  // namespace game
