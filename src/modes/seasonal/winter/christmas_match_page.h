// The player's record, and the way from the search for an opponent to the start of the fight.
#pragma once
#include "kit/arena/live_match_window.h"
#include "modes/seasonal/winter/christmas_manager.h"
#include "ui/my_page.h"

namespace game {

class ChristmasMatchPage : public MyPage {
public:
    DECLARE_VIEW(ChristmasMatchPage)
    UI(Node, mTrLeft)
    UI(Label, mLabData1)  // fights
    UI(Label, mLabData2)  // win rate
    UI(Label, mLabData3)  // best streak
    UI(Label, mLabData4)  // current streak

    // ---- before the search
    UI(Node, mTrDes)
    UI(Label, mLabDes)
    UI(Label, mLabDesPoint)
    UI(Node, mTrMatchBtn)
    UI(Label, mLabCD)
    // ---- during it
    UI(Node, mTrWait)
    UI(Node, mTrWaitP)
    UI(Label, mLabWaitP)
    // ---- paired
    UI(Node, mTrMatch)
    UI(ChallengeMatchGroup, mPlayer1)
    UI(ChallengeMatchGroup, mPlayer2)
    UI(Sprite, mSprTime)
    // ---- cancels the search, or confirms the pairing
    UI(Sprite, mTrBtn)
    UI(Label, mLabBtn)
    UI(Node, mTrBk)

    UI_ON(OnClickMatch)
    UI_ON(OnClickBtn)
    UI_ON(OnClickArray)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnUpdate() override;

private:
    void RefreshUI();
    void showDescription(bool open);
    void showPlayers();
    void showCoolDown();
    void showSearch();

    float temp_angle = 0;
    float word_time = 0;  // since the search was shown
    ChristmasState shown_ = ChristmasState::None;
};

}  // namespace game
