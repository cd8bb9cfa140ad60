#include "tasks/newcomer/programme_window.h"

#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "player/team_manager.h"
#include "tasks/task_looks.h"
#include "tasks/task_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EarlyTaskUIGroup)
DEFINE_VIEW(EarlyTaskUI)

static ItemInfoPtr firstItemOf(const ScoreReward& reward) {
    const RewardPtr info = RewardInfo::NewRewardInfo(reward.reward);
    const auto items = info ? info->GetAwardItems() : std::vector<ItemInfoPtr>();
    return items.empty() ? nullptr : items.front();
}

void EarlyTaskUIGroup::Show(const ScoreReward& reward) {
    Point->setText(reward.threshold);
    Dot->setActive(reward.claimed);
    glow_.Show(Rare->object(), reward.claimable);
    const ItemInfoPtr item = firstItemOf(reward);
    if (!item) return;
    Icon->setSprite(item->Icon());
    Rare->setSprite(item->QualityIcon());
    Count->setText(item->Count());
}

static TaskProgramme& programmeOf(const EarlyTaskUI& cell) {
    return cell.object().getInParents<ProgrammeWindow>()->Programme();
}

void EarlyTaskUI::OnShow(const ProgrammeTask& task) {
    const TaskProgramme& programme = programmeOf(*this);
    mLabDes->setText(programme.Des(task));
    mLabCount->setText(engine::join(task.process, "/", task.MaxProcess));
    mReward->Show(task.RewardID);
    const bool acts = task.CanClaim() || programme.ShowsLink(task);
    mSprBtn->object().setActive(!task.finish && acts);
    mTrTip->setActive(!task.finish && !acts);
    mTrFinish->setActive(task.finish);
    ShowTaskButton(*mSprBtn, *mLabBtn, task.CanClaim());
}

void EarlyTaskUI::OnClickTask() {
    GameUtils::PlaySound("click");
    if (Data().CanClaim()) return programmeOf(*this).ClaimTask(Data().ConfigID);
    TaskManager::ToLink(Data().LinkType, Data().LinkParam);
}

// ---- the window

void ProgrammeWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    for (std::size_t i = 0; i < mBtnList.size(); ++i)
        TouchListener::of(mBtnList[i]->object()).click = [this, page = int(i) + 1](Node&) {
            GameUtils::PlaySound("page");
            if (page != page_) ChangePage(page);
        };
    for (std::size_t i = 0; i < mItemList.size(); ++i)
        TouchListener::of(mItemList[i]->object()).click = [this, i](Node&) { OnClickReward(i); };
}

void ProgrammeWindow::OnRegisterEvent() {
    whileOpen += Programme().actionTaskUpdate.add([this] {
        mScroll->ShowList(Programme().SortedTasks(page_), false);
        RefreshScore();
    });
    whileOpen += Programme().actionFlagUpdate.add([this] { RefreshScore(); });
}

void ProgrammeWindow::ChangePage(int page) {
    page_ = page;
    RefreshUI();
}

void ProgrammeWindow::RefreshUI() {
    for (std::size_t i = 0; i < mBtnList.size(); ++i) mBtnList[i]->RefreshSelect(int(i) + 1 == page_);
    mScroll->ShowList(Programme().SortedTasks(page_));
    RefreshScore();
}

void ProgrammeWindow::RefreshScore() {
    const int score = Programme().Score(page_);
    const auto rewards = Programme().ScoreRewards(page_);
    int most = 0;
    for (std::size_t i = 0; i < std::min(rewards.size(), mItemList.size()); ++i) {
        mItemList[i]->Show(rewards[i]);
        most = std::max(most, rewards[i].threshold);
    }
    mSlider->setValue(BarShare(BarScore(score, rewards), most));
    mLabProcess->setText(score);
    for (std::size_t i = 0; i < mDotList.size(); ++i) mDotList[i]->setActive(Programme().RewardNotice(int(i) + 1));
}

void ProgrammeWindow::OnClickReward(std::size_t index) {
    GameUtils::PlaySound("page");
    const auto rewards = Programme().ScoreRewards(page_);
    if (index >= rewards.size()) return engine::error("rewardlist count <= ", index);
    if (rewards[index].claimable) return Programme().ClaimScoreReward(page_, int(index));
    if (const ItemInfoPtr item = firstItemOf(rewards[index])) ShowRewardTip(item->Name(), item->Des());
}

void ProgrammeWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
