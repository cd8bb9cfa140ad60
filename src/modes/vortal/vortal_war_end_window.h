// The reports of finished challenges, one after the other.
#pragma once
#include <optional>

#include "engine/scene/clips.h"
#include "modes/vortal/vortal_cells.h"
#include "schema/vortal.wire.h"

namespace game {

class VortalWarEndWindow : public MyWindow {
public:
    DECLARE_VIEW(VortalWarEndWindow)
    UI(Node, mWdRightBottom)
    UI(engine::ClipPlayer, mAnimation)
    UI(Label, mLabTitle)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprLine)
    UI_LIST(Sprite, mListBJ, {3})
    UI(Node, mTrWin)
    UI(Node, mTrFail)

    UI(VortalWarTeamUI, mTeam_Mine)
    UI(VortalWarTeamUI, mTeam_Other)
    UI(Label, mLabScore)
    UI(Sprite, mSprResult_Mine)
    UI(Sprite, mSprResult_Other)
    UI(Node, mTrWinWord)
    UI(Node, mTrFailWord)

    UI(Label, mLabNowJiFen)  // the points before
    UI(Label, mLabAddJiFen)
    UI(Sprite, mSprOldDuanwei)  // the bands before and after
    UI(Sprite, mSprNewDuanwei)
    UI(Label, mLabOldDuanwei)
    UI(Label, mLabNewDuanwei)
    UI(Label, mLabChaJu)  // how far the next band is
    UI(Label, mLabOldRank)
    UI(Label, mLabNewRank)
    UI(Label, mLabTime)
    UI(VortalRewardUI, mReward)
    UI(Node, trShareBtn)
    UI_ON(OnClickClose)
    UI_ON(OnClickShare)

    Shape shape() const override { return Shape::FullScreen; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnInitWindow() override;
    void OnOpenWindow() override { showNextReport(); }

private:
    using Report = NFMsg::MsgVortalBattleReport;
    bool showNextReport();  // false: there is none
    void showPlayers(const Report& report, bool won);
    void showPoints(const Report& report);
    void showBands(const Report& report);
    void showReward(const Report& report, bool won);
};

}  // namespace game
