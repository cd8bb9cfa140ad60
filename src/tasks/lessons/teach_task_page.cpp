#include "tasks/lessons/teach_task_page.h"

#include "engine/base/log.h"
#include "model/item/reward_info.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "tasks/task_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeachItemUI)
DEFINE_VIEW(TeachTaskPage)

void TeachItemUI::OnShow(const TeachTaskInfo& lesson) {
    object().setName(engine::join("TeachItemUI", lesson.data->id));
    mLabName->setText(lesson.Name());
    mLabDes->setText(lesson.Des());
    mSprBtn->object().setActive(lesson.canGo && !lesson.IsFinish);
    mTraWeiKaiQi->setActive(!lesson.canGo);
    mTraBlackMask->setActive(!lesson.canGo);
    mTraYiTongGuan->setActive(lesson.IsFinish);
    mTraShiFan->setActive(lesson.IsCanShowVideo || lesson.IsFinish);
    const RewardPtr reward = lesson.TaskReward();
    mLabRewardCount->setText(reward ? std::to_string(reward->money()) : "");
    mLabRewardGold->setText(reward ? std::to_string(reward->gold()) : "");
}

void TeachItemUI::OnClickFight() {
    GameUtils::PlaySound("click");
    TaskManager::Instance->lessons.StartTeachCombat(Data().data->combat);
}

void TeachItemUI::OnClickVideo() {
    GameUtils::PlaySound("ui_toggle");
    GameUtils::PlaySound("click");
    Data().PlayVideo();
}

// ---- TeachTaskPage

void TeachTaskPage::OnInitPage() {
    SlidingPage::OnInitPage();
    for (std::size_t i = 0; i < mListBtn.size(); ++i) {
        mListBtn[i]->SetInfo("yeqian1", "yeqian2", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
        TouchListener::of(mListBtn[i]->object()).click = [this, i](Node&) {
            GameUtils::PlaySound("click");
            chooseLevel(int(i) + 1);
            RefreshLeftPage();
        };
    }
}

void TeachTaskPage::OnRegisterEvent() {
    whileOpen += TaskManager::Instance->lessons.actionRefreshTeach.add([this] { RefreshLeftPage(); });
}

void TeachTaskPage::OnOpenPage() {
    Lessons& lessons = TaskManager::Instance->lessons;
    chooseLevel(IsRecovery() ? *mLevel : std::exchange(lessons.levelToShow, 1));
    lessons.isFirstQuertTeach ? lessons.QueryTeach() : RefreshLeftPage();
    SlidingPage::OnOpenPage();
}

void TeachTaskPage::chooseLevel(int level) {
    mLevel = level;
    for (std::size_t i = 0; i < mListBtn.size(); ++i) mListBtn[i]->RefreshSelect(int(i) + 1 == level);
}

void TeachTaskPage::RefreshLeftPage() { mScrollTeach->ShowList(TaskManager::Instance->lessons.GetTeachInfo(mLevel)); }

}  // namespace game
