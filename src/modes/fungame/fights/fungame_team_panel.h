// What a player has drafted: his heroes, their lineups, his skills.
#pragma once
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "modes/fungame/draft/fungame_cells.h"
#include "modes/fungame/draft/fungame_skill_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// Those that these heroes reach. `targetLv`: the level that their tips show; 0: the highest.
void ShowFunGameLineups(LineupStrip& strip, const std::vector<PartnerPtr>& heroes, int targetLv);

class FunGameTeamPanel : public engine::ui::View {
public:
    DECLARE_VIEW(FunGameTeamPanel)
    UI(Label, mLabName)
    UI_LIST(Sprite, mListPartnerIcon, {10})
    UI_LIST(Sprite, mListPartnerRare, {10})  // these take the taps
    UI(ArrayRaceUI, goLineup)
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI(BetterScrollView, mScrollSkill, ui::cell<FunGameSkillUI>())

    void Show(const std::string& name, const std::vector<int>& partners, const std::vector<int>& skills);
    void CloseSkillWindow() { skills_.Close(); }

private:
    void init();

    std::vector<PartnerPtr> heroes_;
    LineupStrip lineups_;
    FunGameSkillOpener skills_;
};

}  // namespace game
