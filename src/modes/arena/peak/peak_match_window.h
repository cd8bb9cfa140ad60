// The player's bracket, and the five games of any of its matches.
#pragma once
#include "kit/arena/bracket_view.h"
#include "schema/peak.wire.h"
#include "ui/my_window.h"

namespace game {

class PeakMatchTip : public ui::View, public Keeper {
public:
    DECLARE_VIEW(PeakMatchTip)
    UI(Label, mLabPlayerName1)
    UI(Sprite, mLabPlayerIcon1)
    UI(Sprite, mLabPlayerIconFrame1)
    UI(Label, mLabPlayerSupport1)
    UI(Label, mLabPlayerName2)
    UI(Sprite, mLabPlayerIcon2)
    UI(Sprite, mLabPlayerIconFrame2)
    UI(Label, mLabPlayerSupport2)
    UI(Label, mLabScore)
    UI_LIST(Node, mTrMatchList, {5})  // of a game that was played, with its replay button
    UI_LIST(Label, mLabWinnerList, {5})
    UI_LIST(Label, mLabWaitList, {5})
    UI(Label, mLabTime)  // beside the next game
    UI_ON(OnClickVideo, Node&)
    UI_ON(OnClickBack)

    void SetInfo(const NFMsg::MsgPeakMatch& match, std::int64_t day);  // any time of the match's day
    int Slot() const { return slot_; }                                 // in the bracket; 0: it is closed
    void onUpdate() override { showCountdown(); }

private:
    void showGames(std::int64_t day);
    void showCountdown();

    NFMsg::MsgPeakMatch msg;
    Kept<int> slot_{this};
    std::int64_t cd = 0;  // when the next game starts
};

class PeakMatchWindow : public MyWindow {
public:
    DECLARE_VIEW(PeakMatchWindow)
    using Param = NFMsg::LoadPeakMatchAck;
    UI(Label, mLabName)
    UI(BracketView, mBracket)
    UI(PeakMatchTip, mPeakMatchTip)
    UI(Node, trShareBtn)
    UI_ON(OnClickShare)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOpenWindow() override;

private:
    void OnClickMatch(int slot);

    Param msg;  // its matches are sorted
};

}  // namespace game
