// After a campaign fight: stars, heroes and items, or advice; and the ways on.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "battle/play/results/settlement_partner_ui.h"
#include "campaign/levels/adventure_info.h"
#include "schema/campaign.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class AdventureEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(AdventureEndWindow)
    using Param = NFMsg::AdventureCombatResultAck;

    UI_LIST(Sprite, mTrStars)
    UI_LIST(Label, mLabStars)  // the conditions; the first one keeps the layout's text
    UI_LIST(Sprite, mSprStars)
    UI(Label, mLabExp)
    UI(Label, mLabGold)
    UI(Grid, mGridPartner)
    UI(SettlementPartnerUI, mPartnerUI)
    UI(Node, mTrReward)
    UI(Grid, mGrid)
    UI(Node, mTrArray)
    UI(Node, mTrAgain)
    UI(Node, mTrNext)
    UI(Node, mTrCombatFlag)  // its name tells the tutorial which fight ended how
    UI_ON(OnClickArray)
    UI_ON(OnClickAgain)
    UI_ON(OnClickNext)

    void OnClickClose() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;

private:
    void showVictory();
    void showConditions(const CombatData& combat);
    std::string combatFlag() const;

    Param msg;
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
