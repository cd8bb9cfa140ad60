// The player's place on the ladder, the opponents on offer, and the defence of the chosen one.
#pragma once
#include "core/attribute_name.h"
#include "kit/heroes/team_view.h"
#include "schema/arena.wire.h"
#include "ui/my_page.h"

namespace game {

class ArenaTeamUI : public ui::View {
public:
    DECLARE_VIEW(ArenaTeamUI)
    UI(Sprite, mSprBk)
    UI(Label, mLabRank)
    UI(Label, mLabWin)   // his streak
    UI(Label, mLabWin2)  // and its caption
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI_ON(OnClickTeam)

    std::function<void(const NFMsg::MsgArenaTeam&)> actionClickTeam;
    void SetArenaTeam(const NFMsg::MsgArenaTeam* team);  // none: it is hidden
    void RefreshSelect(std::int64_t chosen);

private:
    NFMsg::MsgArenaTeam mArenaTeam;
};

class ArenaCombatPage : public MyPage {
public:
    DECLARE_VIEW(ArenaCombatPage)
    UI(Node, mTrLeft)
    UI(Label, mLabRank)
    UI(Label, mLabWinCount)
    UI(Label, mLabWinCount2)
    UI_LIST(ArenaTeamUI, mListTeam, {4})
    UI(Node, mTrNobody)         // says that there are none
    UI(Label, mLabRefeshInfo)   // free refreshes left
    UI(Sprite, mSprRefeshIcon)  // with the two below, when they are used up
    UI(Label, mLabRefreshCost)
    UI(Label, mLabMoneyCount)
    UI(Label, mLabRefreshCd)
    UI(Node, mTrRefresh)

    UI(Node, mTrRight)
    UI(Label, mLabOtherName)
    UI(TeamView, mTeam)
    UI(Label, mLabWinPoint)
    UI(Label, mLabDayCount)
    UI(Label, mLabChellage)
    UI(Node, mTrChellageItem)  // in its place, when a fight takes a ticket
    UI(Sprite, mSprChellageItem)
    UI(Label, mLabChallengeCD)
    UI(Toggle, mTogNotice)  // skips the battle

    UI_ON(OnClickRefresh)
    UI_ON(OnClickChallenge)
    UI_ON(OnClickDef)
    UI_ON(OnClickDetails)
    UI_EVENT(change, OnShowBoardChange)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnUpdate() override;

private:
    void OnArenaRefresh();
    void OnArenaTeam();
    void OnFormationAck(const NFMsg::QueryFormationAck& ack);
    void OnTeamPropertyChange(AttributeName name);
    void showFightsLeft(), OnRefreshCount();
    const NFMsg::MsgArenaTeam* opponent() const;
    void showOpponent();

    KeptEntry<std::int64_t> opponent_{this};
    std::int64_t defender_ = 0;  // whose heroes are shown
    bool mbInCD = false;         // the state is asked for when the refresh time has come
    bool refresh = false;        // the player has asked for new opponents
};

}  // namespace game
