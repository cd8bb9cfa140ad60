// Midnight.NAME plays the walk NAME, and at a random moment lets midnight pass on both clocks, in front or in the
// background, after an evening or weeks. Then no time left may be zero or less, nothing may be asked again and again,
// and the window on top has to say what it says when it is opened anew. A third of the walks in the normal run. With a
// seed all are, at other moments:
//     MIDNIGHT_SEED=1 build/dev/tests/game_tests --gtest_filter='Midnight.*'
#include <random>
#include <regex>

#include "engine/base/clock.h"
#include "start/stage/loading_window.h"
#include "start/stage/player_stage.h"
#include "support/game.h"
#include "tests/app/mishaps.h"
#include "ui/my_page.h"

namespace game {
namespace {

const MishapTests midnights{"Midnight", std::getenv("MIDNIGHT_SEED"), 31, 1};

class MidnightTest : public testing::Test {
public:
    explicit MidnightTest(std::string name) : name_(std::move(name)), dice_(midnights.luck(name_)) {}

    void TestBody() override {
        const auto walk = sample::Walk::all().at(name_)();
        Line line(*walk);
        const auto isDue = [&] { return line.isSignedIn() && Stage::GetStage<PlayerStage>() && oneIn(500); };
        const auto night = [&] {
            passMidnight(*walk);
            line.awaitRestored();
            seeNoTimeThatIsOver();
            compareWithNewlyOpened(*walk);
        };
        if (!Interrupt(*walk, isDue, night)) night();
    }

private:
    bool oneIn(unsigned count) { return dice_() % count == 0; }

    void passMidnight(sample::Play& play) {
        constexpr double eve = 12, newDay = 20;
        constexpr std::int64_t nights[] = {0, 0, 4, 30};  // the second last ends in a Monday
        sample::Clock& clock = play.server().clock;
        const bool away = oneIn(2);
        const std::int64_t days = nights[dice_() % std::size(nights)];
        const double gone = double(clock.today() + (1 + days) * sample::Clock::day - clock.now()) - eve;
        std::cout << "Midnight in " << ToString(GetCurStageType()) << " after " << days << " days"
                  << (away ? " in the background" : "") << std::endl;
        clock.advance(gone);
        away ? Pause(gone) : engine::clock().advance(gone);

        std::map<std::string, std::vector<double>> asked;
        const auto heard = sample::Session::heard;
        sample::Session::heard = [&](std::string_view request) {
            heard(request);
            const bool byItself = request.starts_with("cHeart") || request.starts_with("cPing") ||
                                  request.starts_with("cPartnerEquipForge");
            if (!byItself) asked[std::string(request)].push_back(engine::clock().realtime());
        };
        play.seconds(eve + newDay);
        sample::Session::heard = heard;
        for (const auto& [request, times] : asked)
            for (std::size_t third = 2; third < times.size(); ++third)
                EXPECT_GE(times[third] - times[third - 2], 10) << "asked again and again: " << request;
    }

    static void seeNoTimeThatIsOver() {
        static const std::regex over(
            "(^|[^0-9])-[0-9]+ ?(:|Day|Hour|Minute|Second)|:-[0-9]|(^|[^0-9:])00:00($|[^0-9:-])");
        for (const sample::ShownText& shown : sample::shownTexts())
            if (shown.node->path().find("PmWindow") == std::string::npos)  // a pair may take longer than its clock says
                EXPECT_FALSE(std::regex_search(std::string(shown.text), over))
                    << shown.node->path() << " shows " << shown.text;
    }

    // Of one that shows a feature, with the same chosen in it. A running clock may differ.
    void compareWithNewlyOpened(sample::Play& play) {
        UIManager& windows = *UIManager::Instance();
        MyWindow* top = nullptr;
        for (MyWindow* one : windows.OpenWindows())
            if (!top || one->depth() > top->depth()) top = one;
        const bool feature =
            top && (top->GetUIFlag(UIFlagType::FullScreen) || dynamic_cast<const PageWindowBase*>(top));
        if (!feature || top->GetUIFlag(UIFlagType::Independent) || GetCurStageType() == StageType::CombatStage) return;
        const std::string name = top->wndName();
        const std::vector<std::string> before = textsOf(name);
        const WndState state = top->State();
        top->CloseWindow();
        windows.Open(name, state.param)->ComeBack(state);
        play.seconds(2);
        EXPECT_EQ(textsOf(name), before) << name;
    }

    static std::vector<std::string> textsOf(std::string_view window) {
        static const std::regex clock("[0-9]+(:[0-9]+)+");
        std::vector<std::string> texts;
        for (const sample::ShownText& shown : sample::shownTexts())
            if (const auto* owner = shown.node->getInParents<MyWindow>(); owner && owner->className() == window)
                texts.push_back(std::regex_replace(std::string(shown.text), clock, "(clock)"));
        std::ranges::sort(texts);
        return texts;
    }

    std::string name_;
    std::mt19937 dice_;
};

}  // namespace

void RegisterMidnights() { midnights.registerAll<MidnightTest>(); }

}  // namespace game
