// The finals on the contest's main page: the player's group with its rewards, and the ways to brackets and bets.
#pragma once
#include "ui/countdown.h"
#include "ui/view_base.h"

namespace game {

class LegendFinalsView : public engine::ui::View {
public:
    DECLARE_VIEW(LegendFinalsView)
    UI(Node, trLeftInRank)
    UI(Node, trLeftOutRank)
    UI(Label, labMyFinalGroup)
    UI(Label, labNextRound)
    UI_LIST(Label, labFinalRankRewards, {4})
    UI_LIST(Sprite, sprFinalRankRewards, {4})
    UI(Node, trDotGuess)
    UI_ON(OnClickFinalGroups)
    UI_ON(OnClickMyCombat)
    UI_ON(OnClickMyGuess)

    void Refresh();
    void onUpdate() override;

private:
    void showRewards();
    std::int64_t shownSeconds_ = -1;
    Countdown round_;
};

std::string LegendGroupName(int group);

}  // namespace game
