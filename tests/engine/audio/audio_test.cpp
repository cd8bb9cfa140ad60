/*
 * Plays generated sounds through the real output on SDL's dummy driver and asks SDL_mixer what is
 * running. Short sounds take mixer channels, which Mix_Playing counts, while long ones run as
 * music. The fixture installs the output before it creates the source and removes it before the
 * sound and the world go.
 */
#include "engine/audio/audio.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

// Builds a mono 16-bit WAV by hand, numbers low byte first: 22050 samples a second at 2 bytes make
// the 44100 bytes a second. The four dots fill the place of the RIFF size.
std::string quietWave(int samples) {
    std::string file = "RIFF....WAVEfmt ";
    const auto number = [&file](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) file += char(value >> (8 * i));
    };
    number(16, 4), number(1, 2), number(1, 2), number(22050, 4), number(44100, 4), number(2, 2), number(16, 2);
    file += "data";
    number(std::uint32_t(samples) * 2, 4);
    file.append(std::size_t(samples) * 2, 0);
    return file;
}

// A device that swallows what it is given, so that the real output can be tested anywhere.
class AudioTest : public testing::Test {
protected:
    AudioTest() {
        // SDL reads the variable when audio is opened, so it must be set before openAudio().
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        setAudio(openAudio());
        sound = std::make_unique<Sound>();
        sound->file = quietWave(200000);
        source = &create("speaker").add<AudioSource>();
        source->clip = sound.get();
        source->loop = true;
    }
    ~AudioTest() override { setAudio(nullptr); }
    World world_;
    std::unique_ptr<Sound> sound;
    AudioSource* source;
};

TEST_F(AudioTest, ASourcePlaysUntilItsSoundEnds) {
    source->play();
    source->playOnce(sound.get());  // on top
    EXPECT_EQ(Mix_Playing(-1), 2);
    source->play();  // from the start again, not twice
    EXPECT_EQ(Mix_Playing(-1), 2);
    source->setVolume(0.5f);
    EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
    source->setMute(true);
    EXPECT_EQ(Mix_Volume(0, -1), 0);
    // The sound dies while two channels still play it; frame() stops them, and play() then starts
    // nothing.
    sound.reset();
    audio().frame();
    EXPECT_EQ(Mix_Playing(-1), 0);
    source->play();
    EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST_F(AudioTest, ASourceThatIsSwitchedOffFallsSilent) {
    source->play();
    source->setEnabled(false);
    EXPECT_EQ(Mix_Playing(-1), 0);
    source->play();
    EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST_F(AudioTest, ADamagedSoundIsLoggedByName) {
    LogCapture log;
    sound->name = "bgm_town";
    sound->file = "not a sound";
    source->play();
    sound->file = std::string(400000, 'x');  // long ones are read while they play
    Sound longer = *sound;
    source->clip = &longer;
    source->play();
    EXPECT_EQ(log.count("bgm_town"), 2);
}

TEST_F(AudioTest, ALongSoundIsReadWhileItPlays) {
    sound->file.clear();
    // A frame is 4 + 20 = 24 bytes, so 9000 of them make 216,000 bytes and 216 seconds.
    for (int frame = 0; frame < 9000; ++frame)  // of an MP3: 24 ms of silence each
        sound->file += "\xff\xf3\x14\xc0" + std::string(20, '\0');
    source->play();
    EXPECT_EQ(Mix_Playing(-1), 0);
    EXPECT_TRUE(Mix_PlayingMusic());
}

}  // namespace
}  // namespace engine
