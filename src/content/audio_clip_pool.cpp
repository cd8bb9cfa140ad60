/*
 * Keeps recently used sounds in one list, ordered from oldest to latest use, and bounds it per
 * layer. LoadSoundEfffect answers from the list, or loads the package, appends it and lets
 * CheckMaxSave drop one entry. As each load adds one entry and is followed by that check, dropping
 * one is enough.
 */
#include "content/audio_clip_pool.h"

#include "core/logging.h"
#include "engine/scene/world.h"

namespace game {

AudioClipPool& AudioClipPool::GetInst() { return engine::world().part<AudioClipPool>(); }

engine::Handle<engine::Sound> AudioClipPool::LoadSoundEfffect(AudioLayer layer, const std::string& name) {
    const auto found =
        std::find_if(saved_.begin(), saved_.end(), [&name](const SoundBundleRef& one) { return one.name == name; });
    if (found != saved_.end()) {
        if (found->layer != layer) {
            Debuger::LogError(name + " can't use for bgm and effect!");
            return nullptr;
        }
        // Moves the entry to the end without copying it, so found stays valid for the next line.
        saved_.splice(saved_.end(), saved_, found);
        return found->clip;
    }
    auto bundle = BundleLoadHelper::GetInst().LoadBundle("music/" + name, *this);
    if (!bundle->bundle) return nullptr;
    const engine::Handle<engine::Sound> clip = bundle->bundle->sound(name);
    saved_.push_back({name, layer, std::move(bundle), clip});
    CheckMaxSave(layer);
    return clip;
}

// Ends the oldest sound of the layer, also where it still plays.
void AudioClipPool::CheckMaxSave(AudioLayer layer) {
    // Indexed by the values of AudioLayer. The new sound is already counted: a sixth effect drops
    // the first in line, never itself.
    static constexpr int most[] = {1, 5, 2};
    const auto same = [layer](const SoundBundleRef& one) { return one.layer == layer; };
    if (std::count_if(saved_.begin(), saved_.end(), same) <= most[int(layer)]) return;
    const auto oldest = std::find_if(saved_.begin(), saved_.end(), same);
    BundleLoadHelper::GetInst().UnLoadRef(oldest->bundleRef, *this, BundleRef::UnLoadType::AllClear);
    saved_.erase(oldest);
}

void AudioClipPool::Clear() {
    for (const SoundBundleRef& one : saved_)
        BundleLoadHelper::GetInst().UnLoadRef(one.bundleRef, *this, BundleRef::UnLoadType::AllClear);
    saved_.clear();
}

}  // namespace game
