// The player's defence formations. They can be changed until the fights begin.
#pragma once
#include "formation/modes/mode_array_window.h"

namespace game {

class StrongholdArrayWindow : public ModeArrayWindow {
public:
    DECLARE_VIEW(StrongholdArrayWindow)
    static bool CheckMayEdit();  // else it says why not

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void Load() override;
    void Confirm() override;
    void Leave() override;
    int TeamCount() const override;
    TeamTab Tab(int team) const override;
    bool MayAdopt(const PartnerInfo& hero) const override;
    bool AdoptsFromOtherTeams() const override { return false; }
};

}  // namespace game
