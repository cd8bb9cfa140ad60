/*
 * Runs a series of melodies through the states ready, lis, play and end, with enter() as the one
 * place that changes the state and the page shown. The melody and its clock start on entering lis,
 * where OnUpdate() plays the notes as they fall due; in play the keys feed the answer until it is
 * complete. A right answer leads through solve() to a longer melody or the end of the series,
 * while a wrong one or running out of time leads to lose().
 */
#include "modes/seasonal/games/music_game_window.h"

#include "content/audio_source_manager.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

void playPianoNote(int note) { GameUtils::PlaySound(engine::join("piano", note)); }

// The stored setting stays as it is.
void muteBackgroundMusic(bool mute) {
    if (AudioSourceManager::Instance) AudioSourceManager::Instance->BGMEffectMuteChange(mute);
}

}  // namespace

DEFINE_VIEW(MusicGameUI)
DEFINE_VIEW(MusicResultUI)
DEFINE_VIEW(MusicGameWindow)

void MusicGameUI::onUpdate() {
    constexpr float pause = 0.25f;
    if (GameTime::Time() - mLastTime <= pause) return;
    mLastTime = GameTime::Time();
    int lit = engine::random().range(1, int(mListValue.size()));
    for (const auto& bar : mListValue) bar->object().setActive(lit-- > 0);
}

void MusicGameWindow::OnInitWindow() {
    int note = 0;
    for (const auto& key : mListMusicGo)
        TouchListener::of(*key).click = [this, note = ++note](Node&) { OnClickKey(note); };
}

void MusicGameWindow::OnRegisterEvent() { muteBackgroundMusic(true); }
// Goes back to the stored setting, so that a player who had the music off doesn't get it switched
// on.
void MusicGameWindow::OnUnRegisterEvent() { muteBackgroundMusic(GameSetting::BGMMute); }

void MusicGameWindow::startGame(int length) {
    game_ = MusicGame(length);
    enter(MusicGameState::ready);
}

void MusicGameWindow::enter(MusicGameState state) {
    mMusicGameState = state;
    for (std::size_t i = 0; i < mPages.size(); ++i) mPages.at(i)->setActive(MusicGameState(i) == state);
    mTrHelp->setActive(state == MusicGameState::lis || state == MusicGameState::play);
    mTrData->object().setActive(state == MusicGameState::play || state == MusicGameState::end);
    // Must come before showAnswer(), so that the last attempt is cleared when the slots are
    // redrawn. Entering play doesn't restart the clock: listening and answering share it.
    if (state == MusicGameState::lis) game_.Begin(engine::random(), GameTime::Time());
    if (!mTrHelp->active()) mLabTime->setText("0");
    showAnswer();
}

void MusicGameWindow::showAnswer() {
    const std::vector<int>& answer = game_.Answered();
    for (std::size_t i = 0; i < mListDataGo.size(); ++i) {
        MusicResultUI& slot = *mListDataGo.at(i);
        // Right or wrong shows only once the whole answer is in.
        const bool given = i < answer.size(), judged = given && game_.IsAnswered();
        slot.object().setActive(int(i) < game_.Length());
        slot.valueSpr->setText(given ? std::to_string(answer[i]) : "");
        slot.resultSpr->setSprite(!judged ? "" : answer[i] == game_.Melody()[i] ? "gou" : "cha");
    }
    mTrData->layout();
}

void MusicGameWindow::OnUpdate() {
    constexpr int timeIsUp = 3330;
    if (mMusicGameState != MusicGameState::lis && mMusicGameState != MusicGameState::play) return;
    const int seconds = game_.SecondsLeft(GameTime::Time());
    mLabTime->setText(seconds);
    // lose() leaves the timed states, so this can't repeat in the next frame.
    if (seconds == 0) return lose(timeIsUp);
    if (mMusicGameState != MusicGameState::lis) return;
    if (const std::optional<int> note = game_.NoteDue(GameTime::Time())) playPianoNote(*note);
}

void MusicGameWindow::OnClickKey(int note) {
    constexpr int wrongMelody = 3331;
    playPianoNote(note);
    // Keys sound in every state, but count in play alone.
    if (mMusicGameState != MusicGameState::play || !game_.Answer(note)) return;
    showAnswer();
    if (game_.IsAnswered()) game_.IsRight() ? solve() : lose(wrongMelody);
}

void MusicGameWindow::solve() {
    constexpr int allPlayed = 3332, nextIsLonger = 3333;
    GameUtils::PlaySound("growsuccess");
    if (currMusicCount < MusicGame::MAX_GAME_COUNT) {
        GameNotice::ShowNotcie(nextIsLonger);
        // Raises the length by two, 2 to 4 and so on up to 16, where the test above fails and the
        // series ends.
        return startGame(currMusicCount += 2);
    }
    GameUtils::PlaySound("hotelrest");
    enter(MusicGameState::end);  // else the time would run out behind the last word
    GameNotice::ShowConfrimWindow(allPlayed, [self = Handle(this)] {
        if (self) self->Close();
        engine::error("true");
    });
}

void MusicGameWindow::lose(int notice) {
    GameNotice::ShowConfrimWindow(notice);
    enter(MusicGameState::end);
}

void MusicGameWindow::OnClickPlay() { enter(MusicGameState::lis); }
// Draws a new melody of the same length and gives the full time again.
void MusicGameWindow::OnClickRePlay() { enter(MusicGameState::lis); }
void MusicGameWindow::OnClickStart() { enter(MusicGameState::play); }
// Plays the same melody from its first note, while the clock runs on.
void MusicGameWindow::OnClickAgain() { game_.Rewind(GameTime::Time()); }

void MusicGameWindow::OnClickHelp() {
    GameUtils::PlaySound("click");
    // Counts the melody as solved whatever has been answered, so the series moves on.
    solve();
}

void MusicGameWindow::OnClickClose() {
    Close();
    engine::error("false");
}

}  // namespace game
