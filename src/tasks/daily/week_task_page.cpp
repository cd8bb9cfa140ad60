#include "tasks/daily/week_task_page.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "kit/rewards/reward_window.h"
#include "model/rows.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "tasks/task_looks.h"
#include "tasks/task_manager.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(WeekTaskUI)
DEFINE_VIEW(WeekTaskReward)
DEFINE_VIEW(WeekTaskPage)

static WeekTasks& thisWeek() { return TaskManager::Instance->week; }

static const ActivetyRewardData* tierRow(int tier) {
    const auto* data = row<ActivetyRewardData>(tier);
    if (!data) engine::error("ActivetyRewardData is NULL,ID:", tier);
    return data;
}

void WeekTaskUI::OnShow(const WeekTaskInfo& task) {
    mLabName->setText(LanguageManager::GetLanguage(task.data->nameLid));
    mLabDes->setText(task.GetDes());
    mLabCount->setText(task.NowPrograssStr());
    mLabLiveness->setText(task.NowLivenessStr());
    mTraJinXingZhong->setActive(!task.isFinished() && task.data->linkType == 0);
    mTraOk->setActive(!task.isFinished() && task.data->linkType != 0);
    mTraYiLingQu->setActive(task.isFinished());
}

void WeekTaskUI::OnClickTask() { GameUtils::PlaySound("ui_toggle"); }

void WeekTaskUI::OnClickOk() {
    GameUtils::PlaySound("click");
    if (!Data().isFinished()) TaskManager::ToLink(Data().data->linkType, Data().data->linkParam);
}

// ---- a chest

void WeekTaskReward::Refresh(int tier) {
    mRewardIndex = tier;
    const bool claimable = thisWeek().CanRewardWeekTask(tier);
    mSprMark->setActive(thisWeek().IsWeekReward(tier));
    mLabValue->setText(WeekTasks::GetWeekRewarActive(tier));
    glow.Show(object(), claimable);
    if (claimable) {
        mAnimation->play("shake");
    } else {
        mAnimation->stop();
        mSprIcon->object().setLocalScale(Vec3(1));
    }
}

void WeekTaskReward::OnClickInfo() {
    constexpr int title = 410323, youWillGet = 410330;
    if (mRewardIndex < 1) return;
    if (thisWeek().CanRewardWeekTask(mRewardIndex)) {
        thisWeek().WeekTaskReward(mRewardIndex);
        GameNotice::HoldToastsForAnswer();
    } else if (const auto* tier = tierRow(mRewardIndex)) {
        UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(LanguageManager::GetLanguage(title), tier->reward,
                                                                    youWillGet, true);
    }
}

// ---- the page

void WeekTaskPage::OnRegisterEvent() {
    TaskManager& tasks = *TaskManager::Instance;
    whileOpen += tasks.week.actionRefreshWeekTask.add([this] { OnRefreshWeekTask(); });
    whileOpen += tasks.week.actionWeekTaskReward.add([this](int) { RefreshTiers(); });
}

void WeekTaskPage::OnUnRegisterEvent() {
    for (const auto& chest : mListWeekTaskReward)
        if (chest) chest->glow.Show(chest->object(), false);
}

void WeekTaskPage::OnOpenPage() {
    thisWeek().WeekTaskQuery();
    SlidingPage::OnOpenPage();
}

void WeekTaskPage::OnRefreshWeekTask() {
    mSliderActive->object().setActive(true);
    for (const auto& chest : mListWeekTaskReward)
        PlaceX(&chest->object(),
               WeekTasks::GetWeekRewardPercent(std::atoi(chest->object().name().c_str())) * totalWeight);
    mScrollTask->ShowList(thisWeek().GetWeekTaskList());
    thisWeek().RefreshDot();
    RefreshTiers();
}

void WeekTaskPage::RefreshTiers() {
    int tier = 0;
    for (const auto& chest : mListWeekTaskReward) chest->Refresh(++tier);
    mLabActive->setText(thisWeek().WeekTaskTotalActiveCount());
    mSliderActive->setValue(thisWeek().WeekTaskPercent());
}

void WeekTaskPage::OnUpdate() {
    if (Session::isUpdateFrame)
        renewal_.Show(mLabReTime, thisWeek().WeekTaskRetime(), [] { thisWeek().WeekTaskQuery(); });
}

}  // namespace game
