// Detour.NAME plays the walk NAME, and at one of its stations looks aside: the player taps a button that costs nothing,
// and comes back as one does. He finds the same windows with the same choices, texts and buttons, and the story goes on
// to its end. A third of the walks in the normal run. With a seed all do, at other stations:
//     DETOUR_SEED=1 build/dev/tests/game_tests --gtest_filter='Detour.*'
// DETOUR_AT=3 names the station, and DETOUR_TAP=MainWindow/mail the button.
#include <regex>

#include "support/game.h"
#include "tests/app/mishaps.h"
#include "wire/message.h"
#include "wire/requests.h"

namespace game {
namespace {

const MishapTests detours{"Detour", std::getenv("DETOUR_SEED"), 37, 1};

// They close what they stand in, since it has done its work, or change what the story has arranged there.
const std::set<std::string_view> leadsOn{"RoamDialogWindow/test",
                                         "GoddessWarWindow/mMobList/trL/body/attack",
                                         "AdventureStarWindow/window/list/mScroll/AdventureSelectUI",
                                         "MercenaryEventWindow/choices/first",
                                         "AdventureRewardWindow/window/earn",
                                         "MercenarySelectWindow/MercenaryPrePage/pair",
                                         "TeamNotifyWindow/parent/fight",
                                         "ConfirmFriendWindow/window/help",
                                         "MercenaryOnlineWindow/MercenaryOnlineCombatPage/mTrRight/modes",
                                         "LegendOrderWindow/down1",
                                         "LegendOrderWindow/down2",
                                         "LegendOrderWindow/up2",
                                         "LegendOrderWindow/up3",
                                         "PartnerWindow/sidePanels/mTrForgeTip/PartnerForgeTip/window/auto"};

// What the player has before him.
struct Sight {
    std::set<std::string> windows;
    std::multiset<std::string> details;  // all that is drawn, and what can be tapped
    const MyWindow* top = nullptr;

    static Sight now() {
        static const std::regex clock("[0-9]+(:[0-9]+)+|Ready [0-9]+");  // the latter until a winter duel begins
        Sight sight{.windows = OpenViews()};
        for (const MyWindow* one : UIManager::Instance()->OpenWindows())
            if (!IsAside(*one) && (!sight.top || one->depth() > sight.top->depth())) sight.top = one;
        for (const engine::Object* node : sample::reachableNodes()) sight.add(node, "can be tapped");
        for (const auto& [node, text] : sample::shownTexts())
            if (node->name().find("Time") == std::string::npos)
                sight.add(node, std::regex_replace(text, clock, "(clock)"));
        return sight;
    }
    void add(const engine::Object* node, const std::string& what) {
        const std::string path = ShortPath(node);
        const bool isTalk =  // of the people in the city, and of other players
            path.starts_with("MainWindow/mTrNPC/") || path.starts_with("MainWindow/mWdLeftBottom/chat/");
        if (const auto* owner = node->getInParents<MyWindow>(); owner && !IsAside(*owner) && !isTalk)
            details.insert(path + ": " + what);
    }
    bool isFight() const {  // of teams that need nobody, until its time is over
        return std::ranges::any_of(details, [](const std::string& one) {
            return one.ends_with(": Time left") || one.ends_with("start/mLabBtn: Fought");
        });
    }
    bool isHome() const { return windows.contains("MainWindow"); }
    bool operator==(const Sight& other) const { return windows == other.windows && details == other.details; }

    std::string differenceTo(const Sight& before) const {
        std::string text;
        const auto tell = [&text](const char* sign, const auto& some, const auto& others) {
            for (const std::string& one : std::set<std::string>(some.begin(), some.end()))
                if (some.count(one) > others.count(one)) text += sign + one + "\n";
        };
        tell("- ", before.windows, windows);
        tell("+ ", windows, before.windows);
        if (!text.empty()) return text;
        tell("- ", before.details, details);
        tell("+ ", details, before.details);
        return text;
    }
};

class DetourTest : public testing::Test {
public:
    explicit DetourTest(std::string name) : name_(std::move(name)), dice_(detours.luck(name_)) {}

    void TestBody() override {
        StopOnTheWay(name_, std::getenv("DETOUR_AT"), dice_, [this](const Stop& stop) { lookAside(stop.walk); });
    }

private:
    void lookAside(sample::Play& play) {
        Settle(play);
        const Sight before = Sight::now();
        Sight there;
        std::string button;
        for (int taps = 0; there.windows.empty() || there == before; ++taps) {
            if (taps == 10) abandon("none of these does anything");
            button = tapSomething(play);
            there = Sight::now();
        }
        if (std::ranges::includes(before.windows, there.windows) || (there.isHome() && !before.isHome()))
            abandon("leads nowhere");
        Leave(play, [&before](const MyWindow& one) { return !before.windows.contains(one.wndName()); });
        std::cout << std::endl;
        Sight after = Sight::now();
        const bool chooses = button.find("/mScroll") != button.npos;  // an entry of a list: it is chosen now
        const bool goesOn = name_ == "KingdomWarOfThreeRoads" || before.isFight();  // meanwhile
        if (chooses || goesOn) after.details = before.details;
        const std::string difference = after.differenceTo(before);
        if (!difference.empty()) ADD_FAILURE() << "After a look at " << button << ":\n" << difference;
    }

    [[noreturn]] static void abandon(std::string_view why) {
        std::cout << " (" << why << ")" << std::endl;
        throw OnceMore();
    }

    std::string tapSomething(sample::Play& play) {
        const MyWindow* const top = Sight::now().top;
        std::set<std::string> buttons;
        for (const engine::Object* node : sample::reachableNodes())
            if (top && node->isBelow(&top->object()) && !IsWayOut(*node)) buttons.insert(ShortPath(node));
        std::erase_if(buttons, [](const std::string& button) {
            // Whoever doesn't save his choice for one difficulty loses it to the next.
            return leadsOn.contains(button) || button.starts_with("MercenaryKingWindow/difficulties/");
        });
        if (buttons.empty()) abandon("there is no button");
        const char* const wish = std::getenv("DETOUR_TAP");
        const std::string button = wish ? wish : *std::next(buttons.begin(), int(dice_() % buttons.size()));
        std::cout << ", taps " << button << std::flush;

        bool costs = false;
        const auto heard = sample::Session::heard;
        sample::Session::heard = [&](std::string_view request) {
            heard(request);
            const std::string_view id = wire::MessageText(request).id;
            costs = costs || (!wire::findRequest(id) && id != "cChangeMap");
        };
        play.tap(button);
        Settle(play);
        sample::Session::heard = heard;
        if (costs) abandon("that changes something");
        if (GetCurStageType() == StageType::CombatStage) abandon("a battle has begun");
        return button;
    }

    std::string name_;
    std::mt19937 dice_;
};

}  // namespace

void RegisterDetours() { detours.registerAll<DetourTest>(); }

}  // namespace game
