// The last step before a fate battle: the player places his heroes.
#pragma once
#include "formation/modes/mode_array_window.h"

namespace game {

class FateBattleArrayWindow : public ModeArrayWindow {
public:
    DECLARE_VIEW(FateBattleArrayWindow)
    void OnInitWindow() override;

private:
    void Load() override;
    void Confirm() override;
    TeamTab Tab(int team) const override;
    bool ReplacesInFullTeam() const override { return false; }
    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
    HeroLook Look(const PartnerInfo& hero) const override;
};

}  // namespace game
