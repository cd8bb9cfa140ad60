// A formation that another player has shared.
#pragma once
#include "formation/grid/formation_ui_ctrl.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "schema/player.wire.h"
#include "ui/my_window.h"

namespace game {

class FormationPartnerArrayUI : public engine::ui::View {
public:
    DECLARE_VIEW(FormationPartnerArrayUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabLevel)
    UI_ON(OnClicked)

    // None: an empty frame.
    void SetUI(const NFMsg::MsgFormationPartner* hero, std::function<void(int configId)> tapped = {});

private:
    std::function<void(int)> onClick;
    int cfg = 0;
};

class FormationWindow : public MyWindow {
public:
    DECLARE_VIEW(FormationWindow)
    using Param = NFMsg::QueryPlayerFormatnionAck;
    UI(FormationUICtrl, mFormationUI)
    UI(Sprite, sprBK)
    UI_LIST(FormationPartnerArrayUI, mListArrayPartnerUI, {10})
    UI(ArrayRaceUI, goLineup)
    UI(Grid, gridRaces)
    UI(ScrollView, raceScroll)
    UI(Label, labFormName)
    UI(Label, labPlayerName)
    UI(Label, labPlayerKingdom)
    UI(Label, labPlayerLv)
    UI(Sprite, sprPlayerIcon)
    UI(Sprite, sprPlayerIconFrame)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void Refresh();
    void RefreshLineup(const std::vector<PartnerPtr>& heroes);
    void RenderFormation(bool show);
    void OnClickArrayUI(int configId);
    engine::Routine WaitClose();

    Param msg;
    LineupStrip lineups_;
};

}  // namespace game
