// Every walk of sample/walks/ is two tests: Walk.NAME plays it, Stray.NAME goes on at random where it ends.
#include "content/language_manager.h"
#include "engine/ui/label.h"
#include "engine/ui/screen.h"
#include "sample/walks/support/walk.h"
#include "support/game.h"
#include "ui/notice/game_notice.h"

namespace game {
namespace {

struct WalkTest : testing::Test {
    WalkTest(sample::Walk::Make make, bool strays) : make(make), strays(strays) {}
    void TestBody() override {
        const auto walk = make();
        walk->play();
        if (!strays) return;
        // Each walk has taps of its own; STRAY_SEED gives others.
        const char* const wish = std::getenv("STRAY_SEED");
        unsigned seed = wish ? unsigned(std::atoi(wish)) : 0;
        for (const char* letter = testing::UnitTest::GetInstance()->current_test_info()->name(); *letter; ++letter)
            seed = seed * 31 + unsigned(*letter);
        walk->stray(seed);
    }
    sample::Walk::Make make;
    bool strays;
};

}  // namespace

void RegisterWalks() {
    for (const auto& [name, make] : sample::Walk::all())
        for (const bool strays : {false, true})
            if (!strays || !name.starts_with("Ways"))  // those are long, and all end in the city
                testing::RegisterTest(strays ? "Stray" : "Walk", name.c_str(), nullptr, nullptr, __FILE__, __LINE__,
                                      [make = make, strays] { return new WalkTest(make, strays); });
}

namespace {

struct WalkStation : Game {};

TEST_F(WalkStation, FailsOnErrorsAndMissingRows) {
    const std::pair<const char*, std::function<void()>> faults[] = {
        {"broken", [] { engine::error("broken"); }},
        {"text 987654", [] { LanguageManager::GetLanguage(987654); }},
        {"notice 987654", [] { GameNotice::ShowNotcieFormatted(987654, {}); }},
    };
    for (const auto& [line, cause] : faults) {
        EXPECT_NO_THROW(check()) << line;
        cause();
        EXPECT_THROW(check(), sample::Failure) << line;
        allowError(line);
    }
}

TEST_F(WalkStation, FailsOnAPlaceholderThatCanBeSeen) {
    engine::Object& node = engine::create("label");
    ui::setParent(&node, &UIManager::Instance()->OpenWindows().at(0)->object());
    node.add<ui::Label>().setText("Level {0}");
    EXPECT_THROW(check(), sample::Failure);
    node.setActive(false);
    EXPECT_NO_THROW(check());
}

TEST_F(WalkStation, FailsOnWhatNeverComes) {
    EXPECT_THROW(tap("MainWindow/nothing"), sample::Failure);
    EXPECT_THROW(until([] { return false; }, 1), sample::Failure);
}

}  // namespace
}  // namespace game
