/*
 * Runs the window that holds the five task pages. Show is the way in for callers that want a
 * certain page: it opens the window with that page, or turns the page of one already open.
 * mNowPage holds the current page as a number and also selects the title. Red dots are drawn on
 * opening and again on each actionRedDot signal while the window is open.
 */
#include "tasks/task_window.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/tasks.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "player/city_event.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "tasks/task_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TaskWindow)

void Door::OpenTasks() { UIManager::Instance()->OpenWindow<TaskWindow>(true); }
static const Entrance lessonsEntrance{LinkType::Teach, [] { TaskWindow::Show(TaskPageType::TeachTask); }};

void TaskWindow::Show(TaskPageType page) {
    UIManager& windows = *UIManager::Instance();
    if (!windows.IsOpen<TaskWindow>()) {
        windows.OpenWindowByParam<TaskWindow>(page, true);
        return;
    }
    TaskWindow& window = *windows.FindWindow<TaskWindow>();
    // The old page is closed while it is still the current one, before mNowPage names the new one.
    if (window.mNowMyPage) window.mNowMyPage->ClosePage();
    window.mNowPage = int(page);
    window.RefreshPage();
}

void TaskWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void TaskWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::VPGoldMoney); }

void TaskWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionRedDot.add([this] { RefreshDot(); });
}

void TaskWindow::OnOpenWindow() {
    GameSetting::ForbidShowTaskDot = true;
    mListDot[0]->setName("open");  // the tutorial tells by it
    RefreshPage();
    RefreshDot();
}

void TaskWindow::OnCloseWindow() {
    mListDot[0]->setName("close");
    MyPageWindow::OnCloseWindow();
}

void TaskWindow::RefreshDot() {
    // Follows the order of mListDot and not that of TaskPageType: index 2 is the weekly page,
    // because practice fights have no dot.
    constexpr CityEventType dots[] = {CityEventType::EverydayTask, CityEventType::Journey, CityEventType::WeekTask,
                                      CityEventType::BattlePass};
    for (std::size_t i = 0; i < std::min(mListDot.size(), std::size(dots)); ++i)
        mListDot[i]->setActive(TeamManager::Instance->GetDotShow(dots[i]));
}

void TaskWindow::OnRefreshPage() {
    // Indexed by page number, so a new page needs its title here; at throws for a number past the
    // end.
    constexpr std::array titles{11853, 11854, 11855, 410323, 65212};
    mLabName->setText(LanguageManager::GetLanguage(titles.at(std::size_t(mNowPage))));
}

void TaskWindow::OnClickChangePage(Node& button) {
    const auto page = TaskPageType(TouchListener::of(button).param<int>(mNowPage));
    // Returning before the base call keeps the present page when practice fights are locked.
    if (page == TaskPageType::TeachTask && !CheckUnlocked(FunType::teach)) return GameUtils::PlaySound("page");
    MyPageWindow::OnClickChangePage(button);
}

void TaskWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
    // Left on the daily page, not on the one last viewed.
    mNowPage = int(TaskPageType::EverydayTask);
}

}  // namespace game
