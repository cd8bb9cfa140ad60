// The overlay that shows a step: a veil with a hole, the guide's line, a highlight and an arrow. Opened with a row, it
// builds and ends that step by itself; opened without one, a machine's action fills it.
#pragma once
#include <optional>

#include "kit/story/dialog_preview_ui.h"
#include "tutorial/tutorial_arrow.h"
#include "ui/my_window.h"

namespace game {

struct TutorialData;

enum class MaskType { None = 0, All = 1, Hole = 2 };
enum class DialogType { None = 0, Left = 1, Right = 2 };
enum class FinishType { Next = -1, None = 0, FinishBtn = 1, FinishCondition = 2 };

class TutorialWindow : public MyWindow {
public:
    DECLARE_VIEW(TutorialWindow)
    using Param = const TutorialData*;

    UI(Node, mWdRightTop)
    UI(TutorialArrow, mArrow)
    UI(Node, maskPanel)
    UI_LIST(Sprite, mVeil, {4})  // left of the hole, right, below, above
    UI(Node, leftNode)
    UI(Node, rightNode)
    UI(DialogPreviewUI, leftPreview)
    UI(DialogPreviewUI, rightPreview)
    UI(Label, leftText)
    UI(Label, rightText)
    UI(Node, HLEffect)
    UI(Node, backgorundBtn)
    UI(Node, mTrSkip)
    UI_ON(OnClickBackground)
    UI_ON(OnClickSkip)

    static void CloseIfOpen();

    // ---- building a step. Widgets are named by their paths; one that is missing is logged and left out.
    void SetTutorialData(const TutorialData* machineStep, bool canSkip);
    void ShowMask(MaskType type, std::string_view holeItem = {}, std::string_view holeArea = {});
    bool CopyUIItem(std::string_view path);  // lifts a copy over the veil
    void CreateParts(const std::string& part);
    void FinishSetting(std::string_view path, std::function<void()> tapped);  // runs before the widget's own handlers
    void SetDialog(DialogType type, int text);
    void HighLightItem(std::string_view path);
    void HighLightItem(Node* target);
    void JiantouTo(std::string_view path);
    void JiantouMoveFromTo(Vec3 from, Vec3 to, Vec3 turn, bool trail);
    void BackGroundBtn(bool open, std::function<void()> tapped = {});
    Vec3 CentreOf(std::string_view path, Vec3 otherwise) const;
    void ClearTutorialUI();

    bool StandsAside() const;                    // the player looks at something that lies over what it points at
    engine::Vec4 Hole() const { return hole_; }  // centre and size

    Shape shape() const override { return Shape::Overlay; }
    Node* RightTopWidget() const override { return mWdRightTop; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    struct Copy {
        Handle<Node> source, copy;
    };
    struct Hook {
        Handle<TouchListener> widget;
        TouchListener::Clicks own;
    };

    struct Followed {  // a widget may slide in, turn with the city, or scroll
        Handle<Node> widget;
        std::uint32_t moves = 0;

        explicit operator bool() const { return bool(widget); }
        bool hasMoved() { return widget && std::exchange(moves, widget->moves()) != widget->moves(); }
    };

    void DoTutorialEnd();
    void cutHole(engine::Vec4 hole);
    void cutHoleAround(const Node& widget);
    void unhook(const TouchListener* only = nullptr);
    void followWidgets();
    bool isCovered(const Node& widget) const;
    Vec3 centreOf(const Node& widget) const;

    const TutorialData* mTutorial = nullptr;      // the row that is shown
    const TutorialData* OwnerTutorial = nullptr;  // the step of the machine that fills it
    bool bTutorial = false;
    std::vector<Copy> cloneObjs;
    std::vector<Hook> proxys;
    std::shared_ptr<UIResRef> partTemplate_;
    Handle<Node> mAddParts, mParticleCtrlGift;
    Followed HLTarget, pointedAt_, cutOut_;
    engine::Vec4 hole_{0};
    std::function<void()> backgroudCallback;
};

}  // namespace game
