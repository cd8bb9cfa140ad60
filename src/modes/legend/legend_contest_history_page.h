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
    UI(Node, mTrNoFights)
    UI(Node, trTip)
    UI(Label, labPlayerName)
    UI(LegendTeamsView, mTeams)
    UI_ON(OnClickVideo)

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnRegisterEvent() override;

private:
    void show(const LegendHistoryData* info);  // none is fine
    LegendTeamsView::Team chosenTeam(int number) const;

    KeptEntry<std::pair<std::int64_t, std::int64_t>> fight_{this};  // the opponent and the time
    std::optional<LegendHistoryData> chosen_;
};

}  // namespace game
