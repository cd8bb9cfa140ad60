// After a fight of the roaming map.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "battle/play/results/settlement_partner_ui.h"
#include "schema/campaign.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

// Declares the result window, whose parameter is the server's whole end-of-fight answer. The
// answer is stored in msg and can be read back from it, and the victory display draws its numbers
// and rewards from there.
class RoamMapEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(RoamMapEndWindow)
    using Param = NFMsg::RoamMapCombatEndAck;

    UI(Label, mLabExp)
    UI(Label, mLabGold)
    UI(Grid, mGrid)
    UI(Grid, mGridPartner)
    UI(SettlementPartnerUI, mPartnerUI)

    void OnClickClose() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOpenWindow() override;

private:
    void showVictory();

    // Kept as a copy, because OnOpenWindow reads it after the setter has returned.
    Param msg;
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
