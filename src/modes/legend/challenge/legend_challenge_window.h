// Presents a challenge while the server fights it: a bar for each battle, its outcome, and at last the winner.
#pragma once
#include <deque>
#include <optional>

#include "modes/legend/legend_records.h"
#include "ui/my_window.h"

namespace game {

class LegendChallengeWindow : public MyWindow {
public:
    DECLARE_VIEW(LegendChallengeWindow)
    using Param = LegendPlayer;  // the opponent
    UI(Label, labName)
    UI(Label, labRank)
    UI(Sprite, sprIcon)
    UI(Sprite, sprFrame)
    UI(Label, labName2)
    UI(Label, labRank2)
    UI(Sprite, sprIcon2)
    UI(Sprite, sprFrame2)
    UI_LIST(Node, sprX, {3})   // the player's lost battles
    UI_LIST(Node, sprX2, {3})  // the opponent's
    UI(Node, trCircle)
    UI(Node, trSli)
    UI(Bar, sli)
    UI(Label, labProgress)
    UI(Label, labBattleRes)
    UI(Node, labContinue)
    UI(Node, trSprWin)  // the winner's badge, and its two places
    UI(Node, trWinPoint)
    UI(Node, trLosePoint)
    UI_VALUE(float, fakeTotalTime, 3)  // the least that a battle takes
    UI_VALUE(float, spinTime, 0.7f)
    UI_ON(OnClickedClose)

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override { SetUIFlag(UIFlagType::LimitRecord); }
    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;

private:
    void showPlayers();
    engine::Routine Battling2();
    engine::Routine spin();
    engine::Routine awaitOutcome();
    void showProgress(float share);
    void allowClose(bool allowed);

    LegendPlayer player;
    int ownRank_ = 0;            // before the challenge
    std::deque<bool> isCurWins;  // the outcomes that haven't been shown
    std::optional<LegendResult> result_;
    bool canClose = false;
};

}  // namespace game
