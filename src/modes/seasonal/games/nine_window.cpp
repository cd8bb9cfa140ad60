/*
 * Lets the player slide tiles until the board is solved, or has the help finish it. Clicks and the
 * help's queued moves both go through GoTurn(), which counts them, redraws and ends the game on
 * the solved board. OnClickHelp() fills the queue and OnUpdate() empties it one move at a time.
 */
#include "modes/seasonal/games/nine_window.h"

#include "core/game_time.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(NineWindow)

void NineWindow::OnInitWindow() {
    for (int cell = 0; cell < NinePuzzle::numCount; ++cell)
        TouchListener::of(mListLab.at(std::size_t(cell))->object()).click = [this, cell](Node&) { OnClickCell(cell); };
}

void NineWindow::OnOpenWindow() {
    puzzle_ = NinePuzzle();
    mRound = 0;
    // Moves left from a help that was cut short would otherwise be played on the new board.
    mStHelp.clear();
    enter(StateType::ready);
}

void NineWindow::enter(StateType state) {
    mStateType = state;
    RefreshUI();
}

void NineWindow::RefreshUI() {
    for (std::size_t cell = 0; cell < puzzle_.Tiles().size(); ++cell) {
        const int tile = puzzle_.Tiles()[cell];
        Label& label = *mListLab.at(cell);
        label.setText(tile == NinePuzzle::blank ? "" : engine::join("a", tile));
        for (Node* ground : label.object().children()) ground->setActive(tile != NinePuzzle::blank);
    }
    mLabRound->object().setActive(mStateType != StateType::ready);
    mLabRound->setText(mRound);
    mTrStart->setActive(mStateType == StateType::ready);
    mTrHelp->setActive(mStateType == StateType::play);
    mTrGiveUp->setActive(mStateType == StateType::play);
    mTrAoto->setActive(mStateType == StateType::show);
}

void NineWindow::GoTurn(int cell) {
    constexpr int solvedInMoves = 48;
    // A tile that isn't next to the blank neither moves nor counts.
    if (!puzzle_.GoTurn(cell)) return;
    // The help's moves count too: 10 by the player and 13 by the help make 23 in the notice.
    ++mRound;
    if (!puzzle_.IsSolved()) return RefreshUI();
    enter(StateType::win);
    const auto done = [self = Handle(this)] {
        if (self) self->Close();
        engine::error("true");
    };
    GameNotice::ShowConfrimWindow(solvedInMoves, done, {}, {std::to_string(mRound)});
}

void NineWindow::OnUpdate() {
    constexpr float pause = 0.5f;
    if (mStHelp.empty() || GameTime::Time() - mLastTime < pause) return;
    mLastTime = GameTime::Time();
    const int cell = mStHelp.front();
    mStHelp.pop_front();
    GoTurn(cell);
}

void NineWindow::OnClickCell(int cell) {
    GameUtils::PlaySound("click");
    if (mStateType == StateType::play) GoTurn(cell);
}

void NineWindow::OnClickStart() {
    GameUtils::PlaySound("click");
    // The board is still the solved one from OnOpenWindow(), and an odd number of slides can't
    // leave it solved.
    puzzle_.Shuffle(engine::random());
    enter(StateType::play);
}

void NineWindow::OnClickHelp() {
    GameUtils::PlaySound("click");
    const std::optional<std::vector<int>> cells = puzzle_.BFS();
    if (!cells) return;
    mStHelp.assign(cells->begin(), cells->end());
    // In this state OnClickCell() moves nothing; a tile moved by hand would put the queued cells
    // out of step with the blank.
    enter(StateType::show);
}

void NineWindow::OnClickGiveUp() {
    OnClickClose();
    engine::error("false");
}

void NineWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
