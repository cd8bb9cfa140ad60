// Where sounds come from and where they go.
#pragma once
#include <memory>
#include <vector>

#include "engine/audio/sound.h"
#include "engine/scene/component.h"

namespace engine {

class AudioSource : public Component {
public:
    DECLARE_COMPONENT(AudioSource)
    static constexpr bool plainData = true;
    AudioSource() = default;
    AudioSource(const AudioSource& other);  // plays nothing yet

    Handle<Sound> clip;  // a sound that is destroyed falls silent wherever it plays
    bool loop = false;
    float volume() const { return volume_; }
    void setVolume(float volume);  // 0 to 1
    bool mute() const { return mute_; }
    void setMute(bool mute);

    void play();  // the clip, from its start
    void stop();
    void playOnce(const Handle<Sound>& one);  // on top of whatever it plays

    void onDisabled() override { stop(); }

private:
    float heard() const { return mute_ ? 0 : volume_; }
    void apply();
    float volume_ = 1;
    bool mute_ = false;
    int playing_ = 0;
    std::vector<int> once_;
};

// The device. The base is its null twin: it plays nothing, and nobody can tell.
class AudioOutput {
public:
    virtual ~AudioOutput() = default;
    virtual int play(const Handle<Sound>&, bool /*loop*/, float /*volume*/) { return 0; }  // a number for the others
    virtual void setVolume(int /*playing*/, float /*volume*/) {}
    virtual void stop(int /*playing*/) {}
    virtual void frame() {}  // silences what was destroyed
};
// The null twin, with a line in the log, where there is no sound device.
std::unique_ptr<AudioOutput> openAudio();
AudioOutput& audio();
void setAudio(std::unique_ptr<AudioOutput> one);

}  // namespace engine
