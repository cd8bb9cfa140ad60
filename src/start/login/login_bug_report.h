// Reports a problem, or makes a suggestion, before the player is in the game.
#pragma once
#include "start/login/login_panel_base.h"
#include "ui/help/problem_report.h"

namespace game {

class LoginBugReport : public LoginMovePanel {
public:
    PANEL(LoginBugReport, BugReport)
    UI(Label, mLabVX)
    UI(Label, mLabQQ)
    UI(Input, mInputMail)
    UI(Label, mLabServer)
    UI(Input, mInputInfo)
    UI(Node, mTrQR)
    UI_ON(OnClickSelectServer)
    UI_ON(OnClickSubmit)
    UI_ON(OnClickAdvise)
    UI_ON(OnClickAddQQ)
    void PanelIn(bool back) override;

private:
    void report(bool advise);
    ProblemReport report_;
};

}  // namespace game
