// Plays every sound of the client by name: music, effects and voices.
//     AudioSourceManager::Instance->PlaySound("click");
#pragma once
#include <string>
#include <vector>

#include "content/audio_clip_pool.h"
#include "engine/audio/audio.h"
#include "engine/base/signal.h"

namespace game {

class AudioSourceManager : public engine::Component {
public:
    DECLARE_COMPONENT(AudioSourceManager)
    static inline engine::Handle<AudioSourceManager> Instance;  // the one created last

    void PlaySound(const std::string& name, bool loop = false) { Play(AudioLayer::Sound, name, loop); }
    void PlayVoice(const std::string& name);  // only with Chinese texts: there are no others
    // The stage's main music comes back when another piece is stopped.
    void PlayBGM(const std::string& name, bool main = false);
    bool PlaysBGM(std::string_view name) const { return music_.curBGM == name; }
    void Play(AudioLayer layer, const std::string& name, bool loop = false);

    void StopSound(const std::string& name) { Stop(AudioLayer::Sound, name); }  // looping effects
    void StopBGM(const std::string& name) { Stop(AudioLayer::BGM, name); }
    void StopVoice(const std::string& name) { Stop(AudioLayer::Voice, name); }
    void Stop(AudioLayer layer, const std::string& name);
    void TurnOff();     // all but looping effects
    void TurnOffBGM();  // the main music too

    void SetMute(bool mute);
    void SetVolume(float volume);
    void SoundEffectChange(float volume);
    void SoundEffectMuteChange(bool mute);
    void BGMEffectChange(float volume);
    void BGMEffectMuteChange(bool mute);

    void onCreated() override;

private:
    struct Track {  // one piece at a time
        engine::Handle<engine::AudioSource> source;
        std::string mainBGM, curBGM;
    };
    Track& track(AudioLayer layer) { return layer == AudioLayer::BGM ? music_ : voice_; }
    void playTrack(AudioLayer layer, const std::string& name);
    void turnOff(Track& track);
    void playLoop(const engine::Handle<engine::Sound>& clip);
    engine::Handle<engine::AudioSource> layerSource(const char* name, float volume, bool mute);

    Track music_, voice_;
    engine::Handle<engine::AudioSource> sound_;
    std::vector<engine::Handle<engine::AudioSource>> mListAllLoopedAudioSources;  // disabled ones are free
    engine::Subscriptions settings_;
};

// Lets a scene object's own sound fall silent with the sound effects.
class AudioSourceCtr : public engine::Component {
public:
    DECLARE_COMPONENT(AudioSourceCtr)
    void AudioActive(bool active);
    void OnEffectMute(bool mute) { AudioActive(!mute); }
    void onStarted() override;

private:
    engine::Subscription muted_;
};

}  // namespace game
