#include "city/overview/play_preview_window.h"
#include "formation/views/array_recommend_window.h"
#include "player/team_manager.h"
#include "player/week_quiz.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/walk.h"
#include "schema/chat.wire.h"
#include "social/chat/views/world_chat_window.h"
#include "social/community/question_window.h"
#include "social/community/taolun_window.h"
#include "tasks/rewards/introduction_window.h"

namespace game {

WALK(QuizOfTheWeek) {
    tap("MainWindow/community");
    auto& hub = station<TaolunWindow>("community");
    tap("TaolunWindow/quiz");
    auto& quiz = station<QuestionWindow>("first question");
    MUST(!hub.mTrBk->active());
    tap("QuestionWindow/B");
    tap("QuestionWindow/A");  // while the result is shown
    UNTIL(sees("Q2:"));
    MUST_EQ(sent<NFMsg::WeekQuestionAnswerReq>().size(), 1);

    tap("QuestionWindow/help");
    station<WorldChatWindow>("asked for help");
    const auto call = sent<NFMsg::WorldChatSendMsgReq>().at(0);
    MUST(call.msgType == 2002 && call.msg.find("\nC:　") != call.msg.npos && call.msg.find(' ') == call.msg.npos);
    tap("WorldChatWindow/close");
    UNTIL(sees("Ask for help (2)"));

    for (const char* wrong : {"QuestionWindow/B", "QuestionWindow/A", "QuestionWindow/A"}) {
        tap(wrong);
        seconds(2);
        MUST(quiz.mTrTrue->active() && quiz.mTrFail->active());
        station("wrong");
        tap("QuestionWindow/next");
    }
    UNTIL(seesNotice(3301) && !opened<QuestionWindow>() && hub.mTrBk->active() && !hub.mTrQuestionDot->active());
    const std::size_t asked = sent<NFMsg::QueryWeekQuestionReq>().size();
    tap("TaolunWindow/quiz");
    MUST_EQ(sent<NFMsg::QueryWeekQuestionReq>().size(), asked);
}

WALK(CommunityLeadsToTheGuides) {
    tap("MainWindow/community");
    const TaolunWindow& hub = window<TaolunWindow>();
    const auto isBack = [&hub] { return hub.mTrBk->activeInHierarchy(); };
    tap("TaolunWindow/ways");
    station<PlayPreviewWindow>("ways to play");
    tap("PlayPreviewWindow/close");
    UNTIL(!opened<PlayPreviewWindow>() && isBack());
    tap("TaolunWindow/guide");
    station<IntroductionWindow>("guide");
    tap("IntroductionWindow/close");
    UNTIL(!opened<IntroductionWindow>() && isBack());
    tap("TaolunWindow/formations");
    station<ArrayRecommendWindow>("formations");
    tap("ArrayRecommendWindow/close");
    UNTIL(!opened<ArrayRecommendWindow>() && canTap("TaolunWindow/quiz"));
}

WALK(QuizHelpForAStranger) {
    server().clock.advance(60);
    tap("MainWindow/chat");
    tap("WorldChatUI#3/bubble");
    MUST(!station<QuestionWindow>("his question").mTrM1->active());
    tap("QuestionWindow/C");
    UNTIL(seesNotice(3317) && !opened<QuestionWindow>());
    MUST_EQ(TeamManager::Instance->quiz->AnswerOtherQuestionCount(), 1);
    station("answered");
}

}  // namespace game
