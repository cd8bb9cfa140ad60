// Newcomer.N plays a new player who isn't patient: between the things that the guide asks for he taps whatever a finger
// can hit, early, late, twice and elsewhere. After some minutes he only does as he is told, and must reach the guide's
// end. A few play in the normal run. With a seed, others do:
//     NEWCOMER_SEED=1 build/dev/tests/game_tests --gtest_filter='Newcomer.*'
#include <deque>

#include "doors/tutorial.h"
#include "engine/ui/finger.h"
#include "engine/ui/touch.h"
#include "sample/server/player_state.h"
#include "sample/walks/tutorial/following.h"
#include "support/game.h"
#include "tests/app/mishaps.h"
#include "ui/notice/confirm_window.h"

namespace game {
namespace {

class NewcomerTest : public GameAtStart {
public:
    explicit NewcomerTest(unsigned seed) : dice_(seed) {}

    void TestBody() override {
        registerAccount();
        const unsigned haste = 40 + dice_() % 300;  // steps
        for (unsigned steps = 0; !hasLearnedAll(); ++steps) {
            if (steps == haste + 600) fail("the guide leads nowhere" + lastDeeds());
            if (IsLoading(*this))
                seconds(0.3);
            else if (steps < haste && !oneIn(3))
                doSomethingElse();
            else
                doAsTold();
            seconds(oneIn(3) ? 0.05 : 0.1 * (dice_() % 15));
        }
        EXPECT_FALSE(Door::IsUIAllowModel());
    }

private:
    bool oneIn(unsigned count) { return dice_() % count == 0; }
    const std::string& guide() { return server().players.begin()->second.of<sample::PlayerState>().user.guide; }
    bool hasLearnedAll() { return guide().starts_with("31|127"); }

    void registerAccount() {
        for (const char* next :
             {"ConfirmProtocolWindow/ok", "mTrOk", "mTrOk", "loginFristPanel/account", "loginAccountPanel/regist"})
            tap(next);
        for (const char* field : {"mAccountName", "mPsw", "mCheckPsw"}) type(field, "pumpkin7");
        for (const char* next : {"regist", "BoardWindow/close", "loginMainPanel/start"}) tap(next);
        window("AnimationWindow");
    }

    void doAsTold() {
        if (auto* question = opened<ConfirmWindow>(); question && canTap(question->mTrOk))
            return note("yes"), confirm();
        const engine::Vec2 arrow = sample::arrowShows() ? sample::arrowTip() : engine::Vec2(0);
        if (sample::followHint(*this)) {
            idle_ = 0;
            return note("as told", arrow);
        }
        constexpr int patience = 10;
        if (++idle_ < patience) return seconds(0.3);
        const engine::Vec2 beside(40, 300);
        touch("out", WayOut(dice_).value_or(beside));
    }

    void doSomethingElse() {
        const unsigned deed = dice_() % 10;
        const engine::Vec2 anywhere(dice_() % 1280, dice_() % 720);
        if (deed == 0) {
            seconds(dice_() % 6);
        } else if (deed == 1) {
            touch("anywhere", anywhere);
        } else if (deed == 2 && !isSkip(anywhere)) {
            note("swipes", anywhere);
            swipe(anywhere, {float(dice_() % 600) - 300, float(dice_() % 400) - 200});
        } else if (const auto out = WayOut(dice_); out && deed < 5) {
            touch("out", *out);
        } else {
            const std::vector<engine::Object*> nodes = sample::reachableNodes();
            engine::Vec2 at = anywhere;
            if (!nodes.empty()) engine::ui::reach(nodes[dice_() % nodes.size()], at);
            touch("something", at);
        }
    }

    static bool isSkip(engine::Vec2 at) {  // who skips the guide doesn't reach its end
        const engine::Object* node = engine::ui::nodeUnder(at);
        return node && node->name() == "skip";
    }

    void touch(std::string_view why, engine::Vec2 at) {
        if (isSkip(at)) return;
        const engine::Object* node = engine::ui::nodeUnder(at);
        const bool twice = oneIn(5);
        note(engine::join(why, twice ? " twice" : "", node ? " " + node->path() : ""), at);
        QuickTap(*this, at);
        if (twice && !isSkip(at)) QuickTap(*this, at);
    }

    void note(std::string_view what, engine::Vec2 at = {}) {
        std::string windows;
        for (const MyWindow* open : UIManager::Instance()->OpenWindows())
            windows += " " + std::string(open->className());
        deeds_.push_back(engine::join(guide(), " ", what, " ", int(at.x), ",", int(at.y), " in", windows));
        if (std::getenv("NEWCOMER_LOG")) std::cout << deeds_.back() << std::endl;
        if (deeds_.size() > 30) deeds_.pop_front();
    }
    std::string lastDeeds() const {
        std::string all;
        for (const std::string& deed : deeds_) all += "\n" + deed;
        return all;
    }

    std::mt19937 dice_;
    int idle_ = 0;
    std::deque<std::string> deeds_;
};

}  // namespace

void RegisterNewcomers() {
    const char* const wish = std::getenv("NEWCOMER_SEED");
    constexpr unsigned usual = 4, more = 20;
    const unsigned first = wish ? unsigned(std::atoi(wish)) * more : 0;
    for (unsigned seed = first; seed < first + (wish ? more : usual); ++seed)
        testing::RegisterTest("Newcomer", std::to_string(seed).c_str(), nullptr, nullptr, __FILE__, __LINE__,
                              [seed] { return new NewcomerTest(seed); });
}

}  // namespace game
