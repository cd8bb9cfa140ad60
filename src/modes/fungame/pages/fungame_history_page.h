// The player's last fights, with what each opponent had drafted.
#pragma once
#include "modes/fungame/fights/fungame_team_panel.h"
#include "schema/fungame.wire.h"
#include "ui/my_page.h"

namespace game {

using FunGameRecordPtr = std::shared_ptr<NFMsg::FunGameHistroyRecord>;

// A cell draws one record but doesn't decide about the choice: it reports clicks and asks its
// owner whether it is the chosen one. Both callbacks may be empty.
class FunGameHistoryUI : public ScrollCell<FunGameRecordPtr> {
public:
    DECLARE_VIEW(FunGameHistoryUI)
    UI(Sprite, mSprIconP1)
    UI(Sprite, mSprIconFrameP1)
    UI(Label, mLabNameP1)
    UI(Sprite, mSprDuanwei1)  // his tier
    UI(Sprite, mSprIconP2)
    UI(Sprite, mSprIconFrameP2)
    UI(Label, mLabNameP2)
    UI(Sprite, mSprDuanwei2)
    UI(Node, mTrWin)
    UI(Node, mTrFail)
    UI(Label, mLabDate)
    UI(Sprite, mSprBk)
    UI_ON(OnClickHistory)

    std::function<void(const FunGameRecordPtr&)> actionClickItem;
    // Asked during OnShow, so a change of the choice becomes visible only when the cells are
    // refreshed.
    std::function<bool(const FunGameRecordPtr&)> funcSelect;
    void OnShow(const FunGameRecordPtr& record) override;
};

// The choice is held twice, as a time that can be found again in a new list and as the record on
// display. A click has to change both.
class FunGameHistoryPage : public MyPage {
public:
    DECLARE_VIEW(FunGameHistoryPage)
    UI(Node, mTrLeft)
    UI(Node, mTrRight)
    UI(BetterScrollView, mScrollPlayer, ui::cell<FunGameHistoryUI>())
    UI(Node, mTrNoFights)
    UI(FunGameTeamPanel, mTeam)
    UI_ON(OnClickVideo)
    UI_ON(OnClickSettlement)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshList();
    // Sets the displayed record only; the caller looks after fight_.
    void show(const FunGameRecordPtr& record);  // none is fine

    KeptEntry<> fight_{this};  // by its time
    FunGameRecordPtr msg;
};

}  // namespace game
