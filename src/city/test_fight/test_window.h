// Battles that count for nothing: against a monster, or against a defence of the player's own.
#pragma once
#include "kit/heroes/arena_formation_ui.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "ui/my_window.h"

namespace game {

class TestWindow : public MyWindow {
public:
    DECLARE_VIEW(TestWindow)
    UI_LIST(ArenaFormationUI, mListPartner, {10})  // the defence
    UI(Grid, mGrid)                                // its lineups
    UI(ScrollView, mScroll)
    UI(ArrayRaceUI, goLineup)
    UI(Sprite, mSprCombat)
    UI_ON(OnClickDefault)
    UI_ON(OnClickSetDefense)
    UI_ON(OnClickCombat)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOpenWindow() override { RefreshUI(); }

private:
    void RefreshUI();

    LineupStrip lineups_;
};

}  // namespace game
