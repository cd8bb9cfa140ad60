// Where a run is prepared, or taken up again: its floor, its heroes, and the reward for a floor's first clearing.
#pragma once
#include "engine/scene/clips.h"
#include "kit/heroes/team_view.h"
#include "kit/offers/attention_effect.h"
#include "schema/common.wire.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct SilentPartnerInfo;

class SilentFloorUI : public ScrollCell<int> {
public:
    DECLARE_VIEW(SilentFloorUI)
    UI(Label, mLabFloor)
    UI(Sprite, mSprBk)
    UI(Node, mTrFlag)  // on the highest floor
    UI_ON(OnClickFloor)

    std::function<void(int floor)> actionClickFloor;
    std::function<bool(int floor)> IsSelect;

    void OnShow(const int& floor) override;
};

class SilentStartPage : public MyPage {
public:
    DECLARE_VIEW(SilentStartPage)
    UI(BetterScrollView, mScrollFloor, ui::cell<SilentFloorUI>())
    UI(Label, mLabMaxFloor)
    UI_LIST(ArenaFormationUI, mListFormationUI, {10})
    UI_LIST(Bar, mSliderList, {10})
    UI_LIST(Label, mDeathList, {10})
    UI(Grid, mGrid)
    UI(ArrayRaceUI, goLineup)
    UI(ScrollView, mScroll)
    UI(Sprite, mSprCost)
    UI(Label, mLabCost)
    UI(Label, mLabBtn)
    UI(engine::ClipPlayer, mAnimationReward)
    UI(Node, mTrReward)
    UI_ON(OnClickArray)
    UI_ON(OnClickCombat)
    UI_ON(OnClickReward)

    int Floor() const { return floor; }

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnRegisterEvent() override;

private:
    void RefreshUI();
    void RefreshFloors();
    void RefreshPartner();
    void RefreshReward();
    void OnClickFloor(int tapped);
    std::vector<SilentPartnerInfo> shownHeroes() const;

    Kept<int> chosen_{this};  // by the player; 0: he starts where he usually does
    int floor = 1;            // may be below 1: then none looks chosen, and the run starts on the first
    std::vector<NFMsg::MsgFormationPos> formation;
    LineupStrip lineups_;
    AttentionEffect glow_{AttentionEffect::inFront};
};

}  // namespace game
