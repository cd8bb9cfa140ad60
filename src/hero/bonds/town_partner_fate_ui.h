// A bond in the list of the hero window, which raises it.
#pragma once
#include "hero/bonds/partner_fate_ui.h"

namespace game {

class TownPartnerFateUI : public PartnerFateUI {
public:
    DECLARE_VIEW(TownPartnerFateUI)
    UI(Label, mLabLevelUpCost)

protected:
    void ShowState(const PartnerFateInfo& fate) override;
    void Open(const FatePtr& fate) override;
};

}  // namespace game
