// The sounds used last, each with its open package: one piece of music, five effects, two voices.
#pragma once
#include <list>
#include <memory>
#include <string>

#include "content/asset_loader.h"
#include "content/bundle_load_helper.h"

namespace game {

enum class AudioLayer { BGM = 0, Sound = 1, Voice = 2 };

class AudioClipPool final : public IBundleRefHolder {
public:
    static AudioClipPool& GetInst();
    // None: there is no such sound, or another layer has it.
    engine::Handle<engine::Sound> LoadSoundEfffect(AudioLayer layer, const std::string& name);
    void Clear();
    std::string GetHoldName() const override { return "AUDIOCLIPPOOL"; }

private:
    struct SoundBundleRef {
        std::string name;
        AudioLayer layer;
        std::shared_ptr<BundleRef> bundleRef;
        engine::Handle<engine::Sound> clip;
    };
    void CheckMaxSave(AudioLayer layer);
    std::list<SoundBundleRef> saved_;  // the one used last at the end
    engine::Subscription updates_ = AssetLoader::actionUpdated.add([this] { Clear(); });
};

}  // namespace game
