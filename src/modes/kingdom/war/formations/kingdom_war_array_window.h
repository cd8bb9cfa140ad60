// Fills the three war formations, and saves them at once.
#pragma once
#include "formation/modes/mode_array_window.h"

namespace game {

class KingdomWarArrayWindow : public ModeArrayWindow {
public:
    DECLARE_VIEW(KingdomWarArrayWindow)
    void OnRegisterEvent() override;

protected:
    void Load() override;
    void Confirm() override;
    int TeamCount() const override;
    bool MayAdopt(const PartnerInfo& hero) const override;
    bool AdoptsFromOtherTeams() const override { return false; }

private:
    bool saving_ = false;  // since this opening: the answer to an earlier one leaves it open
};

}  // namespace game
