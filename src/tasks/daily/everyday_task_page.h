// Today's tasks: a finished one is claimed here, a running one leads to its feature.
#pragma once
#include "tasks/daily/daily_tasks.h"
#include "ui/sliding_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class TaskUI : public ScrollCell<TaskInfo> {
public:
    DECLARE_VIEW(TaskUI)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Label, mLabProcess)
    UI(Sprite, mSprRewardIcon)
    UI(Label, mLabZuanShi)  // the reward's count
    UI(Label, mLabFinishTime)
    UI(Node, mTraNew)           // an extra task
    UI(Node, mTraJinXingZhong)  // in progress
    UI(Node, mTraYiLingQu)      // claimed
    UI(Sprite, mTraOk)
    UI(Label, mLabBtn)
    UI(engine::ui::ButtonScale, mButtonScale)
    UI_ON(OnClickTask)
    UI_ON(OnClickOk)
    UI_ON(OnClickReward)
    void OnShow(const TaskInfo& task) override;
    void onUpdate() override;

private:
    std::int64_t deadline_ = 0;  // 0: no countdown
};

class EverydayTaskPage : public SlidingPage {
public:
    DECLARE_VIEW(EverydayTaskPage)
    UI(BetterScrollView, mScrollTask, ui::cell<TaskUI>())
    UI(Node, mTraFinishAllTask)  // there is no task
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void OnRefreshTask(const std::vector<TaskInfo>& tasks);
};

}  // namespace game
