// Starts the endless run, and shows its score on two tracks of rewards. After a run their bars move on.
#pragma once
#include "modes/mercenary/endless/endless_reward_ui.h"
#include "modes/mercenary/lobby/run_start.h"
#include "ui/countdown.h"
#include "ui/motion/curve.h"
#include "ui/sliding_page.h"

namespace game {

class MercenaryEndlessPage : public SlidingPage {
public:
    DECLARE_VIEW(MercenaryEndlessPage)
    UI(Node, mTrStart)
    UI(Label, mLabStart)
    UI(Label, mLabEndlessTime)
    UI(Label, mLabEndlessMaxLevel)
    UI(Node, mTrScoreTip)
    UI(Node, mTrNew)  // newcomers are protected
    UI(Label, mLabNew)
    UI(Label, mLabNowScore)
    UI(Label, mLabAnimChallengePoint)
    UI(Bar, mSliEndlessReward)
    UI(Bar, mSliEndlessReward2)
    UI_LIST(EndlessRewardUI, mListEndlessRewardUI, {0})  // one for each row of the table
    UI_LIST(EndlessRewardUI, mListEndlessRewardUI2, {0})
    UI(Sprite, mSprBuy)
    UI_ON(OnClickStart)
    UI_ON(OnClickProtectLevel)
    UI_ON(OnClickScoreTip)
    UI_ON(OnClickKing)

    bool IsAnimating() const { return motion_ != Motion::None; }

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenPage() override;
    void OnUpdate() override;

private:
    void RefreshEndless(), refreshTracks();
    void showBars(float value);
    void showReturnFromRun(), SliderMoveAnim(), endMotion();

    enum class Motion { None, Points, Bars } motion_ = Motion::None;
    RunStartButton start_;
    CurveCtrl curves_;
    float pointsY_ = 0;
    int lastLitBox_ = -1;
    Countdown renewal_;
};

}  // namespace game
