// A war formation as a card.
#pragma once
#include "modes/kingdom/war/kingdom_war.h"
#include "ui/view_base.h"

namespace game {

class KingdomWarTeamUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomWarTeamUI)
    UI(Label, mLabTitle)
    UI(Label, mLabTeam)  // its road, where it can be chosen
    UI(Node, mTrSelect)
    UI_LIST(Sprite, mSprIcons, {10})
    UI_LIST(Sprite, mSprIconBKs, {10})
    UI_LIST(Sprite, mSprRares, {10})
    UI_ON(OnClickTeam)

    void SetFormation(const KingdomWarFormationInfo& formation);
    // `toggle` gets the formation's index, and says whether it is ticked now.
    void SetFreeFormation(const KingdomWarFormationInfo& formation, bool ticked, std::function<bool(int)> toggle);

private:
    int index_ = 0;
    std::function<bool(int)> actionSelectTeam;
};

}  // namespace game
