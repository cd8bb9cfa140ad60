// The general question: a text, OK and Cancel, and perhaps seconds that count down to OK. Features ask through
// GameNotice::ShowConfrimWindow.
#pragma once
#include "schema/tables/client_rows.wire.h"
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"

namespace game {

class ConfirmWindow : public MyWindow {
public:
    DECLARE_VIEW(ConfirmWindow)
    UI(Node, mTrOk)
    UI(Node, mTrCancel)
    UI(Label, mLabTitle)
    UI(Label, mLabOk)
    UI(Label, mLabCancel)
    UI(Label, mLabInfo)

    // Shown above the question there is, which comes back once this one is answered. The same notice with the same text
    // takes the place of the earlier one.
    void ShowConfirm(const GameNoticeData& row, const std::string& info, GameNotice::Answer ok = {},
                     GameNotice::Answer cancel = {});
    void OnOk() { answer(true); }
    void OnClose() { answer(false); }
    // What was asked has lapsed: a question with this notice id goes, though not before it could be read, and the
    // follow-up notice is shown, unless it is 0.
    void Lapse(int noticeId, int followUp);

    void CancelPopShow();  // the question that came from the pop-up queue

    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)
    void OnInitWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    struct Question {
        GameNoticeData mData;
        std::string mStrInfo;
        GameNotice::Answer actionOk, actionCancel;
        std::function<void()> popShowDone;  // kept here while another question covers it
        float mLeftTime = 0, wait_time = 0;
        bool close_wnd = false;
        int noticeId = 0;
    };
    void show();
    void answer(bool ok);
    Question take();
    void run(const Question& question, bool ok);
    void showCancelText();

    std::vector<Question> questions_;  // the last one is shown
    Vec3 okPlace_{0}, cancelPlace_{0};
};

}  // namespace game
