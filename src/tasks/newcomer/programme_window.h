// The base of the windows of both programmes: a tab for each page, its tasks, and its score with the rewards for it.
#pragma once
#include "kit/offers/attention_effect.h"
#include "kit/offers/reward_row.h"
#include "tasks/newcomer/task_programme.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class EarlyTaskUIGroup : public engine::ui::View {  // a reward for the score
public:
    DECLARE_VIEW(EarlyTaskUIGroup)
    UI(Sprite, Icon)
    UI(Sprite, Rare)
    UI(Label, Count)
    UI(Node, Dot)  // claimed
    UI(Label, Point)
    void Show(const ScoreReward& reward);

private:
    AttentionEffect glow_{AttentionEffect::inFront};
};

class EarlyTaskUI : public ScrollCell<ProgrammeTask> {
public:
    DECLARE_VIEW(EarlyTaskUI)
    UI(Label, mLabDes)
    UI(Label, mLabCount)
    UI(RewardRow, mReward)
    UI(Sprite, mSprBtn)
    UI(Label, mLabBtn)
    UI(Node, mTrFinish)
    UI(Node, mTrTip)  // running, and without a link
    UI_ON(OnClickTask)
    void OnShow(const ProgrammeTask& task) override;
};

class ProgrammeWindow : public MyWindow, public DrawnAnew {
public:
    using Self = ProgrammeWindow;
    UI_LIST(SimpleBtn, mBtnList, {7})
    UI_LIST(Node, mDotList, {7})
    UI_LIST(EarlyTaskUIGroup, mItemList, {3})
    UI(BetterScrollView, mScroll, ui::cell<EarlyTaskUI>())
    UI(Bar, mSlider)
    UI(Label, mLabProcess)
    UI_ON(OnClickClose)

    virtual TaskProgramme& Programme() const = 0;
    int Page() const { return page_; }

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override { RefreshUI(); }

protected:
    // The slots don't stand quite where their thresholds are: the score that the bar shows to meet them.
    virtual int BarScore(int score, const std::vector<ScoreReward>& rewards) const = 0;
    virtual void ChangePage(int page);

private:
    void RefreshUI();
    void RefreshScore();
    void OnClickReward(std::size_t index);

    int page_ = 1;
};

}  // namespace game
