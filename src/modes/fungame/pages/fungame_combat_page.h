// While the arena runs: what the player has drafted, and the ways to the tavern, the training, his defence and the
// fights.
#pragma once
#include "modes/fungame/fights/fungame_team_panel.h"
#include "modes/fungame/pages/fungame_sign_page.h"

namespace game {

class FunGameCombatPage : public MyPage {
public:
    DECLARE_VIEW(FunGameCombatPage)
    UI(FunGameStandingUI, mStanding)
    UI(Label, mLabFinishTime)
    UI(BetterScrollView, mScrollPartner, ui::cell<FunGamePartnerUI>())
    UI(Label, mLabPartnerCount)
    UI(Label, mLabShopCount)
    UI(ArrayRaceUI, goLineup)
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI(BetterScrollView, mScrollSkill, ui::cell<FunGameSkillUI>())
    UI(Label, mLabSkillCount)
    UI(Label, mLabTrainCount)
    UI(Label, mLabStartTime)
    UI(Label, mLabLeftCount)
    UI(Node, mTrCombat)
    UI(Node, mTrShopFlag)  // the four red dots
    UI(Node, mTrTrainCount)
    UI(Node, mTrDefenceFlag)
    UI(Node, mTrChallengeFlag)
    UI_ON(OnClickCombat)
    UI_ON(OnClickDefense)
    UI_ON(OnClickShop)
    UI_ON(OnClickTrain)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override { skills_.Close(); }
    void OnUpdate() override;

private:
    void RefreshUI(), RefreshPartner(), RefreshSkill(bool fromStart), RefreshCombat(), OnRedDot();

    LineupStrip lineups_;
    FunGameSkillOpener skills_;
    std::int64_t shownSecond_ = 0;
};

}  // namespace game
