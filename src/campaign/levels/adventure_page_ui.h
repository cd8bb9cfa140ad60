// The panel of one level, within any window: what it costs and gives, its enemies, and fighting or sweeping it.
#pragma once
#include "campaign/levels/adventure_info.h"
#include "campaign/levels/adventure_sweep_ui.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "ui/view_base.h"
#include "ui/widgets/better_scroll_view.h"

namespace NFMsg {
struct AdventureSweepAck;
}

namespace game {

class AdventurePageUI : public ViewBase {
public:
    DECLARE_VIEW(AdventurePageUI)
    UI(Label, mLabAdventureName)
    UI(Label, mLabCostVp)
    UI_LIST(Label, mGridProperty, {2})  // experience, gold
    UI(Label, mLabPropertyDes)
    UI(Label, mLabRewardDes)
    UI(Grid, mGridReward)
    UI(ScrollView, mScroll)
    UI_LIST(Sprite, mListFormationIcon, {6})
    UI_LIST(Sprite, mListFormationRare, {6})
    UI(Grid, mGrid)
    UI(ScrollView, mScrollLineup)
    UI(ArrayRaceUI, goLineup)
    UI(Node, mTrSweepBtn)
    UI(Node, mTrNormalPage)
    UI(Node, mTrSweepPage)
    UI(BetterScrollView, mSCrollSweep, ui::cell<AdventureSweepUI>())
    UI_ON(OnClickStartCombat)
    UI_ON(OnClickArray)
    UI_ON(OnClickSweep)
    UI_ON(OnClickBackNormalPage)

    // The one below `place`, made on first use. It follows the campaign from now until its host closes.
    static AdventurePageUI* In(MyWindow& host, Node& place);

    void SetAdventure(AdventurePtr level);
    const AdventurePtr& Adventure() const { return mAdventure; }
    void IsSweep(bool sweep);    // which of its two pages shows; false forgets the results
    ChapterPtr starChapterInfo;  // its host is the list of this chapter's stars

    void OnRegisterEvent() override;
    void onUpdate() override;

private:
    void InitPage();
    void RefreshUI();
    void showCost();
    void showRewards();
    void showEnemies();
    void OnAdventureSweep(const NFMsg::AdventureSweepAck& ack);

    AdventurePtr mAdventure;
    SweepList results_;
    GameUtils::FinalItemUIs mRewardList;
    LineupStrip lineupList;
    engine::Subscription hostClosed_;
};

}  // namespace game
