// Where the Vortal war is played: the opponents on the left; on the right the chosen one's teams, or the challenge.
#pragma once
#include "kit/heroes/team_view.h"
#include "modes/vortal/vortal_challenge_view.h"
#include "ui/countdown.h"

namespace game {

class VortalWarSeekPage : public MyPage {
public:
    DECLARE_VIEW(VortalWarSeekPage)
    UI(Node, mTrLeft)
    UI(Sprite, mSprDuanWei_Mine)  // the band's emblem
    UI(Label, mLabJiFen_Mine)
    UI(Label, mLabRank_Mine)
    UI_LIST(VortalWarTeamUI, mListVortalTeamUI, {5})
    UI(Node, mTraSelect)
    UI(Label, mLabCiShu)      // challenges left
    UI(Label, mLabChongZhi)   // until they start anew
    UI(Label, mLabLianSheng)  // wins in a row
    UI(Label, mLabXiShu)      // and what they multiply the points by
    UI(Node, mTraRefreshBtn)
    UI(Label, mLabRefresh)
    UI(Node, mTrNewOpponents)  // what it refreshes
    UI(Node, mTraRefresh)      // the price
    UI(Label, mLabRefreshZuanShi)
    UI(Label, mLabRefreshing)
    UI(Node, mTrAuto)
    UI(Node, mSprDuiHao)  // its tick
    UI(Node, mTrBuy)
    UI_ON(OnClickDefence)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickAuto)
    UI_ON(OnClickBuy)

    UI(Node, mTrRight)
    UI(Sprite, mSprBJ)
    UI(Sprite, mSprDuanWei_Other)
    UI(Label, mLabJiFen_Other)
    UI(Label, mLabName_Other)
    UI(Node, mGamArray)
    UI(TeamChoice, mChoice)
    UI(TeamView, mTeam)
    UI(VortalChallengeView, mGamHistory)
    UI_ON(OnClickChallenge)

    std::int64_t NowID() const { return mNowID; }

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnRegisterEvent() override;
    void OnUpdate() override;

private:
    void showRound();
    void showStanding(), showOpponents(), showCounters(), showStreak();
    void onClickOpponent(std::int64_t id);
    void ask(std::int64_t id);     // for his teams: then he is chosen
    void choose(std::int64_t id);  // 0: nobody
    void showChosen(), showChosenTeam();
    engine::Routine shuffle();
    void setShuffling(bool shuffling);

    Kept<std::int64_t> mNowID{this};
    std::int64_t asked_ = 0;
    bool shuffling_ = false;
    Countdown renewal_;
};

}  // namespace game
