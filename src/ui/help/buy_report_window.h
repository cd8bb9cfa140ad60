// Where a player reports a problem or makes a suggestion.
#pragma once
#include "ui/help/problem_report.h"
#include "ui/my_window.h"

namespace game {

class BuyReportWindow : public MyWindow {
public:
    DECLARE_VIEW(BuyReportWindow)
    UI(Label, mLabQQ)
    UI(Label, mLabVX)
    UI(Node, mTrQR)
    UI(Input, mInputMail)
    UI(Input, mInputInfo)
    UI(Label, mLabServer)
    UI_ON(OnClickAdvise)
    UI_ON(OnClickSubmit)
    UI_ON(OnClickClose)
    void OnOpenWindow() override;

private:
    void report(bool advise);
    ProblemReport report_;
};

}  // namespace game
