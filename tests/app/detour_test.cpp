// Detour.NAME plays the walk NAME, and at one of its stations looks aside: the player taps a button that costs nothing,
// and comes back as one does. He finds the same windows with the same choices, texts and buttons, and the story goes on
// to its end. A third of the walks in the normal run. With a seed all do, at other stations:
//     DETOUR_SEED=1 build/dev/tests/game_tests --gtest_filter='Detour.*'
// DETOUR_AT=3 names the station, and DETOUR_TAP=MainWindow/mail the button.
#include <regex>

#include "engine/ui/screen.h"
#include "support/game.h"
#include "tests/app/mishaps.h"
#include "wire/message.h"
#include "wire/requests.h"

namespace game {
namespace {

const MishapTests detours{"Detour", std::getenv("DETOUR_SEED"), 37, 1};

// Passes by itself, or belongs to what lies above it.
bool isAside(const MyWindow& window) {
    static const std::set<std::string_view> asides{"CurrencyWindow",         "ResourcesAchieveWindow", "NoticeWindow",
                                                   "SystemChatNoticeWindow", "ScrollTextWindow",       "BossTextWindow",
                                                   "AchieveFinishTipWindow", "QuickUseWindow"};
    return asides.contains(window.className());
}

// They close what they stand in, since it has done its work.
const std::set<std::string_view> leadsOn{"RoamDialogWindow/test",
                                         "GoddessWarWindow/mMobList/trL/body/attack",
                                         "AdventureStarWindow/window/list/mScroll/AdventureSelectUI",
                                         "MercenaryEventWindow/choices/first",
                                         "AdventureRewardWindow/window/earn",
                                         "MercenarySelectWindow/MercenaryPrePage/pair",
                                         "TeamNotifyWindow/parent/fight",
                                         "MercenaryOnlineWindow/MercenaryOnlineCombatPage/mTrRight/modes"};

std::string shortPath(const engine::Object* node) {
    static const std::regex clone("\\(Clone\\)|^UIRoot(\\(Clone\\))?/");
    return std::regex_replace(node->path(), clone, "");
}

// What the player has before him.
struct Sight {
    std::set<std::string> windows;
    std::multiset<std::string> details;  // all that is drawn, and what can be tapped
    const MyWindow* top = nullptr;

    static Sight now() {
        static const std::regex clock("[0-9]+(:[0-9]+)+");
        Sight sight;
        for (const MyWindow* one : UIManager::Instance()->OpenWindows()) {
            if (isAside(*one)) continue;
            sight.windows.insert(one->wndName());
            if (!sight.top || one->depth() > sight.top->depth()) sight.top = one;
        }
        sight.windows.insert(std::string(ToString(GetCurStageType())));
        for (const engine::Object* node : sample::reachableNodes()) sight.add(node, "can be tapped");
        for (const auto& [node, text] : sample::shownTexts())
            if (node->name().find("Time") == std::string::npos)
                sight.add(node, std::regex_replace(text, clock, "(clock)"));
        return sight;
    }
    void add(const engine::Object* node, const std::string& what) {
        const std::string path = shortPath(node);
        const bool isTalk =  // of the people in the city, and of other players
            path.starts_with("MainWindow/mTrNPC/") || path.starts_with("MainWindow/mWdLeftBottom/chat/");
        if (const auto* owner = node->getInParents<MyWindow>(); owner && !isAside(*owner) && !isTalk)
            details.insert(path + ": " + what);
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
        settle(play);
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
        comeBack(play, before);
        std::cout << std::endl;
        Sight after = Sight::now();
        const bool chooses = button.find("/mScroll") != button.npos;  // an entry of a list: it is chosen now
        const bool goesOn = name_ == "KingdomWarOfThreeRoads";        // meanwhile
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
            if (top && node->isBelow(&top->object()) && !std::ranges::count(waysOut, node->name()))
                buttons.insert(shortPath(node));
        std::erase_if(buttons, [](const std::string& button) { return leadsOn.contains(button); });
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
        settle(play);
        sample::Session::heard = heard;
        if (costs) abandon("that changes something");
        if (GetCurStageType() == StageType::CombatStage) abandon("a battle has begun");
        return button;
    }

    static void settle(sample::Play& play) {
        play.seconds(0.7);
        play.until([&play] { return !IsLoading(play); }, 30, "nothing loads any more");
        play.seconds(0.7);
    }

    // Closes what is new, from the top, until all is as before.
    void comeBack(sample::Play& play, const Sight& before) {
        constexpr int patience = 15;
        std::set<std::string> open;
        std::size_t tries = 0;
        for (int taps = 0; taps < patience && Sight::now().windows != before.windows; ++taps) {
            const std::set<std::string> now = Sight::now().windows;
            tries = now == open ? tries + 1 : 0;
            open = now;
            const std::vector<sample::Target> ways = waysBack(before);
            if (tries >= ways.size()) return;
            std::cout << ", then " << ways[tries].name() << std::flush;
            play.tap(ways[tries]);
            settle(play);
        }
    }

    static std::vector<sample::Target> waysBack(const Sight& before) {
        std::vector<const MyWindow*> windows;
        for (const MyWindow* one : UIManager::Instance()->OpenWindows())
            if (!isAside(*one) && one->className() != "MainWindow") windows.push_back(one);
        std::ranges::sort(windows, std::greater(), [&before](const MyWindow* one) {
            return std::pair(!before.windows.contains(one->wndName()), one->depth());
        });
        std::vector<sample::Target> ways;
        const std::vector<engine::Object*> nodes = sample::reachableNodes();
        for (const MyWindow* window : windows)
            for (const std::string_view name : waysOut)
                for (const engine::Object* node : nodes)
                    if (node->name() == name && node->getInParents<MyWindow>() == window)
                        ways.emplace_back(shortPath(node));
        const engine::ui::Screen& screen = engine::ui::screen();
        const engine::Vec2 beside(0.03f * float(screen.width), 0.42f * float(screen.height));
        const bool isPopUp = !windows.empty() && !windows[0]->GetUIFlag(UIFlagType::FullScreen);
        if (isPopUp) ways.emplace(ways.begin() + (ways.empty() ? 0 : 1), beside);
        return ways;
    }

    // The likeliest first.
    static constexpr std::string_view waysOut[] = {"mTrCancel", "close", "cancel",  "back",   "leave", "quit",
                                                   "exit",      "city",  "outside", "behind", "mask",  "background",
                                                   "continue",  "mTrOk", "ok",      "skip"};

    std::string name_;
    std::mt19937 dice_;
};

}  // namespace

void RegisterDetours() { detours.registerAll<DetourTest>(); }

}  // namespace game
