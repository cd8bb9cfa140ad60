// The game of counters, against the computer under another player's name. A win brings a prize from the server.
#pragma once
#include "modes/seasonal/games/gambling_game.h"
#include "ui/my_window.h"

namespace game {

class GamblingGameWindow : public MyWindow {
public:
    DECLARE_VIEW(GamblingGameWindow)
    using Param = std::string;  // the opponent's name
    UI(Label, mLabNowCount)
    UI(Label, mLabTips)
    UI(Node, mTrOp)
    UI_LIST(Node, mListOpTr, {6})  // the first takes one counter
    UI(Node, mTrOther)
    UI(Label, mLabOtherInfo)
    UI(ScrollView, mScroll)
    UI(Node, mTrNoMoves)
    UI(Grid, mGrid)
    UI(Label, mStInfo)  // what the lines of the moves are copied from
    UI_ON(OnClickClose)

    const GamblingGame& Game() const { return game_; }

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    void RefreshUI(), showChoice();
    void showMoves();
    void take(int count);
    void showEnd();

    GamblingGame game_;
    std::string mMyName, mOtherName;  // as plain text
    std::vector<Handle<Label>> mListInfoLab;
    double mLastTime = 0;  // of the last move
};

}  // namespace game
