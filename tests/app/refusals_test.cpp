// The server may answer a request with nothing but a notice. The player can ask again, and nothing waits for ever.
#include "sample/server/refusals.h"
#include "modes/eternal/eternal_manager.h"
#include "sample/walks/eternal/expedition_steps.h"
#include "sample/walks/support/sports.h"
#include "schema/arena.wire.h"
#include "schema/friends.wire.h"
#include "schema/gear.wire.h"
#include "schema/mail.wire.h"
#include "schema/pair_run.wire.h"
#include "schema/quiz.wire.h"
#include "schema/shops.wire.h"
#include "support/game.h"
#include "tests/app/mishaps.h"

namespace game {
namespace {

struct Refusal : Game {
    template <class Request> void refuse() { server().common.of<sample::Refusals>().kind = Request::wireType.id; }
    template <class Request> void refuseOnce(const std::function<void()>& ask) {
        refuse<Request>();
        ask();
        seconds(1);
        EXPECT_EQ(sent<Request>().size(), 1u);
        server().common.of<sample::Refusals>().kind.clear();
        ask();
        seconds(1);
        EXPECT_EQ(sent<Request>().size(), 2u);
    }
};

TEST_F(Refusal, OfNewOpponentsInTheArena) {
    tap("scene:arena");
    sample::enterSport(*this, SportsType::Arena);
    refuseOnce<NFMsg::ArenaRefreshReq>([this] { tap("ArenaCombatPage/refresh"); });
}

TEST_F(Refusal, OfAnAnswerInTheQuiz) {
    tap("MainWindow/community");
    tap("TaolunWindow/quiz");
    refuseOnce<NFMsg::WeekQuestionAnswerReq>([this] { tap("QuestionWindow/B"); });
}

TEST_F(Refusal, OfTheMailbox) {
    refuseOnce<NFMsg::QueryMailReq>([this] { tap("scene:mail"), tap("MailWindow/close"); });
}

TEST_F(Refusal, OfAFightOnTheExpedition) {
    sample::resumeExpedition(*this, 1);
    refuseOnce<NFMsg::EternalCombatReq>([] { EternalManager::Instance->SendEnterCombat({1102, 1}, 3); });
}

TEST_F(Refusal, OfAStepEndsForgingByItself) {
    tap("MainWindow/hero");
    tap("scroll/1002/UnlockedBookUI/root");
    tap("PartnerWindow/slots/1");
    tap("equipment/forge");
    tap("PartnerForgeTip/auto");
    refuse<NFMsg::PartnerEquipForgeReq>();
    tap("PartnerForgeTip/forge");
    tap("ForgeConfirmWindow/ok");
    seconds(1);
    EXPECT_FALSE(sees("Stop") || sees("Forging finished"));
}

// The panel beside a list shows the chosen one: its buttons act on him.
std::string shownAt(std::string_view path) {
    for (const auto& [node, text] : sample::shownTexts())
        if (node->path().find(path) != std::string::npos) return text;
    return "";
}

TEST_F(Refusal, OfAnOpponentsHeroesLeavesNoOtherBesideTheList) {
    tap("scene:arena");
    sample::enterSport(*this, SportsType::Arena);
    UNTIL(canTap("ArenaCombatPage/challenge"));
    seconds(1);
    const std::string first = shownAt("mLabOtherName");
    refuse<NFMsg::QueryFormationReq>();
    tap("ArenaCombatPage/opponent#2");
    seconds(1);
    EXPECT_NE(shownAt("mLabOtherName"), first);
}

TEST_F(Refusal, OfAFriendsDetailsLeavesNoOtherBesideTheList) {
    tap("MainWindow/friend");
    tap("FriendItemUI#0/head");
    UNTIL(canTap("mMsgPage/remove"));
    seconds(1);
    const std::string first = shownAt("mMsgPage/mTrRight/mLabName");
    refuse<NFMsg::FriendWatchReq>();
    tap("FriendItemUI#1/head");
    seconds(1);
    EXPECT_NE(shownAt("mMsgPage/mTrRight/mLabName"), first);
}

TEST_F(Refusal, OfTheGuestsLetsThePlayerIntoTheTavern) {
    refuse<NFMsg::PubShopQueryReq>();
    allowError("the tavern's guests don't come");
    tap("scene:pub");
    until([this] { return GetCurStageType() == StageType::PubStage && !opened("LoadingWindow"); }, 30);
}

TEST(RefusalOnAWalk, OfThePairRunsNextLevelIsNotForGood) {
    const std::string request = NFMsg::PmWaitNextLevelReq::wireType.id;
    const auto walk = sample::Walk::all().at("PairVanguard")();
    Line line(*walk);
    const auto refuse = [&] {
        auto& refused = walk->server().common.of<sample::Refusals>().kind = request;
        walk->seconds(1);
        refused.clear();
        walk->until([] { return GetCurStageType() == StageType::PmStage; });
    };
    EXPECT_TRUE(Interrupt(
        *walk, [&] { return line.carries(request); }, refuse));
}

}  // namespace
}  // namespace game
