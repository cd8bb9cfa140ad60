#include <gtest/gtest.h>

#include "doors/social.h"
#include "formation/window/array_window.h"
#include "net/msg_mgr.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/rivals.h"
#include "sample/server/social/friends.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/sports.h"
#include "schema/arena.wire.h"
#include "social/friends/card_exchange.h"
#include "social/friends/friend_battles.h"
#include "social/friends/friend_combat_end_window.h"
#include "social/friends/friend_exchange_window.h"
#include "social/friends/friend_manager.h"
#include "social/friends/help_heroes.h"
#include "support/game.h"
#include "tests/app/mishaps.h"
#include "ui/notice/confirm_friend_window.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

struct Friends : Game {
    FriendManager& friends() { return *FriendManager::Instance; }
    const sample::Rival& corvin = sample::rival(2);
    static bool giftDot() { return TeamManager::Instance->GetDotShow(CityEventType::FriendChat); }
};

TEST_F(Friends, ThoseOnlineComeFirstByLevelAndTheOthersByTheirLastVisit) {
    EXPECT_TRUE(friends().ContainFriend(corvin.id));
    EXPECT_TRUE(friends().getSortFriendList().empty());
    receive(NFMsg::LoadFriendAck{.friends = {{.id = 1, .time = 500, .level = 90},
                                             {.id = 2, .time = 1, .level = 30},
                                             {.id = 3, .time = 900},
                                             {.id = 4, .time = 1, .level = 45}}});
    std::vector<std::int64_t> order;
    for (const FriendPtr& one : friends().getSortFriendList()) order.push_back(one->ID());
    EXPECT_EQ(order, (std::vector<std::int64_t>{4, 2, 3, 1}));
}

TEST_F(Friends, NobodyAppliesToAFriendToNobodyOrToHimself) {
    receive(NFMsg::LoadFriendAck{.friends = {{.id = 5}}});
    for (const auto& [id, notice] : {std::pair<std::int64_t, int>{5, 1024}, {0, 1014}, {player01, 3076}}) {
        EXPECT_FALSE(friends().SendFriendInviteReq(id));
        until([&, notice = notice] { return seesNotice(notice); });
    }
    EXPECT_TRUE(sent<NFMsg::FriendInviteReq>().empty());
}

TEST_F(Friends, WhoAppliesOrGivesDuringALostConnectionIsInTheList) {
    sample::Friends& kept = player().of<sample::Friends>();
    const sample::Rival& stranger = sample::rival(7);
    Door::OpenFriends();
    tap("FriendWindow/requests");
    UNTIL(canTap("FriendApplyItemUI#0"));
    tap("FriendWindow/close");
    kept.applicants[stranger.id] = {.id = stranger.id, .name = stranger.name};
    for (auto& [id, one] : kept.friends) one.isRece = true;
    sample::cutConnection(*this);
    seconds(3);
    Door::OpenFriends();
    UNTIL(canTap("FriendItemUI#2/collect"));
    tap("FriendWindow/requests");
    UNTIL(sees(stranger.name));
}

TEST_F(Friends, GiftsWaitOnlyWhileTheyMayBeCollected) {
    receive(NFMsg::LoadFriendAck{.friends = {{.id = 5, .isRece = true}}, .vpLoadCount = 19});
    EXPECT_TRUE(giftDot());
    receive(NFMsg::LoadFriendAck{.friends = {{.id = 5, .isRece = true}}, .vpLoadCount = 20});
    receive(NFMsg::LoadReciveVpAck{5});
    EXPECT_FALSE(giftDot());
    friends().SendFriendVp(0, FriendVP::reciveMulti);
    friends().SendFriendVp(5, FriendVP::sendSingle);
    UNTIL(seesNotice(71));
    ASSERT_EQ(sent<NFMsg::SendVpReq>().size(), 1);
    EXPECT_EQ(sent<NFMsg::SendVpReq>()[0].type, 0);
}

TEST_F(Friends, OnlyAChangedChoiceOfAtMostFourHeroesIsSaved) {
    HelpHeroes& help = *friends().help;
    const std::vector<PartnerPtr> heroes = TeamManager::Instance->GetPartnerList();
    receive(NFMsg::FriendHelpPartnerListAck{.helpPartnerList = {1001001, 1001002, 777}});
    const std::vector<PartnerPtr> lent = help.Lent();
    ASSERT_EQ(lent.size(), 2);
    help.Toggle(lent[0]);
    help.Toggle(lent[0]);
    EXPECT_FALSE(help.SendSetFriendHelpPartner());
    EXPECT_TRUE(help.Toggle(heroes[5]) && help.Toggle(heroes[6]));
    EXPECT_FALSE(help.Toggle(heroes[7]));

    for (const PartnerPtr& hero : std::vector(help.Lent())) help.Toggle(hero);
    EXPECT_TRUE(help.SendSetFriendHelpPartner());
    frames(2);
    EXPECT_EQ(sent<NFMsg::SendSetFriendHelpPartner>().at(0).listPartnerID, std::vector<std::int64_t>{0});
}

TEST_F(Friends, ANameOfBlanksOrWideLettersIsNotSearchedFor) {
    Door::OpenFriends();
    tap("FriendWindow/search");
    type("searchBox/name", "  ");
    tap("searchBox/find");
    UNTIL(seesNotice(3025));
    type("searchBox/name", "Ａnn");
    tap("searchBox/find");
    UNTIL(seesNotice(1001));
    EXPECT_TRUE(sent<NFMsg::QueryFriendByNameReq>().empty());
}

TEST_F(Friends, AChallengeIsAnsweredOnlyWhileItStands) {
    const NFMsg::FriendInviteFightingAck challenge{corvin.id, corvin.name};
    receive(challenge);
    window<ConfirmFriendWindow>().OnClickCancel();
    receive(challenge);
    window<ConfirmFriendWindow>().OnClickHelp();
    tap("ArrayWindow/close");
    window<ConfirmFriendWindow>().OnClickHelp();  // he is asked again
    window<ArrayWindow>();
    receive(NFMsg::FriendBattleCancleAck{});
    tap("ArrayWindow/ok");
    UNTIL(seesNotice(18));
    receive(challenge);
    window<ConfirmFriendWindow>().OnClickOk();
    frames(2);
    std::vector<int> answers;
    for (const auto& answer : sent<NFMsg::HandleInviteReq>()) answers.push_back(answer.type);
    EXPECT_EQ(answers, (std::vector{2, 1}));
}

TEST_F(Friends, AChallengeIsAskedAboutUntilItIsAnswered) {
    const NFMsg::FriendInviteFightingAck challenge{corvin.id, corvin.name};
    TeamManager::Instance->ChangeStage(StageType::PubStage);
    receive(challenge);
    UNTIL(opened<ConfirmFriendWindow>());
    EXPECT_EQ(GetCurStageType(), StageType::PubStage);
    TeamManager::Instance->ChangeStage(StageType::TownStage);  // by itself
    UNTIL(!opened<ConfirmFriendWindow>());
    UNTIL(opened<ConfirmFriendWindow>());
    receive(NFMsg::FriendInviteFightingAck{4711, "Ann"});  // one at a time
    frames(2);
    EXPECT_TRUE(sees(corvin.name));
    window<ConfirmFriendWindow>().OnClickCancel();
    frames(2);
    std::vector<std::pair<std::int64_t, int>> answers;
    for (const auto& answer : sent<NFMsg::HandleInviteReq>()) answers.emplace_back(answer.id, answer.type);
    EXPECT_EQ(answers, (std::vector<std::pair<std::int64_t, int>>{{4711, 2}, {corvin.id, 2}}));
}

TEST_F(Friends, AChallengeWaitsUntilThePlayersOwnIsAnswered) {
    friends().battles->SendInvitFightingReq(corvin.id);
    receive(NFMsg::FriendInviteFightingAck{4711, "Ann"});
    UNTIL(opened<ConfirmWindow>());
    seconds(1);
    EXPECT_FALSE(opened<ConfirmFriendWindow>());
    UNTIL(sent<NFMsg::HandleInviteReq>().size() == 1);  // his duel has begun
    EXPECT_EQ(sent<NFMsg::HandleInviteReq>()[0].type, 2);
}

TEST_F(Friends, AnAnswerThatIsGivenAsTheConnectionBreaksReachesTheFriend) {
    receive(NFMsg::InviteExchangeCardAck{corvin.id, corvin.name});
    window<ConfirmWindow>();
    sample::cutConnection(*this);
    window<ConfirmWindow>().OnClickOk();
    tap("FriendExchangeWindow/close");
    receive(NFMsg::FriendInviteFightingAck{corvin.id, corvin.name});
    window<ConfirmFriendWindow>().OnClickOk();
    ArrayWindow& formation = window<ArrayWindow>();
    seconds(1);  // the heroes take their places
    sample::cutConnection(*this);
    formation.OnClickOK();
    UNTIL(GetCurStageType() == StageType::CombatStage);
}

TEST_F(Friends, ADuelBeginsOnceIfTheConnectionBreaksAsItIsAccepted) {
    Line line(*this);
    receive(NFMsg::FriendInviteFightingAck{corvin.id, corvin.name});
    window<ConfirmFriendWindow>().OnClickOk();
    ArrayWindow& formation = window<ArrayWindow>();
    seconds(1);
    formation.OnClickOK();
    line.cut(Line::Loss::Answers);
    sample::awaitOwnTurn(*this);
    EXPECT_FALSE(seesNotice(43));
    EXPECT_EQ(sent<NFMsg::HandleInviteReq>().size(), 1u);
}

TEST_F(Friends, WhoHasJustTakenADuelAsksForNoOther) {
    server().lateness = 0.5;
    receive(NFMsg::FriendInviteFightingAck{4711, "Ann"});  // who has gone, so it won't begin
    window<ConfirmFriendWindow>().OnClickOk();
    ArrayWindow& formation = window<ArrayWindow>();
    seconds(1);
    formation.OnClickOK();
    friends().battles->SendInvitFightingReq(corvin.id);
    UNTIL(seesNotice(3106));
    seconds(2);
    EXPECT_TRUE(sent<NFMsg::InvitFightingReq>().empty());
    friends().battles->SendInvitFightingReq(corvin.id);
    UNTIL(sent<NFMsg::InvitFightingReq>().size() == 1);
}

TEST_F(Friends, NobodyTakesADuelWhileTheFightThatHeAskedForIsOnItsWay) {
    FormationInfo formation = *TeamManager::Instance->GetFormationByIndex(1);
    TeamManager::Instance->ChooseFormation(FormationType::friend_, formation.index);
    sample::enterSport(*this, SportsType::Arena);
    tap("ArenaCombatPage/challenge");
    window<ArrayWindow>();
    seconds(1);
    server().lateness = 3;
    tap("ArrayWindow/ok");
    MsgMgr::Instance().ProcessMsg(wire::Serialize(NFMsg::FriendInviteFightingAck{corvin.id, corvin.name}));
    for (int step = 0; step < 30 && GetCurStageType() != StageType::CombatStage; ++step) {
        if (auto* question = opened<ConfirmFriendWindow>(); question && step > 10) question->OnClickOk();
        seconds(0.2);
    }
    server().lateness = 0;
    sample::awaitOwnTurn(*this);
    seconds(3);
    EXPECT_FALSE(seesNotice(43));
}

// Two fights at once sign the player out.
TEST_F(Friends, NobodyTakesADuelDuringAnotherFightOrWhileTheCompetitionSeeksOne) {
    const NFMsg::FriendInviteFightingAck challenge{corvin.id, corvin.name};
    const auto refused = [this] { return sent<NFMsg::HandleInviteReq>().size(); };
    receive(challenge);
    window<ConfirmFriendWindow>().OnClickOk();
    window<ArrayWindow>();
    receive(NFMsg::CompetitionMatchAck{.match = 1});  // by itself
    UNTIL(refused() == 1);
    tap("ArrayWindow/ok");
    UNTIL(seesNotice(18));
    receive(challenge);
    UNTIL(refused() == 2);
    FriendManager::Instance->battles->SendFightingMsg(corvin.id);
    UNTIL(seesNotice(3106));
    receive(NFMsg::CompetitionMatchAck{.match = 0});

    sample::enterSport(*this, SportsType::Arena);
    tap("ArenaCombatPage/challenge");
    tap("ArrayWindow/ok");
    sample::awaitOwnTurn(*this);
    receive(challenge);
    UNTIL(refused() == 3);
    sample::fightToEnd(*this);
    window("ArenaEndWindow");
    receive(challenge);
    window<ConfirmFriendWindow>();
    for (const auto& answer : sent<NFMsg::HandleInviteReq>()) EXPECT_EQ(answer.type, 2);
}

TEST_F(Friends, TheResultAsksWhoTheOpponentWas) {
    const auto end = [](const NFMsg::FriendBattleEndAck& ack) {
        UIManager::Instance()->OpenWindowByParam<FriendCombatEndWindow>(ack);
    };
    end({.enemyid = corvin.id, .iswin = 1});
    auto& result = window<FriendCombatEndWindow>();
    UNTIL(result.mRight->mLabName->text().ends_with(corvin.name));
    end({.enemyid = 99});
    frames(3);
    EXPECT_EQ(result.mRight->mLabName->text(), "");
}

TEST_F(Friends, AnExchangeStartsAnewWithEachCardAndEndsWhenOneLeaves) {
    receive(NFMsg::InviteExchangeCardAck{corvin.id, corvin.name});
    confirm();
    UNTIL(sent<NFMsg::HandleExchangeReq>().size() == 1);
    EXPECT_EQ(sent<NFMsg::HandleExchangeReq>()[0].type, 1);

    receive(NFMsg::ExchangeCardAck{corvin.id, corvin.name});
    auto& exchange = window<FriendExchangeWindow>();
    receive(NFMsg::SetExchangeCardAck{player01, 6031});
    receive(NFMsg::SetExchangeCardAck{corvin.id, 6043});
    tap("FriendExchangeWindow/exchange");
    receive(NFMsg::ExchangeCardReadyAck{player01});
    EXPECT_TRUE(exchange.mOwn->ready);
    receive(NFMsg::SetExchangeCardAck{corvin.id, 6031});
    EXPECT_FALSE(exchange.mOwn->ready);

    receive(NFMsg::CannelExchangeCardAck{corvin.id});
    UNTIL(seesNotice(3114));
    EXPECT_FALSE(opened<FriendExchangeWindow>() || GameNotice::StopItemNotice());
}

TEST_F(Friends, ARefusedExchangeEndsTheWaiting) {
    GameNotice::ShowConfrimWindow(3117);
    receive(NFMsg::ExchangeCardInviteBackAck{.type = int(ExchangeCardType::Refuse)});
    UNTIL(seesNotice(3112) && !opened<ConfirmWindow>());

    TeamManager::Instance->SetExchangeCardCount(3);
    friends().exchange->SendExchangeMsg(corvin.id);
    UNTIL(seesNotice(3115));
    EXPECT_TRUE(sent<NFMsg::InviteExchangeCardReq>().empty());
}

}  // namespace
}  // namespace game
