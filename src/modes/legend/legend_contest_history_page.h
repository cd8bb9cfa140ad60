// The player's past challenges and defences; beside them the teams of the chosen one's opponent.
#pragma once
#include <optional>

#include "kit/arena/versus_cell.h"
#include "modes/legend/legend_teams_view.h"
#include "social/ranks/rank_records.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// The attacker stands on the left.
class LegendHistoryUI : public ScrollCell<LegendHistoryData, VersusCell> {
public:
    DECLARE_VIEW(LegendHistoryUI)
    void OnShow(const LegendHistoryData& info) override;
};

class LegendContestHistoryPage : public MyPage {
public:
    DECLARE_VIEW(LegendContestHistoryPage)
    UI(Node, trLeft)
    UI(BetterScrollView, scrollHistory, ui::cell<LegendHistoryUI>())
    UI(Node, trTip)
    UI(Label, labPlayerName)
    UI(LegendTeamsView, mTeams)
    UI_ON(OnClickVideo)

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnRegisterEvent() override;

private:
    bool isChosen(const LegendHistoryData& info) const;
    void OnClickHistory(const LegendHistoryData& info);
    LegendTeamsView::Team chosenTeam(int number) const;

    std::optional<LegendHistoryData> chosen_;
};

}  // namespace game
