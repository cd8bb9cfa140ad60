// The hall: the player invites another, the two agree on their roles and get ready.
#pragma once
#include "modes/mercenary/pair/hall/pm_player_group.h"
#include "schema/pair_run.wire.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PmHallPlayerUI : public ScrollCell<NFMsg::PmHallPlayer> {
public:
    DECLARE_VIEW(PmHallPlayerUI)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabState)
    UI(Node, mTrInvite)
    UI(Node, mTrAddFriend)
    UI_ON(OnClickInvite)
    UI_ON(OnClickAddFirend)
    void OnShow(const NFMsg::PmHallPlayer& player) override;
};

class MercenaryMatchWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryMatchWindow)
    UI(PmPlayerGroup, mPlayer1)  // the vanguard
    UI(PmPlayerGroup, mPlayer2)
    UI(Label, mLabVX)  // where else to find a partner
    UI(Label, mLabQQ)
    UI(Node, mTrChallenge)
    UI(Label, mLabChallenge)
    UI(Node, mTrReplace)
    UI(Node, mTrBack)
    UI(Label, mLabTime)
    UI(Node, mTrRight)  // the list of those who wait
    UI(BetterScrollView, mScroll, engine::ui::cell<PmHallPlayerUI>())
    UI_ON(OnClickInvite)
    UI_ON(OnClickClosePage)
    UI_ON(OnClickStart)
    UI_ON(OnClickReplace)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { ShowRightPage(false); }
    void OnUpdate() override;

private:
    void RefreshPlayer(), RefreshBtn(), RefreshHall();
    void OnStartChange();
    void ShowRightPage(bool show);

    bool hallChanged_ = false, levelChanged_ = false;  // by this frame's messages
    bool startWait = false;                            // both are ready
    float sendTime = 0;
};

}  // namespace game
