/*
 * Follows a loading window from opening to the LoadingEnd event, with callbacks that write down
 * what happens and in which order. LoadingProcess is static, so the fixture resets it before
 * installing its callbacks. A load ends when closing has been asked for and the registered
 * watchers have finished; UpdateProcessEnd is the step that notices a watcher finishing later.
 * CombineWatcher is checked apart from that.
 */
#include "core/loading_process.h"

#include <gtest/gtest.h>

#include "core/event_bus.h"
#include "core/generator_type.h"
#include "core/stage_type.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"

namespace game {

struct Loading : testing::Test {
    Loading() {
        engine::clock().useTestClock();
        LoadingProcess::Reset();
        LoadingProcess::openWindow = [this] { heard += "open "; };
        LoadingProcess::closeWindow = [this] { heard += "close "; };
        events.RegisterEvent(GeneratorType::LoadingEnd, [this] { heard += "end"; });
    }
    // The callbacks capture this fixture while the static members outlive it, so they are cleared
    // here.
    ~Loading() override { LoadingProcess::openWindow = LoadingProcess::closeWindow = nullptr; }
    std::string heard;
    EventListener events;
};

TEST_F(Loading, TheWindowClosesWhenAskedToAndAllHasFinished) {
    const auto scene = std::make_shared<SceneLoadingWatcher>();
    const auto operation = std::make_shared<engine::Operation>();
    // Without a watcher no window opens, so nothing is heard yet.
    LoadingProcess::OpenLoadingWnd(nullptr);
    EXPECT_EQ(heard, "");
    LoadingProcess::OpenLoadingWnd(scene);
    LoadingProcess::RegistProcess(std::make_shared<AutoLoadingWatcher>());
    EXPECT_TRUE(GameUtils::IsBlockingClick());
    scene->Init(operation);
    operation->set(0.5f);
    // Two sources are registered: the scene stands at 0.5 and the result fits (0.5 + 0) / 2, with
    // the automatic watcher adding nothing.
    EXPECT_FLOAT_EQ(LoadingProcess::CalProgress(), 0.25f);

    // One condition is missing each time: first nobody has asked to close, then closing is asked
    // for but the scene is only half loaded.
    LoadingProcess::UpdateProcessEnd();
    LoadingProcess::NoticeCloseLoading();
    LoadingProcess::UpdateProcessEnd();
    EXPECT_EQ(heard, "open ");
    operation->set(1, true);
    LoadingProcess::UpdateProcessEnd();
    EXPECT_EQ(heard, "open close end");
    EXPECT_FALSE(GameUtils::IsBlockingClick());
    EXPECT_EQ(LoadingProcess::CalProgress(), 0);
}

TEST_F(Loading, AnAbandonedLoadDoesNotHoldTheNextOne) {
    LoadingProcess::OpenLoadingWnd(std::make_shared<SceneLoadingWatcher>());  // never finishes
    LoadingProcess::NoticeCloseLoading();
    LoadingProcess::Reset();
    EXPECT_FALSE(LoadingProcess::IsProcessing());
    // Reset has dropped the earlier request to close along with the watcher, so this update closes
    // nothing.
    LoadingProcess::UpdateProcessEnd();
    EXPECT_EQ(heard, "open ");
    // With no watcher left to wait for, the request closes the window at once, without another
    // update.
    LoadingProcess::NoticeCloseLoading();
    EXPECT_EQ(heard, "open close end");
}

TEST_F(Loading, SourcesCombine) {
    CombineWatcher both;
    EXPECT_FALSE(both.IsFinish());
    const auto scene = std::make_shared<SceneLoadingWatcher>();
    // The null is not counted: the progress below is (0 + 1) / 2, where three sources would give a
    // third.
    both.AddWatcher(nullptr);
    both.AddWatcher(scene);
    both.AddWatcher(std::make_shared<AutoLoadingWatcher>());  // finished, so it counts as whole
    EXPECT_FALSE(both.IsFinish());
    EXPECT_FLOAT_EQ(both.GetProgress(), 0.5f);
}

}  // namespace game
