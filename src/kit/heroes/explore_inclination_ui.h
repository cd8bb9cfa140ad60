// A kind of hero in a catalogue.
#pragma once
#include "ui/widgets/scroll_cell.h"

namespace game {

struct PartnerData;

class ExploreInclinationUI : public ScrollCell<const PartnerData*> {
public:
    DECLARE_VIEW(ExploreInclinationUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Node, mTrFlag)
    UI(Label, mLabLevel)  // from which expeditions bring it; may be missing
    UI_ON(OnClickPartner)
    std::function<void(const PartnerData&)> actionClickPartner;
    std::function<bool(int)> IsSelect;
    bool ofExpeditions = true;
    void OnShow(const PartnerData* const& hero) override;
};

bool IsLockedForExpeditions(const PartnerData& hero);  // by the player's level
bool IsOfCareer(const PartnerData& hero, int career);  // as CareerRaceUI has it

}  // namespace game
