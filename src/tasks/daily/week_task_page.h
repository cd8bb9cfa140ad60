// The week's tasks, and a chest for each tier of their activity.
#pragma once
#include "engine/scene/clips.h"
#include "kit/offers/attention_effect.h"
#include "tasks/daily/week_tasks.h"
#include "ui/countdown.h"
#include "ui/sliding_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class WeekTaskUI : public ScrollCell<WeekTaskInfo> {
public:
    DECLARE_VIEW(WeekTaskUI)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Label, mLabCount)
    UI(Label, mLabLiveness)
    UI(Node, mTraJinXingZhong)  // in progress
    UI(Node, mTraOk)
    UI(Node, mTraYiLingQu)  // done
    UI_ON(OnClickTask)
    UI_ON(OnClickOk)
    void OnShow(const WeekTaskInfo& task) override;
};

class WeekTaskReward : public engine::ui::View {
public:
    DECLARE_VIEW(WeekTaskReward)
    UI(Sprite, mSprIcon)
    UI(Node, mSprMark)  // claimed
    UI(Label, mLabValue)
    UI(engine::ClipPlayer, mAnimation)
    UI_ON(OnClickInfo)

    void Refresh(int tier);
    AttentionEffect glow{AttentionEffect::inFront, "Ui/eff_ui_baoxiang"};

private:
    int mRewardIndex = 0;  // its tier; 0: not known yet
};

class WeekTaskPage : public SlidingPage {
public:
    DECLARE_VIEW(WeekTaskPage)
    UI(BetterScrollView, mScrollTask, ui::cell<WeekTaskUI>())
    UI(Bar, mSliderActive)
    UI(Label, mLabActive)
    UI(Label, mLabReTime)
    UI_LIST(WeekTaskReward, mListWeekTaskReward, {5, "1 2 3 4 5"})  // named after their tiers
    UI_VALUE(float, totalWeight, 711)                               // the bar's length

    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenPage() override;
    void OnUpdate() override;

private:
    void OnRefreshWeekTask();
    void RefreshTiers();

    Countdown renewal_;
};

}  // namespace game
