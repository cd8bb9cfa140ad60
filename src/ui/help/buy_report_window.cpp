#include "ui/help/buy_report_window.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BuyReportWindow)

void BuyReportWindow::OnOpenWindow() {
    mLabVX->setText(LanguageManager::GetLanguage(410081, GameParamData::Instance.vx));
    mLabQQ->setText(LanguageManager::GetLanguage(410082, GameParamData::Instance.qq));
    for (Node* hidden : {&mLabVX->object(), &mLabQQ->object(), mTrQR.get()}) hidden->setActive(false);
    mLabServer->setText(ProblemReport::lastServer ? ProblemReport::lastServer().name : std::string());
}

void BuyReportWindow::report(bool advise) {
    GameUtils::PlaySound("click");
    report_.send(mInputInfo->text(), mInputMail->text(), advise, Session::GameServerID(), Session::accountPlayerID);
}
void BuyReportWindow::OnClickAdvise() { report(true); }
void BuyReportWindow::OnClickSubmit() { report(false); }
void BuyReportWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
