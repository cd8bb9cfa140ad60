#include "tasks/newcomer/early_task_window.h"

#include "content/language_manager.h"
#include "doors/tasks.h"
#include "tasks/newcomer/newbie_task_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(EarlyTaskWindow)

void Door::OpenEarlyTasks() { UIManager::Instance()->OpenWindow<EarlyTaskWindow>(); }

TaskProgramme& EarlyTaskWindow::Programme() const { return NewbieTaskManager::Instance->early; }

void EarlyTaskWindow::OnInitWindow() {
    constexpr int dayText = 410597;
    ProgrammeWindow::OnInitWindow();
    int day = 0;
    for (const auto& tab : mBtnList) {
        tab->SetInfo("mx-bz-an1", "mx-bz-an2", {}, {});
        tab->mLabName->setText(LanguageManager::GetLanguage(dayText, ++day));
    }
}

void EarlyTaskWindow::OnOpenWindow() {
    int day = 0;
    for (const auto& tab : mBtnList) tab->mSprIcon->setColor(engine::rgb(Programme().IsOpen(++day) ? 0xffffff : 0));
    ProgrammeWindow::OnOpenWindow();
}

int EarlyTaskWindow::BarScore(int score, const std::vector<ScoreReward>& rewards) const {
    return rewards.size() > 1 && score == rewards[1].threshold ? score + 4 : score;
}

void EarlyTaskWindow::ChangePage(int day) {
    constexpr int opensOnDay = 3292;
    if (!Programme().IsOpen(day)) return GameNotice::ShowNotcie(opensOnDay, day);
    ProgrammeWindow::ChangePage(day);
}

}  // namespace game
