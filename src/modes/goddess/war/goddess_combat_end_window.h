// Sums up one fight: who won, and what it cost the team in fatigue and hit points.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "kit/runs/eternal_add_hp_item_ui.h"
#include "modes/goddess/goddess_war.h"

namespace game {

// Made before the fight is applied to the war.
struct GoddessFightReport {
    GoddessFightReport() = default;
    GoddessFightReport(GoddessWar& war, const NFMsg::GoddessCombatEndAck& end);

    bool isWin = false, isdef = false;
    bool watched = false;  // it stands over the battle, and leads back to the map
    std::string teamName;
    int tireBefore = 0, tireAfter = 0;
    std::vector<std::pair<std::int64_t, GoddessTeam::HpChange>> heroes;
    std::function<void()> actClose;
};

class GoddessCombatEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(GoddessCombatEndWindow)
    using Param = GoddessFightReport;
    UI(Label, labTeamName)
    UI(Sprite, sprLineTire)
    UI(Label, labTirePre)
    UI(Node, sprArrow)
    UI(Label, labTireAfter)
    UI(Grid, gridHpUI)
    UI(EternalAddHpItemUI, hpUI)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { report_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnClickClose() override;

private:
    Param report_;
    std::vector<Handle<EternalAddHpItemUI>> hpUIs;
};

// A bar that fills while a fight's end is awaited.
class GoddessCombatProcessWindow : public MyWindow {
public:
    DECLARE_VIEW(GoddessCombatProcessWindow)
    struct Param {
        std::function<void()> act;  // when it is full
        bool quick = false;         // the end is known already
    };
    UI(Bar, sliProcess)
    UI(Label, labProcess)
    UI(Node, sprCircle)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    Param param_;
    float process = 0, angle = 0;
    bool over = false;
};

}  // namespace game
