// The weekly quiz: the player's own questions, and those of others whom he may help.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "core/game_data.h"
#include "net/msg_listener.h"
#include "schema/quiz.wire.h"

namespace game {

class WeekQuiz final : public IGameData {
public:
    int QuestionIndex = 0, QuestionConfig = 0;        // the current question
    int FailCount = 0, HelpCount = 0, TrueCount = 0;  // of this week
    double AnswerWaitTime = 0;                        // since when the player may not help others; 0: he may

    void QueryWeekQuestion();
    void AnswerWeekQuestion(int answer);
    void HelpWeekQuestion();  // it stands in the world chat
    // Another player's question, by player and question: may it still be answered? Then: the answer.
    void QueryOtherQuestion(std::int64_t player, int config);
    void OtherQuestion(std::int64_t player, int config, int answer);
    bool ExpiredQuestion(std::int64_t player, int config) const;  // the player has dealt with it
    int AnswerOtherQuestionCount() const;

    engine::Action<> actionQueryQuestion;
    engine::Action<bool> actionQuestionShown;       // the player's own; false when its window closes
    engine::Action<int, int> actionAnswerQuestion;  // chosen, right
    engine::Action<> actionQuestionHelp;
    engine::Action<std::int64_t, int, int, bool> actionAnswerOther;  // player, question, the server's word, may answer

    void Init() override;
    void Clear() override;

private:
    void OnQueryWeekQuestionAck(const NFMsg::QueryWeekQuestionAck& ack);
    void OnWeekQuestionAnswerAck(const NFMsg::WeekQuestionAnswerAck& ack);
    void OnWeekQuestionHelpAck(const NFMsg::WeekQuestionHelpAck& ack);
    void OnOtherQuestionAck(const NFMsg::OtherQuestionAck& ack);
    void OnQueryOtherQuestionAck(const NFMsg::QueryOtherQuestionAck& ack);
    void dealtWith(std::int64_t player, int config);

    std::vector<std::pair<std::int64_t, int>> mListPlayerQuestion;
    MsgListener messages_;
};

}  // namespace game
