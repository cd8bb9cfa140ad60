/*
 * Draws a melody, hands out its notes in time and collects the answer. Begin() must come first:
 * until then melody and answer are both empty, so Answer() refuses every note.
 */
#include "modes/seasonal/games/music_game.h"

#include <algorithm>

#include "engine/base/random.h"

namespace game {

MusicGame::MusicGame(int length) : mSoundCount(length) {
    constexpr struct {
        int seconds;
        float pause;
    } tiers[] = {{40, 0.8f}, {60, 0.6f}, {80, 0.4f}, {100, 0.2f}};
    const auto& tier = tiers[length <= 5 ? 0 : length <= 10 ? 1 : length <= 13 ? 2 : 3];
    mCD = tier.seconds;
    mPlayMusicCD = tier.pause;
}

void MusicGame::Begin(engine::Random& random, double now) {
    mListMusic.resize(std::size_t(mSoundCount));
    for (int& note : mListMusic) note = random.range(0, notes) + 1;
    mListAnswer.clear();
    mCDStartTime = now;
    Rewind(now);
}

int MusicGame::SecondsLeft(double now) const { return std::max(mCD - int(now - mCDStartTime), 0); }

void MusicGame::Rewind(double now) {
    mPlayMusicCount = 0;
    // Half a second counts as already waited: at a pause of 0.8 the first note comes 0.3 seconds
    // later, at 0.4 or less at once.
    mPlayMusicTempTime = now - 0.5f;
}

std::optional<int> MusicGame::NoteDue(double now) {
    if (mPlayMusicCount >= mListMusic.size() || now - mPlayMusicTempTime < mPlayMusicCD) return std::nullopt;
    // The next pause runs from this call, so a late frame delays the later notes instead of
    // bunching them.
    mPlayMusicTempTime = now;
    return mListMusic[mPlayMusicCount++];
}

bool MusicGame::Answer(int note) {
    if (IsAnswered()) return false;
    mListAnswer.push_back(note);
    return true;
}

}  // namespace game
