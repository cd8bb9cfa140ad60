// A client with all texts and rows, in the city, whose windows live from frame to frame.
#pragma once
#include <gtest/gtest.h>

#include "core/game_setting.h"
#include "engine/base/log.h"
#include "engine/ui/finger.h"
#include "tests/support/client.h"
#include "ui/motion/curve.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"

namespace game {

struct Windows : testing::Test {
    struct Stage final : CurrentStage {
        StageType type = StageType::TownStage;
        StageType stageType() const override { return type; }
        StageType nextStage() const override { return StageType::None; }
        bool isChanging() const override { return false; }
        // A change takes effect at once: the next stageType() already gives the new stage, and
        // isChanging() never turns true.
        void ChangeStage(StageType next, StageArgs) override { type = next; }
    } stage;
    Client client;

    Windows() {
        setCurrentStage(&stage);
        client.world.onStep(engine::World::Step::Input, Curve::Tick);
        GameSetting::LanguagePackage = LanguageType::English;
        client.loadContent();
        GameNotice::Clear();
        GameNotice::ClearAttrbuteNotice();
    }
    // The body runs before the members go, so the current stage is unset while stage still exists.
    ~Windows() override { setCurrentStage(nullptr); }

    UIManager& ui() { return *UIManager::Instance(); }
    // A hundred frames make a second. Adding 0.5 rounds where int would cut: 0.29 * 100 is just
    // below 29 and would lose a frame.
    void seconds(double count) { client.frames(int(count * 100 + 0.5), 10); }
};

}  // namespace game
