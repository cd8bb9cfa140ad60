// Picks kinds of runes: several as the filter of a list, or one to have.
#pragma once
#include "items/runes/rune_views.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

enum class SelectRuneType { RuneScroll = 0, RuneGift = 1, HalfBK = 2 };

class RuneToggleUI : public ScrollCell<const RuneData*> {
public:
    DECLARE_VIEW(RuneToggleUI)
    UI(RuneIconUI, mIcon)
    UI(Label, mLabName)
    UI(Node, mTrToggle)
    UI_ON(OnClickRune)
    UI_ON(OnPressRune)
    Handle<class SelectRuneWindow> owner;
    void OnShow(const RuneData* const& kind) override;
};

class SelectRuneWindow : public MyWindow {
public:
    DECLARE_VIEW(SelectRuneWindow)
    struct Param {
        SelectRuneType mType = SelectRuneType::RuneScroll;
        std::function<void(const RuneKinds&)> callback;  // at every change, and on OK
        std::function<void(bool)> callback2;             // with true, when it slides out
        int runeQuality = 0;                             // whose suit level is shown; 0: orange
        RuneKinds chosen;                                // at the start
    };
    UI(Node, mWdRight)
    UI(Node, mTrRight)
    UI(BetterScrollView, mScroll, engine::ui::cell<RuneToggleUI>())
    UI(Toggle, mToggle)  // on: several
    UI(Node, mTrBK)
    UI(Node, mTrHalfBK)
    UI(Node, mTrOK)
    UI(Node, mTrCannel)
    // ---- the details of one kind
    UI(Node, trRoot)
    UI(Label, mLabName)
    UI(RuneTextsUI, mTexts)
    UI(Sprite, mSprBk1)
    UI(Node, mTrBtn)
    UI_EVENT(change, OnToggleChange)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)
    UI_ON(OnClickDrop)
    UI_ON(HoldRune)

    static void SlideOut(), CloseNow();  // if it is open

    bool IsChosen(const RuneData& kind) const;
    int Quality() const;
    void SetRaceList(RuneKinds kinds);
    void OnClickRune(const RuneData& kind);
    void ShowRune(const RuneData& kind);

    Shape shape() const override { return Shape::Overlay; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void ShowRightPage(bool show);
    void hideDetails();
    void report();

    Param param_;
    RuneKinds racelist;
    const RuneData* runedata = nullptr;  // in the details
    float closeTime = 0;                 // seconds since they were shown
    bool closeWindow = false;            // they go as soon as they may
};

}  // namespace game
