#include "tasks/daily/everyday_task_page.h"

#include "core/game_time.h"
#include "core/text_format.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"
#include "tasks/task_looks.h"
#include "tasks/task_manager.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TaskUI)
DEFINE_VIEW(EverydayTaskPage)

void TaskUI::OnShow(const TaskInfo& task) {
    mLabName->setText(task.Name());
    mLabDes->setText(task.Des());
    mLabProcess->setText(task.Progress());
    const SingleReward reward = SingleRewardOf(task.data->rewardID);
    mSprRewardIcon->setSprite(reward.icon);
    mLabZuanShi->setText(reward.count);

    const bool ofAllOthers = task.Is(TaskConditionType::finishAllTask);
    deadline_ = ofAllOthers ? task.mFinishTime : 0;
    mLabFinishTime->object().setActive(deadline_ != 0);
    mButtonScale->setEnabled(!ofAllOthers);
    mTraNew->setActive(task.data->isExtra == int(TaskType::extraTask));

    const bool acts = task.isFinished() || task.LinkType() != 0;
    mTraYiLingQu->setActive(task.isReward());
    mTraJinXingZhong->setActive(!task.isReward() && !acts);
    mTraOk->object().setActive(!task.isReward() && acts);
    ShowTaskButton(*mTraOk, *mLabBtn, task.isFinished());
}

void TaskUI::onUpdate() {
    if (deadline_ == 0) return;
    const auto left = std::clamp<std::int64_t>(deadline_ - GameTime::CurrentTime(), 0, INT32_MAX);
    mLabFinishTime->setText(Utils::GetNormalCDString(int(left)));
}

void TaskUI::OnClickTask() { GameUtils::PlaySound("ui_toggle"); }

void TaskUI::OnClickOk() {
    GameUtils::PlaySound("click");
    const TaskInfo task = Data();
    if (!task.isFinished()) return TaskManager::ToLink(task.LinkType(), task.data->linkParam);
    TaskManager::Instance->daily.SendRewardTask(task.id);
    GameNotice::HoldToastsForAnswer();
}

void TaskUI::OnClickReward() {
    GameUtils::PlaySound("click");
    GameUtils::PlaySound("ui_toggle");
    const SingleReward reward = SingleRewardOf(Data().data->rewardID);
    ShowRewardTip(reward.name, reward.des);
}

// ---- the page

void EverydayTaskPage::OnRegisterEvent() {
    TaskManager& tasks = *TaskManager::Instance;
    whileOpen += tasks.daily.actionRefreshTask.add([this](const std::vector<TaskInfo>& all) { OnRefreshTask(all); });
}

void EverydayTaskPage::OnOpenPage() {
    DailyTasks& daily = TaskManager::Instance->daily;
    daily.QueryTask(false);
    daily.QueryTask(true);  // what is known may be a part of them
    SlidingPage::OnOpenPage();
    mScrollTask->ResetPosition();
}

void EverydayTaskPage::OnRefreshTask(const std::vector<TaskInfo>& tasks) {
    mTraFinishAllTask->setActive(tasks.empty());
    mScrollTask->ShowList(tasks);
    TeamManager::Instance->OperaNewMsg(CityEventType::EverydayTask, std::ranges::any_of(tasks, &TaskInfo::CanClaim));
}

}  // namespace game
