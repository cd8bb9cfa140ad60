/*
 * Plays sounds through one audio source each for music, effects and voices, with extra sources for
 * looping effects. Music and voices are tracks: a new piece replaces the one before, and playTrack
 * notes its name so that Stop can tell whether it is still the current one. An effect goes through
 * sound_ or, when it loops, through a source of its own. Clips come from AudioClipPool, and
 * changes of volume and mute arrive through the signals of GameSetting.
 */
#include "content/audio_source_manager.h"

#include "core/game_setting.h"
#include "core/logging.h"

namespace game {

DEFINE_COMPONENT(AudioSourceManager)
DEFINE_COMPONENT(AudioSourceCtr)

void AudioSourceManager::onCreated() {
    Instance = this;
    AudioClipPool::GetInst().Clear();
    // These handlers use the sources made below without a test, so no setting may change before
    // this method is through.
    settings_ += GameSetting::actionSoundEffectChange.add([this](float volume) { SoundEffectChange(volume); });
    settings_ += GameSetting::actionMusicBGMChange.add([this](float volume) { BGMEffectChange(volume); });
    settings_ += GameSetting::actionSoundEffectMuteChange.add([this](bool mute) { SoundEffectMuteChange(mute); });
    settings_ += GameSetting::actionBGMMuteChange.add([this](bool mute) { BGMEffectMuteChange(mute); });
    music_.source = layerSource("AudioBGM", GameSetting::BGMVolume, GameSetting::BGMMute);
    music_.source->loop = true;
    sound_ = layerSource("AudioSound", GameSetting::SoundEffectVolume, GameSetting::SoundEffectMute);
    voice_.source = layerSource("AudioVoice", GameSetting::SoundEffectVolume, GameSetting::SoundEffectMute);
}
engine::Handle<engine::AudioSource> AudioSourceManager::layerSource(const char* name, float volume, bool mute) {
    auto& source = engine::create(name, &object()).add<engine::AudioSource>();
    source.setVolume(volume);
    source.setMute(mute);
    return &source;
}

void AudioSourceManager::PlayVoice(const std::string& name) {
    // The language is tested only here; Play with the voice layer goes past it.
    const LanguageType language = GameSetting::LanguagePackage;
    if (language == LanguageType::Chinese || language == LanguageType::ChineseTraditional)
        Play(AudioLayer::Voice, name);
}
void AudioSourceManager::PlayBGM(const std::string& name, bool main) {
    if (name.empty()) return;
    playTrack(AudioLayer::BGM, name);
    // Remembered so that Stop can return to it; a piece that isn't main leaves the earlier choice
    // in place.
    if (main) music_.mainBGM = name;
}

void AudioSourceManager::Play(AudioLayer layer, const std::string& name, bool loop) {
    if (layer != AudioLayer::Sound) return playTrack(layer, name);
    const auto plays = [&name](const auto& one) {
        return one && one->enabled() && one->clip && one->clip->name == name;
    };
    auto& loops = mListAllLoopedAudioSources;
    // A loop that is already on is not started twice, so callers may ask for it repeatedly.
    if (loop && std::any_of(loops.begin(), loops.end(), plays)) return;
    const auto clip = AudioClipPool::GetInst().LoadSoundEfffect(AudioLayer::Sound, name);
    if (loop && clip)
        playLoop(clip);
    else
        sound_->playOnce(clip);
}
void AudioSourceManager::playLoop(const engine::Handle<engine::Sound>& clip) {
    auto& loops = mListAllLoopedAudioSources;
    // A stopped loop leaves its source disabled. With two loops and the first one stopped, the
    // next takes over the first source and the list stays at two.
    auto free = std::find_if(loops.begin(), loops.end(), [](const auto& one) { return !one->enabled(); });
    if (free == loops.end()) free = loops.insert(free, &sound_->object().add<engine::AudioSource>());
    engine::AudioSource& source = **free;
    source.setEnabled(true);
    source.clip = clip;
    source.loop = true;
    // Taken from sound_ and not from GameSetting, so that a call of SetVolume or SetMute counts
    // for later loops too.
    source.setVolume(sound_->volume());
    source.setMute(sound_->mute());
    source.play();
}

void AudioSourceManager::playTrack(AudioLayer layer, const std::string& name) {
    Track& track = this->track(layer);
    track.curBGM = name;
    const auto clip = AudioClipPool::GetInst().LoadSoundEfffect(layer, name);
    if (!clip) return Debuger::LogError((layer == AudioLayer::BGM ? "not find sound : " : "not find voice : ") + name);
    track.source->clip = clip;
    track.source->play();
}

void AudioSourceManager::Stop(AudioLayer layer, const std::string& name) {
    if (layer == AudioLayer::Sound) {
        for (const auto& one : mListAllLoopedAudioSources)
            if (one->enabled() && one->clip && one->clip->name == name) one->setEnabled(false);
        return;
    }
    Track& track = this->track(layer);
    // A late stop for a piece that was replaced must not silence its successor.
    if (track.curBGM != name) return;
    track.curBGM.clear();
    track.source->stop();
    // Only PlayBGM sets mainBGM, and only on the music track, so a stopped voice has nothing to
    // return to.
    if (!track.mainBGM.empty()) playTrack(layer, std::string(track.mainBGM));
}

void AudioSourceManager::turnOff(Track& track) {
    // Without this, stopping a later piece would bring the old main music back.
    track.mainBGM.clear();
    track.curBGM.clear();
    track.source->stop();
}
void AudioSourceManager::TurnOff() {
    turnOff(music_);
    turnOff(voice_);
    sound_->stop();
}
void AudioSourceManager::TurnOffBGM() { turnOff(music_); }

void AudioSourceManager::SetMute(bool mute) {
    BGMEffectMuteChange(mute);
    SoundEffectMuteChange(mute);
}
void AudioSourceManager::SetVolume(float volume) {
    BGMEffectChange(volume);
    SoundEffectChange(volume);
}
// Voices and looping effects follow at once, also those that are heard just now.
void AudioSourceManager::SoundEffectChange(float volume) {
    for (const auto& one : {voice_.source, sound_}) one->setVolume(volume);
    for (const auto& one : mListAllLoopedAudioSources) one->setVolume(volume);
}
void AudioSourceManager::SoundEffectMuteChange(bool mute) {
    for (const auto& one : {voice_.source, sound_}) one->setMute(mute);
    for (const auto& one : mListAllLoopedAudioSources) one->setMute(mute);
}
void AudioSourceManager::BGMEffectChange(float volume) { music_.source->setVolume(volume); }
void AudioSourceManager::BGMEffectMuteChange(bool mute) { music_.source->setMute(mute); }

void AudioSourceCtr::AudioActive(bool active) {
    if (auto* source = object().get<engine::AudioSource>()) source->setEnabled(active);
}
void AudioSourceCtr::onStarted() {
    // Only muting acts at the start: with effects on, the source keeps the state it has.
    if (GameSetting::SoundEffectMute) AudioActive(false);
    muted_ = GameSetting::actionSoundEffectMuteChange.add([this](bool mute) { OnEffectMute(mute); });
}

}  // namespace game
