#include "social/community/question_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/generator_type.h"
#include "doors/social.h"
#include "engine/base/log.h"
#include "kit/rewards/reward_window.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "player/week_quiz.h"
#include "schema/quiz.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "social/chat/chat_calls.h"
#include "social/chat/chat_channels.h"
#include "social/chat/chat_format.h"
#include "social/chat/chat_service.h"
#include "social/chat/views/world_chat_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int questionsAWeek = 10;
constexpr float rightMarkX = 269, wrongMarkX = 266;

WeekQuiz& weekQuiz() { return *TeamManager::Instance->quiz; }
int wrongAnswersLeft() { return std::max(0, QuestionParamData::Instance.maxWrong - weekQuiz().FailCount); }

bool refusedAsOver() {
    const bool over = weekQuiz().QuestionIndex > questionsAWeek || wrongAnswersLeft() == 0;
    if (over) GameNotice::ShowNotcie(QuestionWindow::overNotice);
    return over;
}

std::vector<const QuestionRewardData*> rewardTiers() {
    std::vector<const QuestionRewardData*> tiers;
    for (const QuestionRewardData& tier : LoaderManager::Instance->GetAllConfigData<QuestionRewardData>())
        tiers.push_back(&tier);
    return tiers;
}

std::string helpRequestText(const QuestionData& question) {
    constexpr std::string_view letters = "ABCD";
    std::string text = LanguageManager::GetLanguage(question.questionLid);
    for (std::size_t i = 0; i < std::min(question.answer.size(), letters.size()); ++i)
        text += engine::join("\n", letters.substr(i, 1), ": ", LanguageManager::GetLanguage(question.answer[i]));
    return std::string(ChatFormat::Trimmed(text));
}

}  // namespace

DEFINE_VIEW(QuestionWindow)

void QuestionWindow::OpenForOther(std::int64_t player, int question) {
    UIManager::Instance()->OpenWindowByParam<QuestionWindow>({true, player, question});
}

// ---- its life

void QuestionWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::ChatWnd);
    for (std::size_t i = 0; i < mListAnswerSpr.size(); ++i)
        TouchListener::of(mListAnswerSpr[i]->object()).click = [this, i](Node&) { OnClickAnswer(int(i) + 1); };
    for (std::size_t i = 0; i < mListGoReward.size(); ++i)
        TouchListener::of(*mListGoReward[i]).click = [this, i](Node&) { OnClickReward(i); };
}

void QuestionWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    mChat->Follow(whileOpen);
    whileOpen += team.actionRedDot.add([this] { RefreshChatDot(); });
    whileOpen += weekQuiz().actionAnswerQuestion.add([this](int chosen, int right) {
        if (!param_.otherQuestion) OnAnswerQuestion(chosen, right);  // else a helper has answered the player's own
    });
    whileOpen += weekQuiz().actionQueryQuestion.add([this] {  // an answer that was given may have been lost
        if (!param_.otherQuestion && !isCurrent() && !mTrNext->active()) refusedAsOver() ? Close() : RefreshUI();
    });
    RegisterEvent(GeneratorType::ReConnectEnd, [] { weekQuiz().QueryWeekQuestion(); });
    whileOpen += weekQuiz().actionQuestionHelp.add([this] { RefreshHelpCount(); });
    whileOpen += weekQuiz().actionAnswerOther.add([this](std::int64_t player, int question, int, bool mayAnswer) {
        if (param_.otherQuestion && !mayAnswer && player == param_.otherPlayer && question == param_.otherDataId)
            Close();
    });
}

void QuestionWindow::OnOpenWindow() {
    timers_.StopAll();
    canClick = true;
    RefreshChatDot();
    mTrM1->setActive(!param_.otherQuestion);
    mTrM2->setActive(param_.otherQuestion);
    weekQuiz().actionQuestionShown(!param_.otherQuestion);
    if (!param_.otherQuestion)
        RefreshUI();
    else if (showQuestion(param_.otherDataId, ""))
        mLabOtherCount->setText(ChatCalls::AnswersLeftText());
    else
        return;
    EventGenerator::FireEvent(GeneratorType::TaolunUIUpdate, true);
}

void QuestionWindow::OnCloseWindow() {
    timers_.StopAll();
    param_ = {};
    if (TeamManager::Instance) weekQuiz().actionQuestionShown(false);
    EventGenerator::FireEvent(GeneratorType::TaolunUIUpdate, false);
}

void QuestionWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- what it shows

bool QuestionWindow::showQuestion(int id, const std::string& number) {
    using LanguageManager::GetLanguage;
    constexpr int questionWord = 410718;
    mTrTrue->setActive(false);
    mTrFail->setActive(false);
    config = id;
    data = row<QuestionData>(id);
    if (!data) {
        engine::error("QuestionData is null!! id = ", id);
        return false;
    }
    mLabTitle->setText(engine::join(GetLanguage(questionWord), number, ": ", GetLanguage(data->questionLid)));
    for (std::size_t i = 0; i < mListAnswerLab.size(); ++i) {
        mListAnswerLab[i]->object().setActive(i < data->answer.size());
        if (i < data->answer.size()) mListAnswerLab[i]->setText(GetLanguage(data->answer[i]));
    }
    return true;
}

void QuestionWindow::RefreshUI() {
    index = weekQuiz().QuestionIndex;
    if (!showQuestion(weekQuiz().QuestionConfig, std::to_string(index))) return;
    mTrNext->setActive(false);
    mTrHelp->setActive(true);
    RefreshFailCount();
    RefreshHelpCount();
    RefreshReward();
}

void QuestionWindow::RefreshFailCount() {
    constexpr int wrongLeftText = 410717;
    const std::string left = engine::join("[ea324f]", wrongAnswersLeft(), "[-]");
    mLabFailCount->setText("[7a3f25]" + LanguageManager::GetLanguage(wrongLeftText, left) + "[-]");
}

void QuestionWindow::RefreshHelpCount() {
    constexpr int helpText = 410719;
    const char* price = GameUtils::HasWideSigns() ? "1/" : "";
    mLabHelpCount->setText(GameUtils::WithNote(LanguageManager::GetLanguage(helpText), price, weekQuiz().HelpCount));
}

void QuestionWindow::RefreshReward() {
    constexpr int step = 26;
    const int right = std::clamp(weekQuiz().TrueCount, 0, questionsAWeek);
    mSprReward1->object().setActive(right > 0);
    mSprReward1->setWidth(right * step - 1);
    mSprReward2->object().setActive(right < questionsAWeek);
    mSprReward2->setWidth((questionsAWeek - right) * step - 1);
    const auto tiers = rewardTiers();
    for (std::size_t i = 0; i < std::min(mListTrReward.size(), tiers.size()); ++i)
        mListTrReward[i]->setActive(right >= tiers[i]->id);
}

void QuestionWindow::RefreshChatDot() {
    mChat->mTrFlag->setActive(TeamManager::Instance->GetDotShow(CityEventType::FriendSiliao) ||
                              Chats().FriendChatDot());
}

void QuestionWindow::mark(Node& sign, int answer, float x) {
    if (answer < 1 || answer > std::ssize(mListAnswerLab)) return engine::error("The quiz has no answer ", answer);
    ui::setParent(&sign, &mListAnswerLab[std::size_t(answer - 1)]->object());
    sign.setLocalPosition({x, 0, 0});
    sign.setActive(true);
}

// ---- answering

bool QuestionWindow::takesClick() const {
    const bool waits = IsUnderWay<NFMsg::WeekQuestionAnswerReq>() || IsUnderWay<NFMsg::OtherQuestionReq>() ||
                       IsUnderWay<NFMsg::QueryWeekQuestionReq>();
    if (!canClick || waits) return false;
    GameUtils::PlaySound("click");
    return true;
}

bool QuestionWindow::isCurrent() const {
    return config == weekQuiz().QuestionConfig && index == weekQuiz().QuestionIndex;
}

void QuestionWindow::OnClickAnswer(int answer) {
    if (!takesClick()) return;
    if (param_.otherQuestion)
        weekQuiz().OtherQuestion(param_.otherPlayer, param_.otherDataId, answer);
    else if (isCurrent() && !refusedAsOver())
        weekQuiz().AnswerWeekQuestion(answer);
}

void QuestionWindow::OnAnswerQuestion(int chosen, int right) {
    canClick = false;
    mTrNext->setActive(true);
    mTrHelp->setActive(false);
    if (chosen == right) {
        mark(*mTrTrue, right, rightMarkX);
        RefreshReward();
        timers_.StartTimer(1, TimeMode::Once, [this] {
            canClick = true;
            if (!isCurrent() && !refusedAsOver()) RefreshUI();
        });
        return;
    }
    mark(*mTrFail, chosen, wrongMarkX);
    RefreshFailCount();
    timers_.StartTimer(1, TimeMode::Once, [this, right] { mark(*mTrTrue, right, rightMarkX); });
    timers_.StartTimer(1.5f, TimeMode::Once, [this] { canClick = true; });
}

void QuestionWindow::OnClickNext() {
    constexpr int answerFirst = 3302;
    if (!takesClick()) return;
    if (isCurrent()) return GameNotice::ShowNotcie(answerFirst);
    refusedAsOver() ? Close() : RefreshUI();
}

// ---- the other buttons

void QuestionWindow::OnClickHelp() {
    constexpr int noHelpLeft = 3303;
    if (!takesClick() || !isCurrent() || !data || refusedAsOver()) return;
    if (weekQuiz().HelpCount <= 0) return GameNotice::ShowNotcie(noHelpLeft);
    if (!ChatChannels::MaySend(ChatType::world, 0)) return;
    Chats().SendWorldChatMsg(helpRequestText(*data), ChatType::world, ChatContent::question + config);
    UIManager::Instance()->OpenWindowByParam<WorldChatWindow>({ChatType::world});
    weekQuiz().HelpWeekQuestion();
}

void QuestionWindow::OnClickReward(std::size_t tier) {
    using LanguageManager::GetLanguage;
    constexpr int rewardsTitle = 410720, rewardsText = 410721;
    const auto tiers = rewardTiers();
    if (!takesClick() || tier >= tiers.size()) return;
    UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(GetLanguage(rewardsTitle), tiers[tier]->rewardID,
                                                                GetLanguage(rewardsText, tiers[tier]->id), true);
}

void QuestionWindow::ClickChat() {
    if (takesClick()) Door::OpenWorldChat();
}

}  // namespace game
