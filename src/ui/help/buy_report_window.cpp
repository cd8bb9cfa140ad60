#include "ui/help/buy_report_window.h"

#include <cmath>

#include "content/language_manager.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

namespace {
constexpr float pause = 60;  // seconds between two reports
constexpr int emptyNotice = 1026, thanksForAdvice = 1027, thanksForReport = 1028, waitNotice = 1029;

// The service cuts its fields at blanks.
std::string wideBlanks(const std::string& text) {
    std::string wide;
    for (const char c : text) c == ' ' ? wide += "\u3000" : wide += c;
    return wide;
}
}  // namespace

void BuyReportWindow::OnOpenWindow() {
    mLabVX->setText(LanguageManager::GetLanguage(410081, GameParamData::Instance.vx));
    mLabQQ->setText(LanguageManager::GetLanguage(410082, GameParamData::Instance.qq));
    for (Node* hidden : {&mLabVX->object(), &mLabQQ->object(), mTrQR.get()}) hidden->setActive(false);
    mLabServer->setText(lastServer ? lastServer().name : std::string());
}

void BuyReportWindow::report(bool advise) {
    GameUtils::PlaySound("click");
    const std::string& question = mInputInfo->text();
    if (question.find_first_not_of(" \t\r\n") == question.npos) return GameNotice::ShowNotcie(emptyNotice);
    const float now = engine::clock().realtime(), passed = now - mSendTime;
    if (mSendTime > 0 && passed <= pause)
        return GameNotice::ShowNotcie(waitNotice, int(std::nearbyint(pause - passed)));
    if (!post) return;
    mSendTime = now;
    post("xq7/xq7_bug_report.php?",
         {{"mail", wideBlanks(mInputMail->text())},
          {"serverid", std::to_string(lastServer ? lastServer().id : 0)},
          {"isadvise", advise ? "1" : "0"},
          {"question", wideBlanks(question)},
          {"account", Session::GameServerID()},
          {"playerid", std::to_string(Session::accountPlayerID)}},
         [advise] { GameNotice::ShowNotcie(advise ? thanksForAdvice : thanksForReport); });
}
void BuyReportWindow::OnClickAdvise() { report(true); }
void BuyReportWindow::OnClickSubmit() { report(false); }
void BuyReportWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
