// A finished run, the player's or another's: its figures, its heroes and their lineups.
#pragma once
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
namespace NFMsg {
struct MsgMercenaryHistory;
}

namespace game {

class TeamInfo;

std::vector<PartnerPtr> HeroesOfRun(const NFMsg::MsgMercenaryHistory& run);
// The lineups that they reach, by the grades of this team.
void ShowRunLineups(LineupStrip& strip, const std::vector<PartnerPtr>& heroes, TeamInfo& team);

class RunRecordHeroUI : public engine::ui::View {
public:
    DECLARE_VIEW(RunRecordHeroUI)
    UI(Sprite, icon)
    UI(Sprite, rare)
    UI(Label, level)
};

class RunRecordPanel : public engine::ui::View {
public:
    DECLARE_VIEW(RunRecordPanel)
    UI_LIST(Label, labList, {9})
    UI(Grid, mGrid)
    UI(RunRecordHeroUI, goPartner)
    UI(ScrollView, mScrollLineup)
    UI(Grid, mGridLineup)
    UI(ArrayRaceUI, goLineup)

    void Init() { lineups_.Init({.first = goLineup, .grid = mGridLineup, .scroll = mScrollLineup}); }
    void Show(const NFMsg::MsgMercenaryHistory& run);

private:
    void OnClickPartner(int config);
    std::vector<engine::Handle<RunRecordHeroUI>> partnerGoList;
    LineupStrip lineups_;
};

}  // namespace game
