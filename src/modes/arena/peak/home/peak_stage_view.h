// While a season runs: the dates of its stages, and below them how to sign up or what the running stage pays.
#pragma once
#include "modes/arena/peak/peak_manager.h"
#include "ui/view_base.h"

namespace game {

class PeakStageView : public ui::View {
public:
    DECLARE_VIEW(PeakStageView)
    UI_LIST(Node, mTrMatchTimeList, {3})  // qualifying, knockout, finals
    UI_LIST(Label, mLabMatchTimeList, {3})
    UI_LIST(Sprite, mSprMatchTimeBkList, {3})
    UI(Node, mTrDes)
    UI(Label, mLabDes)
    UI(Label, mLabDes2)
    UI(Node, mTrBtnToArena)
    UI(Node, mTrReward)
    UI(Label, mLabRewardDes)
    UI_LIST(Label, mLabRewardList, {5})
    UI_ON(OnClickArena)

    void Show(PeakType phase);  // Ready to Finals

private:
    void showTimeline(PeakType phase);
    void showSignUp();
    void showAwards(PeakType phase);
};

}  // namespace game
