/*
 * Plays sounds through SDL_mixer. Short ones are decoded whole, kept by sound and mixed on 32
 * channels; long ones stream through the single music, where a new piece ends the one before. Each
 * start gets a fresh number, by which later calls find the channel or the music. What belongs to
 * destroyed sounds is released in frame(), so that has to be called regularly.
 */
#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <array>
#include <unordered_map>

#include "engine/audio/audio.h"
#include "engine/base/log.h"

namespace engine {

namespace {

constexpr int channels = 32;
// Longer pieces are decoded while they play. There is one such stream: the music.
constexpr std::size_t longFile = 300'000;
constexpr double longSeconds = 120;  // a few bytes can hold hours of silence

// OGG, WAV or MP3. The library knows many more, and some of them unpack without end.
bool isKnown(std::string_view file) {
    // An MP3 without an ID3 tag begins with a frame, whose first eleven bits are set: a byte ff
    // and the top three bits of the next.
    const bool known = file.starts_with("OggS") || file.starts_with("RIFF") || file.starts_with("ID3") ||
                       (file.size() > 1 && file[0] == '\xff' && (file[1] & 0xe0) == 0xe0);
    // Callers log Mix_GetError(), which would otherwise still hold some older message.
    if (!known) Mix_SetError("it is no OGG, WAV or MP3");
    return known;
}

// Rounds to the mixer's steps of 0 to 128: 0.01 gives 1.78 and so 1.
int level(float volume) { return int(volume * MIX_MAX_VOLUME + 0.5f); }

class SdlAudio final : public AudioOutput {
public:
    SdlAudio() { Mix_AllocateChannels(channels); }
    ~SdlAudio() override {
        // Everything is halted and freed while the mixer is still open; closing the device comes
        // last.
        stopMusic();
        Mix_HaltChannel(-1);
        for (auto& [sound, loaded] : loaded_) Mix_FreeChunk(loaded.chunk);
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    int play(const Handle<Sound>& sound, bool loop, float volume) override {
        if (!sound) return 0;
        Loaded& loaded = loaded_[sound.get()];
        // The key is an address, which a new sound can inherit from a destroyed one. The old
        // handle then reads as none, and the stale chunk is replaced.
        if (!loaded.sound) {
            if (isLong(*sound)) return playMusic(*sound, loop, volume);
            Mix_FreeChunk(loaded.chunk);
            // The handle is kept even if loading fails, so a damaged sound is logged once and then
            // stays silent.
            loaded = {sound, isKnown(sound->file) ? Mix_LoadWAV_RW(reader(*sound), 1) : nullptr};
            if (!loaded.chunk) warn("Sound ", sound->name, " is damaged: ", Mix_GetError());
        }
        if (!loaded.chunk) return 0;
        const int channel = Mix_PlayChannel(-1, loaded.chunk, loop ? -1 : 0);
        if (channel < 0) return 0;  // all are busy: one more would not be heard
        // A channel keeps the volume of its last sound, so it is set at each start.
        Mix_Volume(channel, level(volume));
        // Overwrites the number of the channel's last sound, which from now on finds nothing.
        return playing_[std::size_t(channel)] = ++last_;
    }

    void setVolume(int playing, float volume) override {
        // Idle music has the number 0 too, so 0 has to be ruled out first.
        if (playing && playing == musicPlaying_) Mix_VolumeMusic(level(volume));
        if (const int channel = channelOf(playing); channel >= 0) Mix_Volume(channel, level(volume));
    }

    void stop(int playing) override {
        if (playing && playing == musicPlaying_) stopMusic();
        if (const int channel = channelOf(playing); channel >= 0) Mix_HaltChannel(channel);
    }

    void frame() override {
        // The music plays from its own copy of the bytes and would outlast its sound; the handle
        // tells when that is gone.
        if (music_ && !musicSound_) stopMusic();
        // This also clears the entries that play() creates for long sounds, whose handle was never
        // set.
        std::erase_if(loaded_, [](auto& one) {
            if (one.second.sound) return false;
            Mix_FreeChunk(one.second.chunk);  // halts what plays it
            return true;
        });
    }

private:
    struct Loaded {
        Handle<Sound> sound;
        Mix_Chunk* chunk = nullptr;
    };

    static SDL_RWops* reader(const Sound& sound) {
        return SDL_RWFromConstMem(sound.file.data(), int(sound.file.size()));
    }

    static bool isLong(const Sound& sound) {
        if (sound.file.starts_with("RIFF")) return false;  // there is hardly anything to decode
        if (sound.file.size() > longFile) return true;
        // Opened just to ask for its length: an OGG of 200,000 bytes that runs 180 seconds counts
        // as long. An unknown length is negative and counts as short.
        Mix_Music* const piece = isKnown(sound.file) ? Mix_LoadMUS_RW(reader(sound), 1) : nullptr;
        const bool isLong = piece && Mix_MusicDuration(piece) > longSeconds;
        Mix_FreeMusic(piece);
        return isLong;
    }

    // None when another sound has taken the channel since.
    int channelOf(int playing) const {
        for (int channel = 0; playing && channel < channels; ++channel)
            if (playing_[std::size_t(channel)] == playing) return channel;
        return -1;
    }

    int playMusic(const Sound& sound, bool loop, float volume) {
        // Has to come before the next line: the old piece still reads from musicFile_, which is
        // about to be overwritten.
        stopMusic();
        musicFile_ = sound.file;  // read while it plays, and the sound may go first
        if (isKnown(musicFile_))
            music_ = Mix_LoadMUS_RW(SDL_RWFromConstMem(musicFile_.data(), int(musicFile_.size())), 1);
        if (!music_) {
            warn("Music ", sound.name, " is damaged: ", Mix_GetError());
            return 0;
        }
        musicSound_ = const_cast<Sound*>(&sound);
        Mix_VolumeMusic(level(volume));
        Mix_PlayMusic(music_, loop ? -1 : 0);
        return musicPlaying_ = ++last_;
    }

    void stopMusic() {
        // Freeing also halts the piece, so its bytes may change afterwards.
        if (music_) Mix_FreeMusic(music_);
        music_ = nullptr;
        musicPlaying_ = 0;
    }

    std::unordered_map<const Sound*, Loaded> loaded_;
    std::array<int, channels> playing_{};
    int last_ = 0;
    Mix_Music* music_ = nullptr;
    Handle<Sound> musicSound_;
    std::string musicFile_;
    int musicPlaying_ = 0;
};

}  // namespace

std::unique_ptr<AudioOutput> openAudio() {
    // Asked first, since opening a device that isn't there fills the console.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || SDL_GetNumAudioDevices(0) == 0 ||
        Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
        info("No sound device: the client plays in silence");
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return std::make_unique<AudioOutput>();
    }
    // From here on the object owns the device and the subsystem; its destructor closes both.
    return std::make_unique<SdlAudio>();
}

}  // namespace engine
