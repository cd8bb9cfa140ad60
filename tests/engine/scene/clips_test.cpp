/*
 * Plays clips of one second on a model with a single arm and checks which events are heard and
 * where the arm stands. The events go to a component on the same object, which gathers their texts
 * in a static list; frame steps the test clock and the world and hands that list over. Each clip
 * moves the arm along an axis of its own, so the share of each clip in a blend can be read from
 * one coordinate.
 */
#include "engine/scene/clips.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Ears : Component {
    COMPONENT(Ears)
    static inline std::vector<std::string> heard;
    std::function<void(const ClipEvent&)> react;
    void onClipEvent(const ClipEvent& event) override {
        heard.push_back(event.text);
        if (react) react(event);
    }
};

// The text of an event is the clip's name and the time in tenths: "a5" is clip a at 0.5. The track
// names the arm by its path below the model and lasts from 0 to 1.
std::shared_ptr<Clip> clip(std::string name, WrapMode wrap, std::vector<float> events, Vec3 end = Vec3(0)) {
    auto made = std::make_shared<Clip>();
    made->name = std::move(name);
    made->wrap = wrap;
    for (const float time : events)
        made->events.push_back({time, "EventTrigger", made->name + std::to_string(int(time * 10))});
    made->tracks.push_back({.path = "arm", .times = {0, 1}, .positions = {Vec3(0), end}});
    return made;
}

class ClipTest : public testing::Test {
protected:
    ClipTest() {
        // The list is static and outlives a test, so it is emptied before each.
        Ears::heard.clear();
        clock().useTestClock();
        player.addClip(clip("a", WrapMode::Once, {0, 0.5f, 1}, {10, 0, 0}));
        player.addClip(clip("l", WrapMode::Loop, {0.2f, 0.8f}, {0, 10, 0}));
        player.addClip(clip("b", WrapMode::Once, {}, {0, 0, 10}));
    }
    std::vector<std::string> frame(double seconds) {
        clock().advance(seconds);
        world().frame();
        return std::exchange(Ears::heard, {});
    }
    // Comes first, because the objects below are created in this world while the members are being
    // initialised.
    World world_;
    Object& object = create("model");
    Object& arm = create("arm", &object);
    ClipPlayer& player = object.add<ClipPlayer>();
    Ears& ears = object.add<Ears>();
};

TEST_F(ClipTest, NoEventIsSkippedAtAnySpeedOrFrameLength) {
    clock().timeScale = 4;
    player.play("a");
    // 0.3 seconds at four times the speed are 1.2 of the clip: one frame passes all three events,
    // those at the very start and end included.
    EXPECT_THAT(frame(0.3), ElementsAre("a0", "a5", "a10"));
    EXPECT_FALSE(player.isPlaying());
    EXPECT_EQ(arm.localPosition(), Vec3(10, 0, 0));  // the last pose stays
    player.play("l");
    // From 0 to 1.2: 0.2, 0.8, and 0.2 again in the second round. The next frame goes on to 2.2
    // and must not repeat the event on which this one stopped.
    EXPECT_THAT(frame(0.3), ElementsAre("l2", "l8", "l2"));
    EXPECT_THAT(frame(0.25), ElementsAre("l8", "l2"));
    EXPECT_TRUE(player.isPlaying("l"));
    clock().timeScale = 0;
    EXPECT_THAT(frame(0.3), IsEmpty());
}

TEST_F(ClipTest, ARequestMayOverrideTheWrapAndTheSpeed) {
    ClipState& state = *player.state("a");
    player.play("a");
    // Speed 0 holds the clip still but doesn't end it.
    state.speed = 0;
    frame(0.3);
    EXPECT_TRUE(player.isPlaying("a"));
    state.speed = 1;
    state.wrap = WrapMode::Loop;
    // 1.5 seconds, past the end of a clip that would play once by itself.
    for (int i = 0; i < 5; ++i) frame(0.3);
    EXPECT_TRUE(player.isPlaying("a"));

    // Backwards: from the end to the start, where it ends.
    player.stop();
    // Back to the clip's own mode, which is Once, so that it can end.
    state.wrap = WrapMode::Clip;
    state.speed = -1;
    // Set by hand, since backwards a start at 0 would already be the end.
    state.time = state.length();
    player.play("a");
    // The event at the starting point counts. From 1 the time falls to 0.8, then 0.47 past "a5",
    // then 0.14, then below 0 past "a0".
    EXPECT_THAT(frame(0.2), ElementsAre("a10"));
    EXPECT_NEAR(arm.localPosition().x, 8, 0.001f);
    EXPECT_THAT(frame(0.33), ElementsAre("a5"));
    frame(0.33);
    EXPECT_THAT(frame(0.33), ElementsAre("a0"));
    EXPECT_FALSE(player.isPlaying());
    EXPECT_EQ(arm.localPosition(), Vec3(0));
}

TEST_F(ClipTest, PlayStopsTheOthersAtOnceAndAFadeBlends) {
    player.play("a");
    frame(0.2);
    player.play("l");
    EXPECT_FALSE(player.isPlaying("a"));
    EXPECT_FALSE(player.play("no such clip"));
    EXPECT_TRUE(player.isPlaying("l"));
    // Both clips stand still at their last pose, so only the fade moves the arm: after 0.2 of 0.4
    // seconds each has half, which is 5 of 10.
    player.state("l")->speed = 0;
    player.state("l")->time = 1;
    player.state("b")->speed = 0;
    player.state("b")->time = 1;
    player.crossFade("b", 0.4f);
    frame(0.2);
    EXPECT_NEAR(arm.localPosition().y, 5, 0.01f);
    EXPECT_NEAR(arm.localPosition().z, 5, 0.01f);
    frame(0.2);
    frame(0.2);
    EXPECT_EQ(arm.localPosition(), Vec3(0, 0, 10));
    EXPECT_FALSE(player.isPlaying("l"));
    EXPECT_TRUE(player.isPlaying("b"));
}

TEST_F(ClipTest, AnEventMayStartAnotherClipOrEndTheModel) {
    ears.react = [this](const ClipEvent& event) {
        // Starts the other clip from inside the player's own event call, halfway through its
        // frame.
        if (event.text == "a5") player.play("l");
    };
    player.play("a");
    frame(0.33);
    frame(0.33);
    EXPECT_TRUE(player.isPlaying("l"));
    // The model goes while its player is still telling events; the frame after that must run
    // without it.
    ears.react = [this](const ClipEvent&) { destroy(&object); };
    EXPECT_THAT(frame(0.3), ElementsAre("l2"));
    frame(0.3);
}

TEST_F(ClipTest, ACopyHasTheClipsAndMovesItsOwnParts) {
    player.playAutomatically = true;
    player.defaultClip = "a";
    player.play("l");
    frame(0.1);
    Object& other = copy(object);
    // The copy starts its default clip, not the one that the original was playing.
    EXPECT_TRUE(other.get<ClipPlayer>()->isPlaying("a"));
    destroy(&object);
    frame(0.33);
    // 0.33 of the way to 10, on the copy's own arm and with the original gone.
    EXPECT_NEAR(other.find("arm")->localPosition().x, 3.3f, 0.01f);
}

}  // namespace
}  // namespace engine
