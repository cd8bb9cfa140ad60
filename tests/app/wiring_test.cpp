// Whatever is asked for by a key is there, or excused.
#include "app/wiring.h"

#include "doors/unbuilt/unbuilt.h"
#include "start/main_game.h"
#include "tests/support/client.h"
#include "ui/help/problem_report.h"

namespace game {
namespace {

struct AppWiring : testing::Test {
    Client client;
    AppWiring() { MainGame::Create(); }
};

TEST_F(AppWiring, IsWhole) { EXPECT_THAT(WiringFaults(), testing::IsEmpty()); }

TEST_F(AppWiring, FindsStaleExcusesAndLooseJoints) {
    std::vector<std::string_view>& excuses = Unbuilt::Excuses();
    const auto before = excuses;
    excuses.insert(excuses.end(), {"TeamManager", "TownStage", "PopShowType::TeamUp", "Misspelt"});
    ProblemReport::post = nullptr;
    using testing::StartsWith;
    EXPECT_THAT(WiringFaults(),
                testing::UnorderedElementsAre(StartsWith("TeamManager exists"), StartsWith("TownStage exists"),
                                              StartsWith("PopShowType::TeamUp exists"),
                                              StartsWith("Misspelt is excused"), StartsWith("ProblemReport::post")));
    excuses = before;
}

TEST_F(AppWiring, MissesWhatLosesItsExcuse) {
    const auto excuses = std::exchange(Unbuilt::Excuses(), {});
    std::vector<std::string> missing;
    for (const std::string_view name : excuses) missing.push_back(std::string(name) + " is missing");
    EXPECT_THAT(WiringFaults(), testing::UnorderedElementsAreArray(missing));
    Unbuilt::Excuses() = excuses;
}

}  // namespace
}  // namespace game
