// The result of a fight on the ladder: over the battle, or over the arena after a skipped one.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "battle/play/results/settlement_partner_ui.h"
#include "schema/arena.wire.h"

namespace game {

class ArenaEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(ArenaEndWindow)
    using Param = NFMsg::ArenaCombatResultAck;
    UI(Label, mLabHonor)
    UI(Label, mLabGold)
    UI(Label, mLabLastLiansheng)  // liansheng: the streak
    UI(Label, mLabNowLiansheng)
    UI(Sprite, mSprLiansheng)
    UI(Label, mLabLastRank)
    UI(Label, mLabNowRank)
    UI(Sprite, mSprRank)
    UI_LIST(Sprite, mSprLabBks, {2})
    UI(Grid, mGridPartner)
    UI(SettlementPartnerUI, mPartnerUI)
    UI(Node, mTrVedio)
    UI_ON(OnClickVideo)

    static void Open(const Param& result);

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOpenWindow() override;
    void OnClickShowData() override;
    void OnClickClose() override;

private:
    void showStreak();
    void showRank();

    Param msg;
};

}  // namespace game
