#include "start/login/login_bug_report.h"

#include "content/language_manager.h"
#include "content/native_utils.h"
#include "schema/tables/client_rows.wire.h"
#include "start/login/login_window_ex.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(LoginBugReport)

void LoginBugReport::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    mLabVX->setText(LanguageManager::GetLanguage(410081, GameParamData::Instance.vx));
    mLabQQ->setText(LanguageManager::GetLanguage(410082, GameParamData::Instance.qq));
    for (Node* hidden : {&mLabVX->object(), &mLabQQ->object(), mTrQR.get()}) hidden->setActive(false);
    const ServerPtr& server = accounts().GetLastServer();
    mLabServer->setText(server ? server->ShowName() : "---");
}

void LoginBugReport::OnClickSelectServer() {
    click();
    chooseServer();
}

void LoginBugReport::report(bool advise) {
    click();
    const AccountInfo* account = accounts().GetCacheAccountData();
    report_.send(mInputInfo->text(), mInputMail->text(), advise, account ? account->AccountName : "",
                 account ? account->uid : 0);
}
void LoginBugReport::OnClickSubmit() { report(false); }
void LoginBugReport::OnClickAdvise() { report(true); }

void LoginBugReport::OnClickAddQQ() {
    click();
    constexpr int cantOpen = 95;
    if (!NativeUtils::JoinQQGroup()) GameNotice::ShowConfrimWindow(cantOpen);
}

}  // namespace game
