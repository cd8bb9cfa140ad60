// The opponents that the server offers.
#pragma once
#include "modes/fungame/fights/fungame_team_panel.h"
#include "modes/fungame/fungame_manager.h"

namespace game {

class FunGamePlayerUI : public engine::ui::View {
public:
    DECLARE_VIEW(FunGamePlayerUI)
    UI(Label, mLabName)
    UI(Sprite, mSrpHead)
    UI(Sprite, mSprHeadFrame)
    UI(Label, mLabPoint)
    UI(Node, mTrFlag)  // beaten
    UI(Node, mTrBtn)
    UI_ON(OnClickChallenge)
    UI_ON(OnClickPlayer)

    std::function<void(std::int64_t player)> actionClickQuery;
    void SetPlayer(const FunGamePlayer& player);

private:
    FunGamePlayer mPlayer;
};

class FunGameChallengWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(FunGameChallengWindow)
    UI_LIST(FunGamePlayerUI, mListPlayerUI, {5})
    UI(Node, mTrNobody)
    UI(Node, mTrRefresh)
    UI(Label, mLabRefresh)
    UI(Label, mLabChallengeCount)
    UI(Node, mSprSkip)
    UI(Node, mTrRight)
    UI(FunGameTeamPanel, mTeam)
    UI_ON(OnClickSkip)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickCloseRight)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { mTeam->CloseSkillWindow(); }

private:
    void OnChallengeUpdate();
    void showDetailsOf(std::int64_t opponent);  // 0: of nobody

    Kept<std::int64_t> player{this};
};

}  // namespace game
