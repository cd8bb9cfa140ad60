// The sliding puzzle, with a help that solves it. It tells its outcome to the log only.
#pragma once
#include <deque>

#include "modes/seasonal/games/nine_puzzle.h"
#include "ui/my_window.h"

namespace game {

class NineWindow : public MyWindow {
public:
    DECLARE_VIEW(NineWindow)
    enum class StateType { ready = 0, play = 1, show = 2, win = 3 };
    UI_LIST(Label, mListLab, {9})
    UI(Label, mLabRound)
    UI(Node, mTrStart)
    UI(Node, mTrHelp)
    UI(Node, mTrGiveUp)
    UI(Node, mTrAoto)  // while the help plays
    UI_ON(OnClickStart)
    UI_ON(OnClickHelp)
    UI_ON(OnClickGiveUp)
    UI_ON(OnClickClose)

    const NinePuzzle& Puzzle() const { return puzzle_; }

    void OnInitWindow() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void enter(StateType state);
    void RefreshUI();
    void OnClickCell(int cell);
    void GoTurn(int cell);

    NinePuzzle puzzle_;
    StateType mStateType = StateType::ready;
    int mRound = 0;
    std::deque<int> mStHelp;  // the moves that the help has yet to make
    double mLastTime = 0;     // of its last one
};

}  // namespace game
