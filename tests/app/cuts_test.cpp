// Cut.NAME plays the walk NAME with short pauses of the application, and cuts the connection at a random moment. The
// player must be able to go on. A third of the walks is cut in the normal run. With a seed all are, at other moments,
// and each player then signs out and must leave nothing for the next:
//     CUT_SEED=1 build/dev/tests/game_tests --gtest_filter='Cut.*'
#include <random>

#include "doors/tutorial.h"
#include "engine/ui/touch.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/tutorial/following.h"
#include "start/stage/player_stage.h"
#include "support/game.h"
#include "tests/app/mishaps.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

const MishapTests cuts{"Cut", std::getenv("CUT_SEED"), 31, 0};

class CutTest : public testing::Test {
public:
    explicit CutTest(std::string name) : name_(std::move(name)), dice_(cuts.luck(name_)) {}

    void TestBody() override {
        const Welcome fresh = cuts.seed ? Welcome::OnFreshClient() : Welcome();
        const auto walk = sample::Walk::all().at(name_)();
        Line line(*walk);
        const auto mishap = [&] {
            cut(*walk, line);
            goOn(*walk);
            if (!cuts.seed) return;
            EXPECT_EQ(Welcome::AfterSignOut(*walk).differenceTo(fresh), "");
        };
        if (!Interrupt(
                *walk, [&] { return isDue(line); }, mishap))
            mishap();
    }

private:
    bool oneIn(unsigned count) { return dice_() % count == 0; }

    // Mostly while a request is under way.
    bool isDue(const Line& line) {
        if (!engine::ui::touchCount() && oneIn(60)) Pause(0);
        if (!line.isSignedIn() || !Stage::GetStage<PlayerStage>()) return false;
        const std::vector<std::string> requests = line.underWay();
        return oneIn(requests.empty() ? 900 : 5);
    }

    void cut(sample::Play& play, Line& line) {
        const bool heard = oneIn(2), away = oneIn(3);
        std::cout << "Cut in " << ToString(GetCurStageType()) << (away ? ", in the background," : "") << " losing "
                  << (heard ? "the answers to " : "") << testing::PrintToString(line.underWay()) << std::endl;
        line.cut(heard ? Line::Loss::Answers : Line::Loss::Requests);
        if (away) {
            constexpr double absence = 90;
            play.server().clock.advance(absence);
            Pause(absence);
            EXPECT_EQ(engine::ui::touchCount(), 0);
        }
        play.release();
        line.awaitRestored();
    }

    void goOn(sample::Play& play) {
        constexpr int firstLevel = 30;
        if (!Door::IsTutorialEnd(firstLevel))
            return sample::followTutorial(play, [] { return Door::IsTutorialEnd(firstLevel); });
        GiveUpBattle(play);
        if (StagesItsOwnBattles(name_) && GetCurStageType() == StageType::CombatStage) return;
        const auto before = UIManager::Instance()->OpenWindows();
        for (int taps = 0; UIManager::Instance()->OpenWindows() == before; ++taps) {
            if (taps == 150) play.fail("no tap leads anywhere");
            TapAnything(play, dice_);
        }
    }

    std::string name_;
    std::mt19937 dice_;
};

}  // namespace

void RegisterCuts() { cuts.registerAll<CutTest>(); }

}  // namespace game
