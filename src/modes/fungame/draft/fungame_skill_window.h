// One skill, in a panel at the left edge. One that the player has drafted can be switched on and off here.
#pragma once
#include "kit/heroes/skill_detail_panel.h"
#include "modes/fungame/fungame_info.h"
#include "ui/my_window.h"

namespace game {

class FunGameSkillWindow : public MyWindow {
public:
    DECLARE_VIEW(FunGameSkillWindow)
    struct Param {
        SkillPtr mSkill;
        FunGameInfoPtr mInfo{};  // none: it is only shown
    };
    UI(Node, mWdLeft)
    UI(Node, mTrTip)
    UI(SkillDetailPanel, mPanel)
    UI(Label, labType)
    UI(Node, mTrBtn)
    UI(Label, mLabBtn)
    UI_ON(OnClickUse)

    void RefreshSkill(const Param& skill);

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mWdLeft; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { shown_ = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void refreshButton();
    Param shown_;
};

// A member of whatever shows skills: while the window that it has opened is there, it changes that one's skill.
class FunGameSkillOpener {
public:
    void Show(const FunGameSkillWindow::Param& skill);
    void Close();

private:
    Handle<FunGameSkillWindow> wnd;
};

}  // namespace game
