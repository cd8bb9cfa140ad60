// Before and after the fight at a point of a heaven map.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "modes/silent/heaven/heaven_models.h"
#include "ui/items/icon_grid.h"

namespace game {

// Declared only, since SetPartner needs no more than a pointer to it.
class MobInfo;

// What heroes of the point's career and race gain there, in one line.
std::string HeavenBonusLine(const SilentHeavenWayPoint& point);

// The enemy is read during SetPartner and not kept, so the pointer need not outlive the call.
class HeavenFormationUI : public engine::ui::View {
public:
    DECLARE_VIEW(HeavenFormationUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, labLv)

    void SetPartner(const MobInfo* enemy, int level);  // none: an empty frame
};

// The point is optional: without one, or with a point that has no fight, OnOpenWindow fills
// nothing and OnClickChallenge opens nothing.
class HeavenCombatInfoWindow : public MyWindow {
public:
    DECLARE_VIEW(HeavenCombatInfoWindow)
    using Param = std::optional<SilentHeavenWayPoint>;
    UI(Label, labRecommendLv)
    UI(Label, labCombatType)
    UI_LIST(HeavenFormationUI, mListFormationUI, {10})
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI(ArrayRaceUI, goLineup)
    UI(Grid, gridReward)
    UI(Node, trBuffCareer)
    UI(Node, trBuffRace)
    UI_LIST(Label, labBuffProps, {2})  // these three: of the career, of the race
    UI_LIST(Label, labBuffRates, {2})
    UI_LIST(Sprite, sprBuffIcons, {2})
    UI_ON(OnClickChallenge)
    UI_ON(OnClickClose)

    void OnInitWindow() override { lineups_.Init({goLineup, mGrid, mScroll}); }
    void OnSetWndParamList(const WndParam& param) override { point = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return point; }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;

private:
    // These three read point without a check and may run only once OnOpenWindow has found a fight
    // in it.
    void RefreshLeft(const HeavenData& map);
    void RefreshPartners(int level);
    void RefreshRight();

    Param point;
    // Init ties it to goLineup, mGrid and mScroll, which has to happen before RefreshPartners
    // calls Fill.
    LineupStrip lineups_;
    GameUtils::FinalItemUIs rewardUIs;
};

// Takes a plain result in place of a point, so it needs nothing from the info window that came
// before it.
class HeavenCombatEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(HeavenCombatEndWindow)
    struct Param {
        bool isWin = false;
        // The number of the reward to list; the default 0 shows none.
        int reward = 0;
    };
    UI(Grid, gridReward)

    void OnSetWndParamList(const WndParam& param) override { outcome_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return outcome_; }
    void OnOpenWindow() override;
    void OnClickShowData() override;

private:
    Param outcome_;
    GameUtils::FinalItemUIs finalItemList1;
};

}  // namespace game
