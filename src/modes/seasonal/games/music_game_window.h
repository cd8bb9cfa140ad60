// A series of ever longer melodies to repeat on seven keys. It tells its outcome to the log only.
#pragma once
#include "modes/seasonal/games/music_game.h"
#include "ui/my_window.h"

namespace game {

enum class MusicGameState { ready = 0, lis = 1, play = 2, end = 3 };

// A level meter that moves by itself.
class MusicGameUI : public ui::View {
public:
    DECLARE_VIEW(MusicGameUI)
    UI_LIST(Sprite, mListValue, {2})
    void onUpdate() override;

private:
    double mLastTime = 0;
};

// One note of the answer.
class MusicResultUI : public ui::View {
public:
    DECLARE_VIEW(MusicResultUI)
    UI(Label, valueSpr)
    UI(Sprite, resultSpr)
};

class MusicGameWindow : public MyWindow {
public:
    DECLARE_VIEW(MusicGameWindow)
    UI_LIST(Node, mPages, {4, "ready lis play end"})  // by state
    UI_LIST(Node, mListMusicGo, {7})                  // the keys
    UI_LIST(MusicResultUI, mListDataGo, {16})
    UI(Node, mTrHelp)
    UI(Grid, mTrData)
    UI(Label, mLabTime)
    UI_ON(OnClickPlay)
    UI_ON(OnClickStart)
    UI_ON(OnClickRePlay)
    UI_ON(OnClickAgain)
    UI_ON(OnClickHelp)
    UI_ON(OnClickClose)

    const MusicGame& Game() const { return game_; }
    MusicGameState State() const { return mMusicGameState; }

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override { startGame(MusicGame::firstLength); }
    void OnUpdate() override;

private:
    void startGame(int length);
    void enter(MusicGameState state);
    void showAnswer();
    void OnClickKey(int note);
    void solve();
    void lose(int notice);

    MusicGame game_;
    MusicGameState mMusicGameState = MusicGameState::ready;
    int currMusicCount = MusicGame::firstLength;  // that the series has reached; it outlasts a reopening
};

}  // namespace game
