#include <gtest/gtest.h>

#include "content/audio_source_manager.h"
#include "content/ui_sound_effect.h"
#include "core/game_setting.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "made_packages.h"

namespace game {
namespace {

// Notes what is heard.
struct Speaker : engine::AudioOutput {
    struct Playing {
        engine::Handle<engine::Sound> sound;
        bool loop;
        float volume;
    };
    std::map<int, Playing> all;
    int last = 0;
    int play(const engine::Handle<engine::Sound>& sound, bool loop, float volume) override {
        all[++last] = {sound, loop, volume};
        return last;
    }
    void setVolume(int playing, float volume) override {
        if (all.count(playing)) all[playing].volume = volume;
    }
    void stop(int playing) override { all.erase(playing); }
    std::string heard() const {
        std::string names;
        for (const auto& [number, one] : all)
            if (one.sound && one.volume > 0)
                names += (names.empty() ? "" : " ") + one.sound->name + (one.loop ? "*" : "");
        return names;
    }
};

class Audio : public testing::Test {
protected:
    Audio() {
        for (const char* name : {"town", "fight", "click", "rain", "hello", "a", "b", "c", "d", "e"})
            packages_.all[std::string("music/") + name] = {{name, ""}};
        GameSetting::LanguagePackage = LanguageType::Chinese;
        auto speaker = std::make_unique<Speaker>();
        speaker_ = speaker.get();
        engine::setAudio(std::move(speaker));
    }
    ~Audio() override { engine::setAudio(nullptr); }
    MadePackages packages_;
    engine::World world_;
    Speaker* speaker_;
    AudioSourceManager& player_ = engine::create("AudioSourceManager").add<AudioSourceManager>();
};

TEST_F(Audio, TheMainMusicComesBack) {
    player_.PlayBGM("town", true);
    player_.PlayBGM("fight");
    EXPECT_EQ(speaker_->heard(), "fight*");
    player_.StopBGM("town");
    EXPECT_EQ(speaker_->heard(), "fight*");
    player_.StopBGM("fight");
    EXPECT_EQ(speaker_->heard(), "town*");
    player_.StopBGM("town");
    EXPECT_EQ(speaker_->heard(), "town*");
    GameSetting::BGMMute = true;
    EXPECT_EQ(speaker_->heard(), "");
    GameSetting::BGMMute = false;
    player_.TurnOffBGM();
    EXPECT_EQ(speaker_->heard(), "");

    player_.PlayVoice("hello");
    EXPECT_EQ(speaker_->heard(), "hello");
    player_.StopVoice("hello");
    GameSetting::LanguagePackage = LanguageType::English;
    player_.PlayVoice("hello");
    EXPECT_EQ(speaker_->heard(), "");
}

TEST_F(Audio, AMutedLayerFallsSilentAtOnceWithAllThatPlays) {
    player_.PlayBGM("town");
    player_.PlaySound("rain", true);
    player_.PlayVoice("hello");
    GameSetting::SoundEffectMute = true;
    EXPECT_EQ(speaker_->heard(), "town*");
    GameSetting::BGMMute = true;
    EXPECT_EQ(speaker_->heard(), "");
    GameSetting::SoundEffectMute = false;
    EXPECT_EQ(speaker_->heard(), "rain* hello");
    GameSetting::BGMMute = false;
}

TEST_F(Audio, EffectsLoopOnceAndTheOldestMakesRoom) {
    player_.PlaySound("rain", true);
    player_.PlaySound("rain", true);
    player_.PlaySound("click");
    EXPECT_EQ(speaker_->heard(), "rain* click");
    player_.StopSound("rain");
    player_.PlaySound("rain", true);
    EXPECT_EQ(speaker_->heard(), "click rain*");

    for (const char* name : {"a", "b", "c"}) player_.PlaySound(name);
    EXPECT_EQ(speaker_->heard(), "click rain* a b c");
    player_.PlaySound("click");
    player_.PlaySound("d");  // the sixth; the rain was used least lately
    EXPECT_EQ(speaker_->heard(), "click a b c click d");

    const engine::LogCapture log;
    player_.PlayBGM("click");
    player_.PlayBGM("none");
    EXPECT_EQ(log.count("click can't use for bgm and effect!"), 1);
    EXPECT_EQ(log.count("not find sound : none"), 1);
}

TEST_F(Audio, WidgetsHaveSoundsOfTheirOwn) {
    engine::Object& button = engine::create("button");
    auto& effect = button.add<UISoundEffect>();
    effect.clipName = std::string("click");
    const engine::Object& copy = engine::copy(button);
    for (const engine::Object* node : {&copy, static_cast<const engine::Object*>(&button)})
        engine::ui::Bindings::raise(const_cast<engine::Object&>(*node), "click");
    EXPECT_EQ(speaker_->heard(), "click click");
    button.add<engine::ui::Button>().setEnabled(false);
    engine::ui::Bindings::raise(button, "click");
    EXPECT_EQ(speaker_->heard(), "click click");
}

}  // namespace
}  // namespace game
