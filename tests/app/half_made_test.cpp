// What the player has half made, or is about to do, is there again when he comes back to it.
#include <regex>

#include "city/hud/main_window.h"
#include "core/generator_type.h"
#include "doors/social.h"
#include "doors/tavern.h"
#include "doors/trials.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/walks/support/wordings.h"
#include "support/game.h"

namespace game {
namespace {

struct HalfMade : GameAtStart {
    static MyWindow& top() {
        const std::vector<MyWindow*> open = UIManager::Instance()->OpenWindows();
        return **std::ranges::max_element(
            open, {}, [](const MyWindow* one) { return one->className() == "CurrencyWindow" ? 0 : one->depth(); });
    }
    // As it reads; a running clock may differ.
    static std::string text(std::string_view window) {
        static const std::regex clock("[0-9]+(:[0-9]+)+");
        std::set<std::string> lines;
        for (const sample::ShownText& shown : sample::shownTexts())
            if (const auto* owner = shown.node->getInParents<MyWindow>(); owner && owner->className() == window)
                lines.insert(shown.node->path() + ": " + std::regex_replace(std::string(shown.text), clock, "..."));
        std::string all;
        for (const std::string& line : lines) all += line + "\n";
        return all;
    }
};

TEST_F(HalfMade, IsThereAgain) {
    sample::makeKing(player(), server().clock);
    signIn();
    const struct {
        const char* what;
        void (*open)();
        std::vector<const char*> taps;
    } cases[] = {
        {"a technology",
         [] {},
         {"MainWindow/kingdom", "KingdomWindow/KingdomEvent", "KingdomEventPage/technology", "careers/2",
          "KingdomTechUI#1"}},
        {"a member", [] {}, {"MainWindow/kingdom", "KingdomWindow/KingdomMember", "KingdomMemberUI#1"}},
        {"a kingdom", [] {}, {"MainWindow/kingdom", "KingdomWindow/KingdomRank", "KingdomRankUI#2"}},
        {"an item", [] {}, {"MainWindow/bag", "BagItemUI#2"}},
        {"a mail", Door::OpenMail, {"MailItemUI#1"}},
        {"an expedition's heroes",
         Door::OpenExplore,
         {"ExploreWindow/slots/2/button", "ExplorePartnerUI#0", "ExplorePartnerUI#1"}},
        {"the heroes wished for",
         Door::OpenExplore,
         {"ExploreWindow/preferred", "qualities/3", "ExploreInclinationUI#0"}},
        {"a new word", [] {}, {"MainWindow/events/Ziji", "ZijiMainPage/create", "ZijiTipWindow/mSprIcons"}},
        {"a trial's level", Door::OpenBrave, {"BraveUI#1"}},
    };
    UIManager& windows = *UIManager::Instance();
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        one.open();
        for (const char* target : one.taps) tap(target);
        seconds(1.5);
        const std::string window(top().className()), before = text(window);
        EXPECT_FALSE(before.empty());

        windows.Open("PartnerBookWindow", {}, true);
        seconds(1);
        windows.CloseWindow(windows.FindWindow("PartnerBookWindow"), true);
        seconds(2);
        EXPECT_EQ(text(window), before) << "after a look at the heroes";

        EventGenerator::FireEvent(GeneratorType::ReConnectEnd);
        seconds(2);
        EXPECT_EQ(text(window), before) << "after a lost connection";

        windows.CloseAllWnd();
        windows.ClearOpStack();
        windows.OpenWindow<MainWindow>();
        seconds(1);
    }
}

}  // namespace
}  // namespace game
