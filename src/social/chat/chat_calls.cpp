#include "social/chat/chat_calls.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "doors/team_dungeon.h"
#include "player/team_manager.h"
#include "player/week_quiz.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "social/community/question_window.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"
#include "wire/number.h"

namespace game::ChatCalls {
namespace {

struct TeamCall {
    int progress = 0, lowestLevel = 0, highestLevel = 0, dungeon = 0;
    std::int64_t team = 0;
};

std::optional<TeamCall> readTeamCall(const std::vector<std::string>& pieces) {
    using wire::readNumber;
    TeamCall call;
    if (pieces.size() >= ChatContent::recruitingPieces && readNumber(pieces[2], call.progress) &&
        readNumber(pieces[3], call.lowestLevel) && readNumber(pieces[4], call.highestLevel) &&
        readNumber(pieces[7], call.team) && readNumber(pieces[8], call.dungeon))
        return call;
    return std::nullopt;
}

// A notice; 0: he may join.
int refusalOf(const TeamCall& call) {
    constexpr int levelTooHigh = 120, levelTooLow = 121, notOpen = 122, notFarEnough = 123, inATeam = 124;
    if (Door::IsInTeamCopy()) return inATeam;
    if (TeamManager::Instance->Level() > call.highestLevel) return levelTooHigh;
    if (TeamManager::Instance->Level() < call.lowestLevel) return levelTooLow;
    const std::optional<int> progress = Door::TeamCopyProgress(call.dungeon);
    return !progress ? notOpen : *progress + 1 < call.progress ? notFarEnough : 0;
}

int answersLeft() {
    return std::max(0, QuestionParamData::Instance.helpCount - TeamManager::Instance->quiz->AnswerOtherQuestionCount());
}

}  // namespace

void JoinTeam(const FriendChatInfo& line) {
    const auto call = readTeamCall(line.ParamList);
    if (!call) return;
    if (const int refusal = refusalOf(*call)) return GameNotice::ShowNotcie(refusal);
    Door::JoinTeamCopy(call->team);
}

void HelpWithQuestion(const FriendChatInfo& line) {
    constexpr int noAnswersLeft = 3328, tooSoon = 3309;
    WeekQuiz& quiz = *TeamManager::Instance->quiz;
    if (answersLeft() == 0) return GameNotice::ShowNotcie(noAnswersLeft);
    const float wait = quiz.AnswerWaitTime + float(QuestionParamData::Instance.helpCd) - GameTime::Time();
    if (quiz.AnswerWaitTime > 0 && wait > 0) return GameNotice::ShowNotcie(tooSoon, int(wait));
    AwaitAnswer(
        quiz.actionAnswerOther,
        [](std::int64_t player, int question, int, bool mayAnswer) {
            if (mayAnswer) QuestionWindow::OpenForOther(player, question);
        },
        [asked = std::pair(line.id, line.QuestionConfig())](std::int64_t player, int question, int, bool) {
            return asked == std::pair(player, question);
        });
    quiz.QueryOtherQuestion(line.id, line.QuestionConfig());
}

std::string AnswersLeftText() {
    return LanguageManager::GetLanguage(410776, answersLeft(), QuestionParamData::Instance.helpCount);
}

}  // namespace game::ChatCalls
