// The heroes of the opponent who was found.
#pragma once
#include "kit/heroes/team_view.h"
#include "schema/common.wire.h"
#include "ui/my_window.h"

namespace game {

class ChallengeMatchTip : public MyWindow {
public:
    DECLARE_VIEW(ChallengeMatchTip)
    using Param = std::vector<NFMsg::MsgFormationPartner>;
    UI(Node, mTrRight)
    UI(Label, mLabName)
    UI(TeamView, mTeam)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { partner = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return partner; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void slideAway();

    Param partner;
};

}  // namespace game
