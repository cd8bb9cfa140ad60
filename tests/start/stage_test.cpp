// From one stage to the next.
#include "start/stage/stage.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "start/main_game.h"
#include "start/stage/player_stage.h"
#include "support/client.h"

namespace game {

namespace {
// The stages append to this from their hooks, and run() takes the text out. It lives outside the
// fixture because the stages have no pointer to the test.
std::string heard;
}

struct BattleParam : StageParam {
    explicit BattleParam(int combat) : combat(combat) {}
    int combat;
};

class PubStage : public Stage {
public:
    COMPONENT(PubStage)
    void OnRunStart() override { heard += "pub "; }
};
class RoamStage : public PlayerStage {  // where a new player begins
    COMPONENT(RoamStage)
};

class TownStage : public PlayerStage {
public:
    COMPONENT(TownStage)
    void OnEnterStage(Completion completion) override {
        heard += "town ";
        completion();
    }
    void OnResetScene() override { heard += "(reset) "; }
};
class CombatStage : public PlayerStage {
public:
    COMPONENT(CombatStage)
    void EnterStartState() override {
        // RunState waits in the callback until the scene is open. If scene01 can't be opened,
        // OnEnterStage isn't reached and no "battle" is heard.
        LoadScene("scene01", [this] { RunState(); });
    }
    void OnEnterStage(Completion completion) override {
        // The arguments are used without a null check, so each change to CombatStage in these
        // tests has to bring a BattleParam.
        heard += engine::join("battle", GetStageArgs<BattleParam>()->combat, " ");
        completion();
    }
};

// Drops its completion without calling it, so entering this stage never finishes.
class PmStage : public PlayerStage {
public:
    COMPONENT(PmStage)
    void OnEnterStage(Completion) override { heard += "waiting "; }
};

struct Stages : testing::Test {
    Stages() {
        heard.clear();
        useScenes();
    }
    // Separate from the constructor because tests that create MainGame call it again after their
    // first run, so that this source is the one in force for the changes that follow.
    void useScenes() {
        // The flag is read at each request, through the captured fixture, so a test can take the
        // battle scene away halfway. Null in place of a builder is what makes scene01 fail to
        // open.
        client.world.setSceneSource([this](std::string_view name) -> std::function<void()> {
            if (name == "scene01" && hasBattleScene) return [] { engine::create("field"); };
            return nullptr;
        });
    }
    // Returns what was heard since the last call and leaves it empty, so each expectation covers
    // only its own frames. The default is 40 frames of 33 ms, about 1.3 s.
    std::string run(int frames = 40) {
        client.frames(frames);
        return std::exchange(heard, {});
    }
    Client client;
    bool hasBattleScene = true;
};

TEST_F(Stages, EachHandsOverToTheNext) {
    Stage::CreateStage(StageType::TownStage);
    EXPECT_EQ(run(), "town ");
    EXPECT_EQ(client.world.sceneName(), "Empty");
    EXPECT_FALSE(LoadingProcess::IsProcessing());

    ChangeStage(StageType::CombatStage, std::make_shared<BattleParam>(7));
    EXPECT_TRUE(GameUtils::IsBlockingClick());
    // The town is reset on its way out, before the battle is entered. The 7 has travelled from
    // ChangeStage to the new stage's arguments.
    EXPECT_EQ(run(), "(reset) battle7 ");
    EXPECT_EQ(client.world.sceneName(), "scene01");
    EXPECT_TRUE(client.world.find("field"));
    EXPECT_EQ(GetCurStageType(), StageType::CombatStage);
    EXPECT_EQ(Stage::curstage()->lastStage, StageType::TownStage);
    EXPECT_EQ(client.world.find("TownStage"), nullptr);

    ChangeStage(StageType::KingdomStage);  // a feature that isn't there yet
    EXPECT_EQ(run(), "");
    EXPECT_EQ(GetCurStageType(), StageType::CombatStage);
}

TEST_F(Stages, AChangeDuringALoadComesAfterIt) {
    Stage::CreateStage(StageType::TownStage);
    client.frames(1);
    ChangeStage(StageType::PubStage);
    ChangeStage(StageType::CombatStage, std::make_shared<BattleParam>(8));
    // Both changes came while the town was loading. Only the later one is carried out, so "pub" is
    // missing.
    EXPECT_EQ(run(), "town (reset) battle8 ");

    ChangeStage(StageType::TownStage);
    ChangeStage(StageType::TownStage);  // a double tap
    EXPECT_EQ(run(), "town ");
    ChangeStage(StageType::CombatStage, std::make_shared<BattleParam>(9));
    client.frames(1);
    ChangeStage(StageType::PubStage);  // while the town is on its way out
    // Here the change to the battle had already begun a frame earlier, so the pub doesn't replace
    // it but follows it.
    EXPECT_EQ(run(), "(reset) battle9 pub ");
}

TEST_F(Stages, ASceneThatCantBeOpenedLeadsBackToTheStart) {
    MainGame::Create();
    // The application object ticks the timers from here on; with the client doing it too, they
    // would be ticked twice a frame.
    client.pumpsTimers = false;
    run();
    useScenes();
    ChangeStage(StageType::TownStage);
    EXPECT_EQ(run(), "town ");
    hasBattleScene = false;
    const engine::LogCapture log;
    ChangeStage(StageType::CombatStage, std::make_shared<BattleParam>(7));
    // The old stage is already reset when the load fails, so there is no town to return to and the
    // player lands in LaunchStage.
    EXPECT_EQ(run(60), "(reset) ");
    EXPECT_EQ(log.count("scene scene01 can't be opened"), 1);
    EXPECT_EQ(GetCurStageType(), StageType::LaunchStage);
    EXPECT_FALSE(LoadingProcess::IsProcessing());
}

TEST_F(Stages, TheWayBackToTheStartDoesNotWaitForALoad) {
    MainGame::Create();
    client.pumpsTimers = false;
    run();
    useScenes();
    ChangeStage(StageType::PmStage);  // waits for an answer that never comes
    EXPECT_EQ(run(), "waiting ");
    ChangeStage(StageType::LaunchStage);
    // Unlike the changes during a load above, this one goes through although PmStage hasn't
    // completed.
    EXPECT_EQ(run(), "");
    EXPECT_EQ(GetCurStageType(), StageType::LaunchStage);
}

TEST_F(Stages, RecordsWaitForTheNextStageOfTheirType) {
    Stage::CreateStage(StageType::TownStage)->AddRecord(std::make_shared<BattleParam>(3));
    run();
    ChangeStage(StageType::CombatStage, std::make_shared<BattleParam>(7));
    run();
    // The record was left for TownStage, so the battle finds none. It outlasts the stage object it
    // was added to, and the next town can take it once.
    EXPECT_EQ(Stage::curstage()->PopRecord(), nullptr);
    ChangeStage(StageType::TownStage);
    run();
    EXPECT_NE(Stage::curstage()->PopRecord(), nullptr);
    EXPECT_EQ(Stage::curstage()->PopRecord(), nullptr);
}

}  // namespace game
