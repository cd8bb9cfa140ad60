// All about one team skill, sliding in from the right.
//     UIManager::Instance()->OpenWindowByParam<MercenarySkillTip>(skill);
#pragma once
#include "kit/heroes/skill_detail_panel.h"
#include "ui/my_window.h"

namespace game {

class MercenarySkillTip : public MyWindow {
public:
    DECLARE_VIEW(MercenarySkillTip)
    using Param = SkillPtr;
    UI(Node, mWdRight)
    UI(Node, mTrTip)
    UI(SkillDetailPanel, details)
    UI(Label, labType)
    UI_ON(OnClickClose)

    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { mSkill = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mSkill; }
    void OnOpenWindow() override;

private:
    void ShowAbilityPage(bool show);
    SkillPtr mSkill;
};

}  // namespace game
