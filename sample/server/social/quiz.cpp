// The weekly quiz: the questions in the table's order.
#include "sample/server/new_day.h"
#include "sample/server/stock.h"
#include "schema/quiz.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"

namespace sample {
namespace {

struct Quiz {
    int index = 1, wrong = 0, right = 0, helpLeft = 3;

    const game::QuestionData& question() const {
        const auto& all = rows<game::QuestionData>();
        return all[std::size_t(index - 1) % all.size()];
    }
    bool isOver() const { return index > 10 || wrong >= rows<game::QuestionParamData>().front().maxWrong; }
};

const NewDay newQuiz([](Session& session, bool newWeek) {
    if (newWeek) session.player->of<Quiz>() = {};
});

const Answer<NFMsg::QueryWeekQuestionReq> quizState([](Session& session, const auto&) {
    const Quiz& quiz = session.player->of<Quiz>();
    session.send(NFMsg::QueryWeekQuestionAck{quiz.index, quiz.question().id, quiz.wrong, quiz.helpLeft, quiz.right});
});

const Answer<NFMsg::WeekQuestionAnswerReq> quizAnswer([](Session& session,
                                                         const NFMsg::WeekQuestionAnswerReq& request) {
    constexpr int weekIsDone = 1024;
    Quiz& quiz = session.player->of<Quiz>();
    if (quiz.isOver()) return;
    Stock stock(session);
    const int correct = quiz.question().correct;
    if (request.select != correct)
        ++quiz.wrong;
    else if (const auto* tier = row<game::QuestionRewardData>(++quiz.right))
        stock.giveReward(tier->rewardID);
    ++quiz.index;
    session.send(NFMsg::WeekQuestionAnswerAck{request.select, correct, quiz.index, quiz.question().id, quiz.wrong,
                                              quiz.helpLeft, quiz.right});
    if (quiz.isOver()) stock.set(game::AttributeName::flag, stock.get(game::AttributeName::flag) | weekIsDone);
});

const Answer<NFMsg::WeekQuestionHelpReq> quizHelp([](Session& session, const auto&) {
    int& left = session.player->of<Quiz>().helpLeft;
    session.send(NFMsg::WeekQuestionHelpAck{left = std::max(0, left - 1)});
});

const Answer<NFMsg::QueryOtherQuestionReq> quizOfOther([](Session& session,
                                                          const NFMsg::QueryOtherQuestionReq& request) {
    session.send(NFMsg::QueryOtherQuestionAck{request.player, request.config, 1});
});

const Answer<NFMsg::OtherQuestionReq> quizAnswerForOther([](Session& session, const NFMsg::OtherQuestionReq& request) {
    constexpr int right = 1, wrong = 2;
    const auto* question = row<game::QuestionData>(request.config);
    const bool helped = question && question->correct == request.answer;
    if (helped) Stock(session).add(game::AttributeName::answer_other_count, 1);
    session.send(NFMsg::OtherQuestionAck{request.player, request.config, helped ? right : wrong});
});

}  // namespace
}  // namespace sample
