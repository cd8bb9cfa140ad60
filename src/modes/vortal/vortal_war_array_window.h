// Arranges the five formations of one side. Team 1 is the 1v1 formation, team 5 the one for 10v10.
#pragma once
#include <optional>

#include "formation/modes/mode_array_window.h"

namespace game {

class VortalWarArrayWindow : public ModeArrayWindow {
public:
    DECLARE_VIEW(VortalWarArrayWindow)
    struct Param {
        bool IsDef = false;
        std::function<void()> actionClickOK{};  // after the save
    };

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnRegisterEvent() override;

protected:
    void Load() override;
    void Confirm() override;
    void OnSecondButton() override;  // the defence formations become those of the attack
    void Leave() override;
    bool ShowsSizeTip() const override { return false; }
    int TeamCount() const override;
    TeamTab Tab(int team) const override;
    int Limit() const override;
    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
    HeroLook Look(const PartnerInfo& hero) const override;

private:
    int firstShortTeam() const;  // 0: all are full
    void save();

    Param param_;
    std::optional<FormationSet> unfinishedDefence_;  // until there is a whole one, it waits for the next opening
};

}  // namespace game
