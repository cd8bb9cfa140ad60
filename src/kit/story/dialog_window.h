// Types out a chain of story lines, each with its speaker. Shown through the pop-up queue:
//     GameNotice::ShowPopShowWnd(PopShowType::Dialog, DialogWindow::Param{.dialogID = 12});
#pragma once
#include "kit/story/dialog_preview_ui.h"
#include "ui/my_window.h"

namespace game {

struct StoryDialogData;

class DialogWindow : public MyWindow {
public:
    DECLARE_VIEW(DialogWindow)
    struct Param {
        int dialogID = 0;      // the first line
        bool isTeach = false;  // of a tutorial: the story doesn't count as seen
        // Told when the dialog begins, with its first line and chapter, and when it has ended, with zeros.
        std::function<void(bool begins, int dialogID, int chapter)> callback;
        std::function<void()> actionOnClose;
    };
    UI(DialogPreviewUI, mLeftDialogUI)
    UI(DialogPreviewUI, mRightDialogUI)
    UI(Label, mLabInfo)
    UI(Node, mNextIndicator)
    UI(Node, mWdRightTop)
    UI_ON(OnClickNext)
    UI_ON(OnClickSkip)

    Shape shape() const override { return Shape::FullScreen; }
    Node* RightTopWidget() const override { return mWdRightTop; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    enum class TypeState { Idle, Typing, Shown };
    void showLine(int id);
    void showNextIndicator(bool show);
    void OnTypeFinish();
    void endDialog();

    Param param_;
    engine::Handle<engine::ui::Typewriter> mTypeWriter;
    const StoryDialogData* mNowDialogData = nullptr;
    TypeState mTypeState = TypeState::Idle;
    Vec3 indicatorPlace_{0};
};

}  // namespace game
