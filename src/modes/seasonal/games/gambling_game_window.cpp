/*
 * Plays the counter game turn by turn, with a timer giving the opponent time to think. A click on
 * a number goes to take(), which books the move, redraws and may start a timer; that timer either
 * calls take() again with the computer's move or, once the pile is empty, calls showEnd(). The
 * turn kept in game_ decides which side's controls show and whether a click counts.
 */
#include "modes/seasonal/games/gambling_game_window.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "doors/seasonal.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/text/literal.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GamblingGameWindow)

void Door::OpenGamblingGame(const std::string& opponent) {
    UIManager::Instance()->OpenWindowByParam<GamblingGameWindow>(opponent);
}

void GamblingGameWindow::OnInitWindow() {
    int count = 0;
    // Each handler keeps its own count, 1 for the first button, because the init capture copies
    // the counter just raised.
    for (const auto& button : mListOpTr)
        TouchListener::of(*button).click = [this, count = ++count](Node&) {
            if (game_.IsTurnOf(GamblingTurn::my) && game_.MayTake(count)) take(count);
        };
}

void GamblingGameWindow::OnSetWndParamList(const WndParam& param) { mOtherName = engine::literal(param.as<Param>()); }

void GamblingGameWindow::OnOpenWindow() {
    constexpr int rule = 410800;
    // A computer's move still pending would otherwise be taken from the new pile.
    timers_.StopAll();  // of a game that was left
    game_ = GamblingGame::Drawn(engine::random());
    mMyName = engine::literal(TeamManager::Instance->name);
    mStInfo->object().setActive(false);
    mLabTips->setText(LanguageManager::GetLanguage(rule, game_.PerMax()));
    RefreshUI();
}

void GamblingGameWindow::OnCloseWindow() {
    if (!game_.IsOver()) timers_.StopAll();  // the end of a finished game is still told
}

void GamblingGameWindow::RefreshUI() {
    constexpr int countersLeft = 410796;
    mLabNowCount->setText(LanguageManager::GetLanguage(countersLeft, game_.Left()));
    mTrOp->setActive(game_.IsTurnOf(GamblingTurn::my));
    showChoice();
    mTrOther->setActive(game_.IsTurnOf(GamblingTurn::other));
    mLabOtherInfo->setText("");
    showMoves();
}

void GamblingGameWindow::showChoice() {
    constexpr float apart = 84;
    // Counts the buttons that both the limit and the pile allow: with a limit of 4 and 2 left,
    // most is 2.
    int most = 0;
    while (most < std::ssize(mListOpTr) && game_.MayTake(most + 1)) ++most;
    for (int i = 0; i < std::ssize(mListOpTr); ++i) {
        mListOpTr[std::size_t(i)]->setActive(i < most);
        // The visible buttons are centred on 0: four of them stand at -126, -42, 42 and 126.
        PlaceX(mListOpTr[std::size_t(i)], apart * (float(i) - float(most - 1) / 2));
    }
}

void GamblingGameWindow::showMoves() {
    constexpr int tookSoMany = 410798;
    const auto red = [](int number) { return engine::join("[ea324f]", number, "[-]"); };
    const std::vector<GamblingGame::DateNode>& moves = game_.Moves();
    mTrNoMoves->setActive(moves.empty());
    // Lines are kept for reuse: the list only grows, and the loop below hides the surplus.
    while (mListInfoLab.size() < moves.size())
        mListInfoLab.emplace_back(engine::copy(mStInfo->object(), &mGrid->object()).get<Label>());
    for (std::size_t i = 0; i < mListInfoLab.size(); ++i) {
        mListInfoLab[i]->object().setActive(i < moves.size());
        if (i >= moves.size()) continue;
        const auto& [use, left, isme] = moves[i];
        const std::string& mover = isme ? mMyName : mOtherName;
        mListInfoLab[i]->setText("[432f26]" + LanguageManager::GetLanguage(tookSoMany, mover, red(use), red(left)) +
                                 "[-]");
    }
    mGrid->layout();
    mScroll->reset();
}

void GamblingGameWindow::OnUpdate() {
    constexpr int isThinking = 410799;
    constexpr float dotTime = 0.5f;
    if (!game_.IsTurnOf(GamblingTurn::other)) return;
    // One to three dots, a step every half second: 0.7 seconds after the move, 1 + 1 % 3 gives
    // two.
    const std::size_t dots = 1 + std::size_t((GameTime::Time() - mLastTime) / dotTime) % 3;
    mLabOtherInfo->setText(LanguageManager::GetLanguage(isThinking, mOtherName) + std::string(dots, '.'));
}

void GamblingGameWindow::take(int count) {
    constexpr float beforeTheEnd = 1, thinking = 1.25f;
    game_.Take(count);
    mLastTime = GameTime::Time();
    // IsTurnOf() is false for both sides once the pile is empty, so at most one of these two
    // timers starts.
    if (game_.IsOver()) timers_.StartTimer(beforeTheEnd, TimeMode::Once, [this] { showEnd(); });
    if (game_.IsTurnOf(GamblingTurn::other))
        timers_.StartTimer(thinking, TimeMode::Once, [this] { take(game_.BestMove(engine::random())); });
    RefreshUI();
}

void GamblingGameWindow::showEnd() {
    constexpr int lost = 3326, won = 3327;
    const bool mIsWin = game_.IsWin();
    // The result is held by value and the window by handle, so a win is still reported if the
    // window has gone when the notice calls back.
    const auto done = [self = Handle(this), mIsWin] {
        if (mIsWin) TeamManager::Instance->services->AnniversaryGame();
        if (self) self->Close();
    };
    GameNotice::ShowConfrimWindow(mIsWin ? won : lost, done, {}, {mIsWin ? mMyName : mOtherName});
}

void GamblingGameWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
