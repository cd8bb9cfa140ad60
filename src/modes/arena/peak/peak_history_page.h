// The player's matches in one season, and the games of the chosen one.
#pragma once
#include "schema/peak.wire.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

using PeakMatchPtr = std::shared_ptr<const NFMsg::MsgPeakHistoryMatch>;

class PeakHistoryUI : public ScrollCell<PeakMatchPtr> {
public:
    DECLARE_VIEW(PeakHistoryUI)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprIcon1)
    UI(Sprite, mSprIconFrame1)
    UI(Label, mLabName1)
    UI(Sprite, mSprIcon2)
    UI(Sprite, mSprIconFrame2)
    UI(Label, mLabName2)
    UI(Label, mLabIndex)  // stage and round
    UI(Label, mLabScore)
    UI(Label, mLabWin)
    UI(Label, mLabFail)
    UI(Label, mLabTime)
    UI_ON(OnClickHistory)

    std::function<void(const PeakMatchPtr&)> actionClickHistory;
    std::function<bool(const PeakMatchPtr&)> funcSelect;
    void OnShow(const PeakMatchPtr& match) override;
};

// A season in the drop-down list.
class PeakHistoryIndexUI : public ui::View {
public:
    DECLARE_VIEW(PeakHistoryIndexUI)
    UI(Label, mLabTitle)
    UI_ON(OnClickIndex)

    std::function<void(int season)> actionOnClick;
    void SetIndex(int season, bool shown);

private:
    int index = 0;
};

class PeakHistoryPage : public MyPage {
public:
    DECLARE_VIEW(PeakHistoryPage)
    UI(Node, mTrLeft)
    UI(Label, mLbTitle)
    UI(Label, mLabMyRank)
    UI(BetterScrollView, mScroll, ui::cell<PeakHistoryUI>())
    UI(Node, mTrNoFights)
    UI(Node, mTrList)  // the drop-down list; stands on its lower edge
    UI(Sprite, mSprIndexBk)
    UI(ScrollView, mIndexScroll)
    UI(Grid, mIndexGrid)

    UI(Node, mTrRight)
    UI_LIST(Node, mTrMatchList, {5})
    UI_LIST(Label, mLabWinnerList, {5})
    UI_LIST(Node, mTrWinList, {5})
    UI_LIST(Node, mTrFailList, {5})
    UI_ON(OnClickShowPop)
    UI_ON(OnClickVideo, Node&)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void OnQueryPeakHistoryMatch(const NFMsg::QueryPeakHistoryMatchAck& ack);
    void OnClickMatch(const NFMsg::MsgPeakHistoryMatch& match);
    void OnClickPup(int season);
    void showSeasons(bool open);

    int seasons_ = 0, id = 0;  // how many there are; the one that is shown
    Kept<int> season_{this};   // that the player has chosen; 0: the last
    bool listOpen_ = false;
    Kept<NFMsg::MsgPeakHistoryMatch> msg{this};  // the chosen match; stays so when the season changes
    std::vector<Handle<PeakHistoryIndexUI>> mIndexUIList;
};

}  // namespace game
