// Short notices that fade by themselves. Plain ones rise as a stack of lines, at most four new ones a second; all
// others show one at a time in the middle. GameNotice::ShowNotcie fills it.
#pragma once
#include <deque>

#include "ui/my_window.h"

namespace game {

// One line.
class NoticeNodeUI : public engine::ui::View {
public:
    DECLARE_VIEW(NoticeNodeUI)
    UI(Label, mLabInfo)
    UI(Sprite, mSprBk)
    void SetText(const std::string& text);
    void ShowNormalAni(std::function<void(NoticeNodeUI&)> callback);  // once it has faded
    void RemoveShow();

private:
    std::int64_t mCurveID = 0;
};

class NoticeWindow : public MyWindow {
public:
    DECLARE_VIEW(NoticeWindow)
    static constexpr int MaxShowCount = 5;             // lines on the screen
    static constexpr std::size_t MaxNoticeCount = 12;  // one less may wait, in each queue
    static constexpr float NotiperYSpace = 40;
    UI(Node, mTrNotice)
    UI(NoticeNodeUI, mGoNoticeNode)  // the first line; the others are copies of it
    UI(Panel, mPanelPop)
    UI(Label, mLabPopInfo)
    UI(Sprite, mSprBk)

    void ShowNotcie(int type, const std::string& text);
    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnUpdate() override;

private:
    void OnShowNotice(const std::string& text);
    void showPop();
    void OnCheckState();

    std::deque<std::string> mQu, mPopQu;
    std::deque<engine::Handle<NoticeNodeUI>> mListShowingNotice;  // newest first
    std::vector<engine::Handle<NoticeNodeUI>> mQuNotice;          // spare lines
    double mUpdateLastTime = -1;                                  // real time
    bool mIsShowPop = false;
};

}  // namespace game
