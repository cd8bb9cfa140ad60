// After a fight of a trial.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "battle/play/results/settlement_partner_ui.h"
#include "modes/trials/brave_info.h"
#include "ui/items/icon_grid.h"

namespace game {

class BraveEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(BraveEndWindow)
    using Param = NFMsg::BraveCombatResultAck;
    UI_LIST(Label, mLabStars, {3})  // the first and the last keep the layout's text
    UI_LIST(Sprite, mSprStars, {3})
    UI(Grid, mGridProperty)
    UI(Node, mTrItem)
    UI(Grid, mGrid)
    UI(Grid, mGridPartner)
    UI(SettlementPartnerUI, mPartnerUI)
    UI(Node, mTrAgain)
    UI_ON(OnClickAgain)

    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;

private:
    void showVictory();
    int showGains();  // returns the heroes' experience
    BravePtr held() const;

    Param msg;
    GameUtils::FinalItemUIs finalItemList;
    std::vector<Handle<RewardPropertyUI>> propertyUIList;
};

}  // namespace game
