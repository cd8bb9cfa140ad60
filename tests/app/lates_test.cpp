// Late.NAME plays the walk NAME until, at a random request, the line becomes slow and the player impatient: he taps the
// same spot again, closes what he sees, or goes elsewhere. Nothing may be paid twice, and he must get home. A third of
// the walks does so in the normal run. With a seed all do, at other moments:
//     LATE_SEED=1 build/dev/tests/game_tests --gtest_filter='Late.*'
#include "doors/tutorial.h"
#include "engine/ui/input.h"
#include "engine/ui/touch.h"
#include "sample/walks/tutorial/following.h"
#include "start/stage/player_stage.h"
#include "support/game.h"
#include "tests/app/mishaps.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "wire/requests.h"

namespace game {
namespace {

const MishapTests lates{"Late", std::getenv("LATE_SEED"), 37, 0};

class LateTest : public testing::Test {
public:
    explicit LateTest(std::string name) : name_(std::move(name)), dice_(lates.luck(name_)) {}

    void TestBody() override {
        const auto walk = sample::Walk::all().at(name_)();
        Line line(*walk);
        const auto mishap = [&] {
            loseOnesPatience(*walk, line);
            for (const std::string& request : paid_) EXPECT_EQ(std::ranges::count(paid_, request), 1) << request;
            goHome(*walk);
        };
        Interrupt(
            *walk, [&] { return isDue(line); }, mishap);
    }

private:
    static constexpr int finger = 1;
    static constexpr double lateness = 1.5;

    bool oneIn(unsigned count) { return dice_() % count == 0; }

    bool isDue(const Line& line) {
        if (const engine::ui::Touch* touch = engine::ui::touch(finger)) lastTap_ = touch->position;
        return line.isSignedIn() && Stage::GetStage<PlayerStage>() && !engine::ui::touchCount() &&
               !line.underWay().empty() && oneIn(6);
    }

    void loseOnesPatience(sample::Play& play, const Line& line) {
        const auto heard = std::exchange(sample::Session::heard, [&](std::string_view request) {
            if (!wire::findRequest(wire::MessageText(request).id)) paid_.emplace_back(request);
        });
        enum Deed { SameAgain, Close, CloseSlowly, GoElsewhere };
        const auto deed = Deed(dice_() % 4);
        constexpr const char* names[] = {"the same again", "close", "close slowly", "go elsewhere"};
        std::cout << "Late in " << ToString(GetCurStageType()) << ": " << testing::PrintToString(line.underWay())
                  << ", and then: " << names[deed] << std::endl;
        play.server().lateness = lateness;
        const auto answersCome = [&play] {
            return std::ranges::none_of(play.server().sessions(), &sample::Session::keepsBack);
        };
        play.frames(3);
        if (deed == SameAgain) {
            QuickTap(play, lastTap_);
        } else if (const auto close = WayOut(dice_); close && deed == CloseSlowly) {
            engine::ui::touchDown(finger, close->x, close->y);
            play.seconds(lateness);
            engine::ui::touchUp(finger, close->x, close->y);
        } else if (close) {
            QuickTap(play, *close);
        }
        if (deed == GoElsewhere)
            for (int taps = 0; taps < 3; ++taps) TapAnything(play, dice_);
        play.server().lateness = 0;
        play.until(answersCome, 2 * lateness, "all answers have come");
        play.frames(3);
        sample::Session::heard = heard;
    }

    void goHome(sample::Play& play) {
        constexpr int firstLevel = 30;
        if (!Door::IsTutorialEnd(firstLevel))
            return sample::followTutorial(play, [] { return Door::IsTutorialEnd(firstLevel); });
        const auto isHome = [&play] {
            return GetCurStageType() == StageType::TownStage && play.canTap("MainWindow/fold");
        };
        const auto mayBeTold = [] { return !GameNotice::StopNotice() && !GameNotice::StopItemNotice(); };
        for (int steps = 0; !isHome() || !mayBeTold(); ++steps) {
            if (steps == 400) play.fail(isHome() ? "pop-ups or toasts wait for ever" : "there is no way home");
            play.until([&] { return !IsLoading(play); }, 30, "nothing loads any more");
            if (name_ == "BattleScreenMarks" && GetCurStageType() == StageType::CombatStage)
                return;  // no server's battle
            GiveUpBattle(play);
            if (StagesItsOwnBattles(name_) && GetCurStageType() == StageType::CombatStage) return;
            if (GetCurStageType() == StageType::RoamStage) return;  // only its far end leads out
            if (play.opened<ConfirmWindow>() && play.canTap(play.opened<ConfirmWindow>()->mTrOk))
                play.confirm();
            else if (const auto out = WayOut(dice_); out && !oneIn(5))
                play.tap(*out);
            else
                TapAnything(play, dice_);
            play.seconds(0.3);
        }
    }

    std::string name_;
    std::mt19937 dice_;
    engine::Vec2 lastTap_{40, 40};
    std::vector<std::string> paid_;  // the requests that changed something while the line was slow
};

}  // namespace

void RegisterLates() { lates.registerAll<LateTest>(); }

}  // namespace game
