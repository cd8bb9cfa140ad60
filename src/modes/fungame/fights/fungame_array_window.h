// The player places his drafted heroes: for his defence, or for one challenge.
#pragma once
#include "formation/modes/mode_array_window.h"

namespace game {

class FunGameArrayWindow : public ModeArrayWindow {
public:
    DECLARE_VIEW(FunGameArrayWindow)
    struct Param {
        bool isAttack = false;
        std::function<void(const Positions&)> callback{};  // of the confirmed formation
    };

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnRegisterEvent() override;

private:
    void Load() override;
    void Confirm() override;
    void OnSecondButton() override;  // takes over the defence
    void ShowSizeTip() override;
    bool ShowsSizeTip() const override;
    TeamTab Tab(int team) const override;
    int Limit() const override;
    bool ReplacesInFullTeam() const override { return false; }
    std::vector<PartnerPtr> Heroes() const override;
    PartnerPtr FindHero(std::int64_t id) const override;
    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override;
    void OnClickPartner(const PartnerPtr& hero) override;
    void ShowLineups(LineupStrip& strip, const std::vector<PartnerPtr>& heroes, bool effects) override;

    Param param_;
};

}  // namespace game
