// Daily tasks, journeys, practice fights, the week's activity and the season, a page each.
#pragma once
#include "ui/my_page.h"

namespace game {

enum class TaskPageType { EverydayTask = 0, Journey = 1, TeachTask = 2, WeekTask = 3, BattlePass = 4 };
template <>
inline constexpr std::array pageNames<TaskPageType>{"EverydayTask", "Journey", "TeachTask", "WeekTask", "BattlePass"};

class TaskWindow : public MyPageWindow<TaskPageType> {
public:
    DECLARE_VIEW(TaskWindow)
    UI_LIST(Node, mListDot, {4})  // of all pages but the practice fights
    UI(Label, mLabName)
    UI_ON(OnClickClose)

    static void Show(TaskPageType page);  // opens the window, or turns its page

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnRefreshPage() override;
    void OnClickChangePage(Node& button) override;

private:
    void RefreshDot();
};

}  // namespace game
