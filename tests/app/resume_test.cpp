// Resume.NAME plays the walk NAME, and at one of its stations the connection is lost, or a day ends. Then the story
// goes on to its end. A third of the walks in the normal run. With a seed all do, at other stations:
//     RESUME_SEED=1 build/dev/tests/game_tests --gtest_filter='Resume.*'
// RESUME_AT=3 names the station, or all of them, and RESUME=cut or RESUME=midnight what happens there.
#include "engine/base/clock.h"
#include "support/game.h"
#include "tests/app/mishaps.h"

namespace game {
namespace {

const MishapTests resumes{"Resume", std::getenv("RESUME_SEED"), 31, 2};

// Their stories count what a day begins anew, or what is over by midnight: only the connection is lost.
const std::set<std::string_view> ofOneDay{
    // counted
    "ArenaAllUsedUp", "CampaignLevel", "FateBattleForStars", "GearRuneShopAndSets", "KingdomDuties", "LegendChallenge",
    "NewYearBoss", "ShopGeneral", "SilentTowerRun", "SilentTowerSpoils", "SocialRanks", "TasksClaimedInPassing",
    "TasksOnTheRoad", "TeamDungeonWithOwnTeam", "Trials", "VortalWar",
    // over
    "CityDragonFight", "CityDragonSlain", "CompetitionMatch", "Expedition", "FunGameDraftAndFight", "KingdomFounding",
    "KingdomStronghold", "KingdomWarOfThreeRoads", "MiniGameMelody", "PairVanguard", "PeakEnd", "PeakFinals",
    "PeakSignUp", "SideWindowsNews", "SilentHeaven", "SocialChat", "WinterMatch"};

// They can't go on yet. RESUME_AT plays them all the same.
const std::map<std::string_view, std::string_view> notYet{
    {"GoddessFloorWon", "a lost connection leads from the goddess's war to the city, as it should"},
    {"GoddessGivenUp", "the same"},
    {"HeroReturns", "the heroes of a transfer are chosen anew, since its answer may be lost"},
};

class ResumeTest : public testing::Test {
public:
    explicit ResumeTest(std::string name) : name_(std::move(name)), dice_(resumes.luck(name_)) {}

    void TestBody() override {
        if (const auto fault = notYet.find(name_); fault != notYet.end() && !std::getenv("RESUME_AT"))
            GTEST_SKIP() << fault->second;
        StopOnTheWay(name_, std::getenv("RESUME_AT"), dice_, [this](const Stop& stop) {
            const char* const wish = std::getenv("RESUME");
            const bool night =
                wish ? wish == std::string_view("midnight") : dice_() % 2 == 0 && !ofOneDay.contains(name_);
            std::cout << (night ? ", midnight passes" : ", the connection is lost") << std::endl;
            night ? passMidnight(stop.walk) : loseConnection(stop);
        });
    }

private:
    static void loseConnection(const Stop& stop) {
        stop.line.cut(Line::Loss::Confirmation);
        stop.line.awaitRestored();
        stop.walk.seconds(1);
    }

    static void passMidnight(sample::Play& play) {
        constexpr double eve = 1, newDay = 8;
        sample::Clock& clock = play.server().clock;
        const double gone = double(clock.today() + sample::Clock::day - clock.now()) - eve;
        clock.advance(gone);
        engine::clock().advance(gone);
        play.seconds(eve + newDay);
    }

    std::string name_;
    std::mt19937 dice_;
};

}  // namespace

void RegisterResumes() { resumes.registerAll<ResumeTest>(); }

}  // namespace game
