#include "player/week_quiz.h"

#include <algorithm>

#include "core/game_time.h"
#include "engine/text/literal.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

void WeekQuiz::Init() {
    messages_.Register(this, &WeekQuiz::OnQueryWeekQuestionAck, &WeekQuiz::OnWeekQuestionAnswerAck,
                       &WeekQuiz::OnWeekQuestionHelpAck, &WeekQuiz::OnOtherQuestionAck,
                       &WeekQuiz::OnQueryOtherQuestionAck);
}
void WeekQuiz::Clear() {
    messages_.UnRegisterAll();
    QuestionIndex = QuestionConfig = FailCount = HelpCount = TrueCount = 0;
    mListPlayerQuestion.clear();
}

// ---- requests

static constexpr int tooLate = 3310;  // notice

void WeekQuiz::QueryWeekQuestion() { Send(NFMsg::QueryWeekQuestionReq{}); }
// It names no question: a second one would answer the next.
void WeekQuiz::AnswerWeekQuestion(int answer) {
    if (!IsUnderWay<NFMsg::WeekQuestionAnswerReq>()) Send(NFMsg::WeekQuestionAnswerReq{.select = answer});
}
void WeekQuiz::HelpWeekQuestion() { Send(NFMsg::WeekQuestionHelpReq{}); }
void WeekQuiz::QueryOtherQuestion(std::int64_t player, int config) {
    if (ExpiredQuestion(player, config)) return GameNotice::ShowNotcie(tooLate);
    Send(NFMsg::QueryOtherQuestionReq{.player = player, .config = config});
}
void WeekQuiz::OtherQuestion(std::int64_t player, int config, int answer) {
    Send(NFMsg::OtherQuestionReq{.player = player, .config = config, .answer = answer});
}
bool WeekQuiz::ExpiredQuestion(std::int64_t player, int config) const {
    return std::ranges::count(mListPlayerQuestion, std::pair(player, config)) > 0;
}
int WeekQuiz::AnswerOtherQuestionCount() const {
    return TeamManager::Instance->GetTeamAttribute(AttributeName::answer_other_count);
}

// ---- answers

void WeekQuiz::OnQueryWeekQuestionAck(const NFMsg::QueryWeekQuestionAck& ack) {
    QuestionIndex = ack.question_index;
    QuestionConfig = ack.question_config;
    FailCount = ack.fail_count;
    HelpCount = ack.help_count;
    TrueCount = ack.true_count;
    actionQueryQuestion();
}
void WeekQuiz::OnWeekQuestionAnswerAck(const NFMsg::WeekQuestionAnswerAck& ack) {
    QuestionIndex = ack.next_index;
    QuestionConfig = ack.next_config;
    FailCount = ack.fail_count;
    HelpCount = ack.help_count;
    TrueCount = ack.true_count;
    if (ack.select_answer == ack.true_answer && !ack.helpplayer.empty())
        GameNotice::ShowNotcie(3311, engine::literal(ack.helpplayer));
    actionAnswerQuestion(ack.select_answer, ack.true_answer);
}
void WeekQuiz::OnWeekQuestionHelpAck(const NFMsg::WeekQuestionHelpAck& ack) {
    HelpCount = ack.help_count;
    actionQuestionHelp();
}

void WeekQuiz::dealtWith(std::int64_t player, int config) {
    if (!ExpiredQuestion(player, config)) mListPlayerQuestion.emplace_back(player, config);
}
void WeekQuiz::OnOtherQuestionAck(const NFMsg::OtherQuestionAck& ack) {
    constexpr int right = 1, wrong = 2, late = 3;
    if (ack.type == late) GameNotice::ShowNotcie(tooLate);
    if (ack.type == right) GameNotice::ShowNotcie(3317);
    if (ack.type == wrong) {
        AnswerWaitTime = GameTime::Time();
        GameNotice::ShowNotcie(3312);
    } else {
        dealtWith(ack.playerid, ack.config);
    }
    actionAnswerOther(ack.playerid, ack.config, ack.type, false);
}
void WeekQuiz::OnQueryOtherQuestionAck(const NFMsg::QueryOtherQuestionAck& ack) {
    const bool late = ack.type == 3;
    if (late) {
        GameNotice::ShowNotcie(tooLate);
        dealtWith(ack.playerid, ack.config);
    }
    actionAnswerOther(ack.playerid, ack.config, ack.type, !late);
}

}  // namespace game
