// Whatever is asked for by a key is there, once.
#include "app/wiring.h"

#include "start/game_data_manager.h"
#include "start/main_game.h"
#include "tests/support/client.h"
#include "ui/help/problem_report.h"
#include "ui/notice/pop_queue.h"

namespace game {
namespace {

struct AppWiring : testing::Test {
    Client client;
    AppWiring() { MainGame::Create(); }
};

TEST_F(AppWiring, IsWhole) { EXPECT_THAT(WiringFaults(), testing::IsEmpty()); }

TEST_F(AppWiring, FindsLooseJoints) {
    ProblemReport::post = nullptr;
    EXPECT_THAT(WiringFaults(), testing::ElementsAre("ProblemReport::post isn't set"));
}

// In a process of its own, as an entry can't be taken back.
TEST_F(AppWiring, FindsEntriesThatAreTooMany) {
    const auto checkWithMore = [] {
        const GameDataFactory misspelt("Misspelt", nullptr);
        const GameNotice::PopShow second(PopShowType::TeamUp, nullptr, nullptr);
        for (const std::string& fault : WiringFaults()) std::fprintf(stderr, "%s; ", fault.c_str());
        std::_Exit(0);
    };
    EXPECT_EXIT(checkWithMore(), testing::ExitedWithCode(0),
                "Misspelt has no place.*PopShowType::TeamUp is registered twice");
}

}  // namespace
}  // namespace game
