// The roaming map's story, as pop-ups that wait for each other: a dialog, the guide's notice, a gained buff.
#pragma once
#include <optional>

#include "kit/story/dialog_preview_ui.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

struct RoamDialog {
    using Lines = std::vector<int>;  // text ids
    // What is said next. None: nothing changes; no lines: the dialog closes.
    using Reply = std::function<std::optional<Lines>(int)>;

    int modelId = 0;  // who speaks
    Lines lines{};
    std::vector<int> choices{};  // two captions, offered after the last line
    Reply chosen{};              // is told 1 or 2
    Reply answered{};            // is told the point that the server has finished
    bool isTest = false;         // it ends in the button to the test fights
    std::function<void()> closed{};
};
void ShowRoamDialog(RoamDialog dialog);

struct RoamNotice {
    int noticeLid = 0;
    std::function<void()> closed{};
};
void ShowRoamNotice(int text, std::function<void()> closed = {});  // without a text it closes at once

// With "{name}" filled in, in the colour of all that is spoken.
std::string SpokenText(int text);
inline constexpr int guideModel = 706;

class RoamDialogWindow : public MyWindow, public NoticeWnd, public NoToasts {
public:
    DECLARE_VIEW(RoamDialogWindow)
    using Param = RoamDialog;

    UI(Node, mWdRightTop)
    UI(DialogPreviewUI, mRightDialogUI)
    UI(Label, mLabInfo)
    UI(Node, mNextIndicator)
    UI(Sprite, mSprSelect1)
    UI(Sprite, mSprSelect2)
    UI(Label, mLabSelect1)
    UI(Label, mLabSelect2)
    UI(Node, mTrTest)
    UI_ON(OnClickNext)
    UI_ON(OnClickSelect1)
    UI_ON(OnClickSelect2)
    UI_ON(OnClickSkip)
    UI_ON(OnClickTest)

    Node* RightTopWidget() const override { return mWdRightTop; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { dialog_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return dialog_; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void begin();
    void OnDialog();
    void showIndicator(bool show);
    void showChoices(bool show);
    void choose(int choice);
    void goOn(const std::optional<RoamDialog::Lines>& lines);

    Param dialog_;
    std::size_t index = 0;  // of the next line
    Handle<ui::Typewriter> mTypeWriter;
    Vec3 indicatorPlace_{0};
};

class RoamNoticeWindow : public MyWindow, public NoticeWnd {
public:
    DECLARE_VIEW(RoamNoticeWindow)
    using Param = RoamNotice;

    UI(Label, mLabText)
    UI(DialogPreviewUI, mPreviewUI)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { notice_ = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    Param notice_;
    std::optional<int> joystickKey_;
};

class RoamBuffWindow : public MyWindow {
public:
    DECLARE_VIEW(RoamBuffWindow)
    UI(Node, mTrBuff)
    UI(Panel, mPanel)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override { SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth); }
    void OnOpenWindow() override;
    void OnCloseWindow() override { curves_.StopAll(); }

private:
    CurveCtrl curves_;
};

}  // namespace game
