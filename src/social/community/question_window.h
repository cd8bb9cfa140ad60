// The weekly quiz: the player's own question, or one with which another player has asked the chat for help.
#pragma once
#include "kit/chat/chat_box.h"
#include "ui/my_window.h"

namespace game {

struct QuestionData;

class QuestionWindow : public MyWindow {
public:
    DECLARE_VIEW(QuestionWindow)
    static constexpr int overNotice = 3301;
    struct Param {
        bool otherQuestion = false;
        std::int64_t otherPlayer = 0;
        int otherDataId = 0;
    };
    UI(Label, mLabTitle)
    UI_LIST(Sprite, mListAnswerSpr, {4})
    UI_LIST(Label, mListAnswerLab, {4})
    UI(Node, mTrTrue)
    UI(Node, mTrFail)
    UI(Node, mTrM1)  // of the own quiz
    UI(Label, mLabFailCount)
    UI(Node, mTrNext)
    UI(Node, mTrHelp)
    UI(Label, mLabHelpCount)
    UI(Sprite, mSprReward1)  // the bar's filled part
    UI(Sprite, mSprReward2)
    UI_LIST(Node, mListGoReward, {3})
    UI_LIST(Node, mListTrReward, {3})  // that tier is reached
    UI(Node, mTrM2)                    // of another's question
    UI(Label, mLabOtherCount)
    UI(ChatBox, mChat)
    UI_ON(OnClickNext)
    UI_ON(OnClickHelp)
    UI_ON(ClickChat)
    UI_ON(OnClickClose)

    static void OpenForOther(std::int64_t player, int question);

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    bool showQuestion(int id, const std::string& number);  // false: it has no row
    void RefreshUI();
    void RefreshFailCount();
    void RefreshHelpCount();
    void RefreshReward();
    void RefreshChatDot();
    void mark(Node& sign, int answer, float x);

    bool takesClick() const;
    bool isCurrent() const;  // by its number too: the next one may be the same again
    void OnClickAnswer(int answer);
    void OnAnswerQuestion(int chosen, int right);
    void OnClickReward(std::size_t tier);

    Param param_;
    int index = 0, config = 0;  // of the question that is shown
    const QuestionData* data = nullptr;
    bool canClick = true;  // false while the result of an answer is shown
};

}  // namespace game
