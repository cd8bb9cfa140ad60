// One melody to hear and to repeat against the clock. Notes are 1 to 7, times are seconds.
#pragma once
#include <optional>
#include <vector>

namespace engine {
class Random;
}

namespace game {

class MusicGame {
public:
    static constexpr int notes = 7, firstLength = 2, MAX_GAME_COUNT = 16;

    explicit MusicGame(int length = firstLength);
    int Length() const { return mSoundCount; }

    void Begin(engine::Random& random, double now);  // with a new melody, and all the time
    int SecondsLeft(double now) const;

    void Rewind(double now);
    std::optional<int> NoteDue(double now);  // each of the melody once

    bool Answer(int note);  // false: the answer is complete already
    const std::vector<int>& Melody() const { return mListMusic; }
    const std::vector<int>& Answered() const { return mListAnswer; }
    bool IsAnswered() const { return mListAnswer.size() == mListMusic.size(); }
    bool IsRight() const { return mListAnswer == mListMusic; }

private:
    int mSoundCount;
    int mCD;             // to listen and to answer
    float mPlayMusicCD;  // between two notes
    double mCDStartTime = 0, mPlayMusicTempTime = 0;
    std::size_t mPlayMusicCount = 0;
    std::vector<int> mListMusic, mListAnswer;
};

}  // namespace game
