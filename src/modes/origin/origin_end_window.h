// After a fight of the origin tree. In the automatic mode it starts the level's next stage by itself.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/solo_dungeons.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class OriginEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(OriginEndWindow)
    using Param = NFMsg::TreeCombatEndAck;
    UI_LIST(Sprite, mTrStars, {3})
    UI_LIST(Label, mLabStars, {3})
    UI_LIST(Sprite, mSprStars, {3})
    UI(Node, mTrReward)
    UI(Grid, mGrid)
    UI(Label, mLabAuto)  // with the button that stops it
    UI_ON(OnClickAgain)
    UI_ON(OnClickStopAuto)  // every other button does that too

    void OnClickClose() override;
    void OnClickShowData() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void showVictory();
    int stageId() const;

    Param msg;
    AutoNext next_;
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
