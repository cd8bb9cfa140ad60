// The player's twelve teams: he edits them, places one on a cell, or sends one against a mob. Heroes of a team that is
// in the war are bound to it.
#pragma once
#include "formation/modes/mode_array_window.h"

namespace game {

class GoddessWarArrayWindow : public ModeArrayWindow {
public:
    DECLARE_VIEW(GoddessWarArrayWindow)
    struct Param {
        int mappos = 0;          // 0: only to edit
        std::int64_t mobID = 0;  // 0: to place a team
        int team = 0;            // shown first; 0: the one of the last time
    };
    UI(Label, labTire)      // what fatigue costs the team
    UI(Label, labTireIcon)  // how much of it there is

    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{param_.mappos, param_.mobID}; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void Load() override;
    void Confirm() override;
    void OnSecondButton() override { CheckSaveFormation(); }
    int TeamCount() const override;
    int FreeTeam() const;  // the shown one, or the first that isn't in the war
    bool IsCellTaken() const;
    TeamTab Tab(int team) const override;
    void OnTeamShown() override;
    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
    HeroLook Look(const PartnerInfo& hero) const override;
    int Refusal(const PartnerInfo& hero, int cell) const override;
    bool MayAdopt(const PartnerInfo& hero) const override;

    bool CheckSaveFormation();  // sends the teams that have changed. False: the one that is shown is too small

    Param param_;
};

}  // namespace game
