// Arranges the three teams of the defence, or those of the attack: saving these begins the challenge.
#pragma once
#include "formation/modes/mode_array_window.h"
#include "modes/legend/legend_records.h"

namespace game {

class LegendWarArrayWindow : public ModeArrayWindow {
public:
    DECLARE_VIEW(LegendWarArrayWindow)
    struct Param {
        std::int64_t pid = 0;  // the opponent; 0: the defence
    };
    static void Open(std::int64_t pid);
    UI_ON(OnClickOrderBtn)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnRegisterEvent() override;

protected:
    void Load() override;
    void Confirm() override;
    void OnSecondButton() override;  // copies the defence, and doesn't save it
    void Leave() override;
    bool ShowsSizeTip() const override { return false; }
    int TeamCount() const override { return Legend::teams; }
    int Limit() const override;
    void OnTeamShown() override;
    bool Before(const PartnerInfo& a, const PartnerInfo& b) const override { return StrongerFirst(a, b); }
    HeroLook Look(const PartnerInfo& hero) const override;

private:
    bool IsDef() const { return param_.pid == 0; }
    void loadStored(bool isDef);
    LegendFormations working() const;
    std::string teamsSmallerThan(int heroes) const;  // "1,3"
    void OnLegendContestFormationChanged(bool isDef);

    Param param_;
};

}  // namespace game
