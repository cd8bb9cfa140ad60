#include "ui/help/problem_report.h"

#include <cmath>

#include "engine/base/clock.h"
#include "ui/notice/game_notice.h"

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

void ProblemReport::send(const std::string& question, const std::string& mail, bool advise, const std::string& account,
                         std::int64_t playerId) {
    if (question.find_first_not_of(" \t\r\n") == question.npos) return GameNotice::ShowNotcie(emptyNotice);
    const double now = engine::clock().realtime(), passed = now - mSendTime;
    if (mSendTime > 0 && passed <= pause)
        return GameNotice::ShowNotcie(waitNotice, int(std::nearbyint(pause - passed)));
    if (!post) return;
    mSendTime = now;
    post("xq7/xq7_bug_report.php?",
         {{"mail", wideBlanks(mail)},
          {"serverid", std::to_string(lastServer ? lastServer().id : 0)},
          {"isadvise", advise ? "1" : "0"},
          {"question", wideBlanks(question)},
          {"account", account},
          {"playerid", std::to_string(playerId)}},
         [advise] { GameNotice::ShowNotcie(advise ? thanksForAdvice : thanksForReport); });
}

}  // namespace game
