// One lineup with the number of heroes it counts. A tap, or a finger held on it, explains it.
#pragma once
#include "engine/ui/view.h"
#include "model/fwd.h"
#include "ui/tutorial_copy.h"

namespace game {

class RacesWindow;
struct LineupData;

class ArrayRaceUI : public engine::ui::View, public ITutorialCleanacble {
public:
    DECLARE_VIEW(ArrayRaceUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)  // a layout may leave it out
    UI(Label, mLabValue)
    UI(Node, mTrUnable)  // a lineup for exactly one hero has too many
    UI_ON(OnClickItem)
    UI_EVENT(press, OnPressItem, bool)

    // showNext: "3/2", with the threshold that is reached. isPm: of the run for two, whose tip shows level `targetLv`.
    // mohunze: see LineupCounts::LiftsDevilRule.
    void SetNewLineup(int id, int nowCount, bool showNext, bool isPm = false, bool mohunze = false, int targetLv = 0);
    void SetNewPlayerLineup(const LineupPtr& lineup, int nowCount, bool showNext, bool mohunze = false);
    void SetRecommendLineup(int id, int nowCount);  // only the threshold that is reached
    void SetNull();
    void CopyFrom(const engine::Component& raw) override;

    const LineupData* mLineupData = nullptr;
    int nowcount = 0, TargetLv = 0;
    bool IsPm = false;
    LineupPtr info;  // another player's, whose level the tip shows

private:
    bool showLineup(int id, int count);
    void showCount(bool showNext, bool mohunze);
    RacesWindow* openTip();
    void OnReleaseItem();
};

}  // namespace game
