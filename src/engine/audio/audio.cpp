/*
 * Lets a component play through whichever output is current. The source keeps just the numbers
 * that the output hands back, one for its clip and up to eight for sounds on top, and uses them to
 * change the volume or to stop. 0 stands for nothing playing. A silent output is there until
 * another is set, and again after setting null.
 */
#include "engine/audio/audio.h"

#include <algorithm>

namespace engine {

DEFINE_COMPONENT(AudioSource)

static std::unique_ptr<AudioOutput>& current() {
    static std::unique_ptr<AudioOutput> one = std::make_unique<AudioOutput>();
    return one;
}
AudioOutput& audio() { return *current(); }
void setAudio(std::unique_ptr<AudioOutput> one) { current() = one ? std::move(one) : std::make_unique<AudioOutput>(); }

// The numbers of playing sounds are left out: with them, stopping the copy would silence the
// original.
AudioSource::AudioSource(const AudioSource& other)
    : Component(other), clip(other.clip), loop(other.loop), volume_(other.volume_), mute_(other.mute_) {}

void AudioSource::apply() {
    audio().setVolume(playing_, heard());
    for (const int one : once_) audio().setVolume(one, heard());
}

void AudioSource::setVolume(float volume) {
    volume_ = std::clamp(volume, 0.f, 1.f);
    apply();
}

void AudioSource::setMute(bool mute) {
    mute_ = mute;
    apply();
}

void AudioSource::play() {
    audio().stop(playing_);
    playing_ = clip && working() ? audio().play(clip, loop, heard()) : 0;
}

void AudioSource::playOnce(const Handle<Sound>& one) {
    if (!one || !working()) return;
    if (once_.size() >= 8) once_.erase(once_.begin());  // the oldest has long ended, or ends as it is
    once_.push_back(audio().play(one, false, heard()));
}

void AudioSource::stop() {
    audio().stop(playing_);
    for (const int one : once_) audio().stop(one);
    playing_ = 0;
    once_.clear();
}

}  // namespace engine
