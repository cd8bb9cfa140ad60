// Another player's card, as the rankings show it, in a window of its own.
#pragma once
#include "schema/ranks.wire.h"
#include "social/ranks/views/rank_tips_ui.h"
#include "ui/my_window.h"

namespace game {

class PlayerCardWindow : public MyWindow {
public:
    DECLARE_VIEW(PlayerCardWindow)
    using Param = NFMsg::QueryServiceRankAck;
    UI(RankTipsUI, mCard)
    UI_ON(OnClickCheckArenaFormation)
    UI_ON(OnClickClose)

    static void Open(const Param& card);
    void OnInitWindow() override { SetUIFlags(UIFlagType::Independent, UIFlagType::ChatWnd); }
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override { mCard->RefreshPlayer(msg); }

private:
    Param msg;
};

}  // namespace game
