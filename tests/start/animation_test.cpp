// The opening story: it stops for each text, and taps lead on.
#include "start/launch/animation_window.h"

#include <gtest/gtest.h>

#include "content/language_manager.h"
#include "engine/ui/label.h"
#include "support/client.h"
#include "ui/ui_manager.h"

namespace game {

struct Story : testing::Test {
    Story() {
        client.loadContent();
        GameSetting::LanguagePackage = LanguageType::English;
        UIManager::Instance()->OpenWindowByParam<AnimationWindow>({[this] { ++ended; }});
        client.frames(2);
        story = UIManager::Instance()->FindWindow<AnimationWindow>()->ui;
        story->FINAL_ANIMA_INDEX = 2;
        auto clip = std::make_shared<engine::Clip>();
        clip->name = "story";
        clip->length = 2;
        clip->events = {{0.5f, "OnStageStart", "", 1}, {1, "OnStageStart", "", 2}};
        story->mAnima->addClip(clip);
        story->StartAnima([this] { ++ended; });
    }
    Client client;
    engine::Handle<AnimationUI> story;
    int ended = 0;
};

TEST_F(Story, TapsShowTheWholeTextAndThenGoOn) {
    const auto typing = [this] { return story->mLabInfo->object().get<engine::ui::Typewriter>()->active(); };
    story->OnClickPlay();  // nothing to read yet
    client.frames(30);
    EXPECT_EQ(story->mLabInfo->text(), LanguageManager::GetLanguage(19001));
    const float stopped = story->mAnima->state("story")->time;
    client.frames(30);
    EXPECT_EQ(story->mAnima->state("story")->time, stopped);
    if (typing()) story->OnClickPlay();
    EXPECT_FALSE(typing());
    story->OnClickPlay();
    client.frames(30);
    EXPECT_EQ(story->mLabInfo->text(), LanguageManager::GetLanguage(19002));
    if (typing()) story->OnClickPlay();
    EXPECT_EQ(ended, 0);
    story->OnClickPlay();
    EXPECT_EQ(ended, 1);
}

}  // namespace game
