#include "battle/engine/api.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/control/history/combat_history_manamger.h"
#include "battle/play/control/history/play_replay.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/records/battle_reporter.h"
#include "battle/play/screen/battle_window.h"
#include "campaign/levels/adventure_end_window.h"
#include "city/test_fight/test_end_window.h"
#include "core/battle_type.h"
#include "model/formation/formation_info.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "sample/server/battle/battles.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/items/runes.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/fighting.h"
#include "schema/campaign.wire.h"
#include "schema/shares_util.h"
#include "support/game.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/game_notice.h"

namespace game {
namespace {

using testing::ElementsAre;

constexpr int versusPlayer = 2, testFight = 5, firstLevel = 101;  // combat rows

template <class Base> struct Fights : Base {
    static CombatManager& combat() { return *CombatManager::Instance; }
    static std::vector<PartnerPtr> heroes() { return TeamManager::Instance->GetFormationByIndex(1)->GetPartners(); }
    sample::Fight versus(int rival) {
        return {.combat = versusPlayer,
                .first = sample::playerSide(this->player()),
                .second = sample::rivalSide(sample::rival(rival))};
    }
    void serve(sample::Fight what) {
        sample::fight(*this->server().sessions().front(), std::move(what),
                      [this](sample::Session&, const sample::Outcome& ended) { outcomes.push_back(ended); });
    }
    void backInTheCity() {
        this->until([] { return GetCurStageType() == StageType::TownStage && !combat().IsInCombat; });
        this->seconds(1);
    }
    std::vector<sample::Outcome> outcomes;
};
using CombatFlow = Fights<Game>;
using CombatSignIn = Fights<GameAtStart>;

// Otherwise what he forges, advances and wears would be worth nothing there.
TEST_F(CombatSignIn, TheServerGivesHeroesTheStatsThatTheirPlayerSees) {
    NFMsg::MsgPartner& grown = player().of<sample::PlayerState>().partners.at(0);
    grown.level = 3035;
    grown.awake_flag = 0b1111;
    grown.partnercards = {{0, 6010}, {1, 6011}};
    for (int slot = 1; slot <= 6; ++slot)
        player().of<sample::PlayerState>().equips.push_back(
            {.id = slot, .pos = slot, .configID = 4005 + 10 * slot, .partnerid = grown.id, .level = 10503});
    player().of<sample::Runes>().make(5001, 2, 6).partner = grown.id;
    sample::makeKing(player(), server().clock);
    player().of<sample::KingdomTechnologies>().levels = {{101, 2}, {301, 1}};
    player().of<sample::Bonds>().all = {{.configID = 1, .level = 2, .propertyLevel = 2}};
    signIn();
    const sample::Outcome fought = sample::playOut(server(), player(), versus(20));
    for (const PartnerPtr& hero : heroes()) {
        const Korvane::KorSoldier* fighter = fought.combat->FindSoldier(hero->id);
        ASSERT_TRUE(fighter);
        const Korvane::AttributeProtectSet shown = hero->GetSumPropertySet(PropertyPart::pve);
        shown.keys().each([&](PropertyType kind) {
            EXPECT_EQ(fighter->propertySet.GetAttributeValue(kind), shown.GetAttributeValue(kind))
                << hero->Name() << ' ' << int(kind);
        });
    }
}

TEST_F(CombatFlow, ABattleThatComesWhileThePlayerLeavesTheLastOneCanBeFought) {
    const FormationInfo formation = *TeamManager::Instance->GetFormationByIndex(1);
    combat().TestCombat(formation);
    sample::awaitOwnTurn(*this);
    combat().BattleClear();
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    combat().TestCombat(formation);
    UNTIL(GetCurStageType() == StageType::TownStage);
    sample::awaitOwnTurn(*this);
    EXPECT_TRUE(combat().LocalCombat());
}

TEST_F(CombatFlow, ASkippedBattleReportsAtOnceAndLeavesTheNextOneAlone) {
    combat().StartCombat(sample::clientCombat(player(), testFight), heroes(), true);
    EXPECT_NE(combat().LocalCombat()->winResult, Korvane::KorResult::none);
    EXPECT_EQ(combat().GetVerification().partners.size(), 3u);
    window<TestEndWindow>().Close();
    EXPECT_EQ(GetCurStageType(), StageType::TownStage);

    serve(versus(20));
    tap(sample::awaitOwnTurn(*this).roundBtn);
    UNTIL(!sent<NFMsg::KorSkillFinishReq>().empty());
    bool shown = false;
    combat().SetResultCallback([&shown] { shown = true; });
    EXPECT_FALSE(shown);
    sample::fightToEnd(*this);
    EXPECT_TRUE(shown);
    EXPECT_EQ(outcomes.size(), 1u);
    check();
}

TEST_F(CombatFlow, APlayedCardCostsItsMpOnce) {
    combat().StartCombat(sample::clientCombat(player(), testFight), heroes());
    const BattleFieldController& field = BattleFieldController::Inst();
    UNTIL(opened<BattleWindow>() && combat().LocalCombat()->combatRound == 2);
    const_cast<Korvane::KorCombat*>(combat().LocalCombat())->FindPlayer(player01)->mp = 6;
    BattleFieldController::Inst().RefreshMp(6);
    sample::playCard(*this);
    const int left = combat().LocalCombat()->FindPlayer(player01)->mp;
    ASSERT_GT(left, 0);
    for (; combat().IsInBattlePerform(); frames()) ASSERT_EQ(field.ownerMp, left);
}

TEST_F(CombatFlow, WhoSurrendersSeesTheEndAtOnce) {
    serve(versus(1));
    UNTIL(combat().StateCtr()->CurrState() == BattleState::FreeBattle);
    frames(3);
    combat().GiveUp();
    frames(3);
    EXPECT_EQ(combat().StateCtr()->CurrState(), BattleState::BattleFinish);
    ASSERT_EQ(outcomes.size(), 1u);
    EXPECT_FALSE(outcomes[0].won);

    // A snapshot that was asked for earlier must not cancel the end.
    receive(NewKorCombatSync(*outcomes[0].combat));
    bool shown = false;
    combat().SetResultCallback([&shown] { shown = true; });
    UNTIL(shown);
    check();
}

TEST_F(CombatFlow, AClientThatHasFallenBehindAsksForASnapshot) {
    serve(versus(20));
    sample::awaitOwnTurn(*this);
    receive(NFMsg::KorTurnRoundAck{.combatID = combat().CombatID + 1, .teamid = player01, .round = 9});
    frames(2);
    EXPECT_TRUE(sent<NFMsg::KorCombatSyncReq>().empty());
    receive(NFMsg::KorTurnRoundAck{.combatID = combat().CombatID, .teamid = player01, .round = 9});
    frames(2);
    EXPECT_EQ(sent<NFMsg::KorCombatSyncReq>().size(), 1u);
    allowError("doesn't have two sides");
    receive(NFMsg::KorCombatSync{.combat = NFMsg::KorCombatInfo{}});
    sample::fightToEnd(*this);
    check();
}

TEST_F(CombatFlow, ABattleBeginsEvenIfTheConnectionIsCutDuringItsOpening) {
    serve(versus(20));
    window<BattleWindow>();
    seconds(1.4);
    server().sessions().front()->player = &player(player01 + 10000);  // so that what it sends next is lost
    seconds(0.5);
    sample::cutConnection(*this);
    sample::awaitOwnTurn(*this);
}

TEST_F(CombatFlow, AutoOutlastsALostConnectionBetweenPlayersToo) {
    serve(versus(20));
    const BattleWindow& screen = sample::awaitOwnTurn(*this);
    EXPECT_FALSE(screen.bAutoBattle);
    tap(screen.autoBtn);
    UNTIL(screen.bAutoBattle);
    sample::cutConnection(*this);
    UNTIL(!sent<NFMsg::KorCombatSyncReq>().empty());
    seconds(1);
    EXPECT_TRUE(screen.bAutoBattle);
}

TEST_F(CombatFlow, AnotherBattleWhileOneIsOpenLeadsToTheSignIn) {
    serve(versus(20));
    sample::awaitOwnTurn(*this);
    const std::int64_t first = combat().CombatID;
    serve(versus(19));
    UNTIL(seesNotice(43));
    EXPECT_EQ(combat().CombatID, first);
}

TEST_F(CombatFlow, AReplayAndABattlesEndGiveWayToTheNextBattle) {
    PlayReplay(ReplayHost::GameServer, sample::playOut(server(), player(), versus(20)).replay, ReplayKind::Arena);
    UNTIL(opened<BattleWindow>() && combat().IsRePlay());
    serve(versus(20));
    sample::awaitOwnTurn(*this);
    sample::fightToEnd(*this);
    serve(versus(19));
    sample::awaitOwnTurn(*this);
    EXPECT_FALSE(seesNotice(43));
}

TEST_F(CombatFlow, ABattleThatTheServerCannotStartLeadsBackToTheCity) {
    serve(versus(20));
    sample::fightToEnd(*this);
    combat().BattleClear();
    serve({.combat = versusPlayer, .first = sample::playerSide(player())});  // against nobody
    backInTheCity();
    check();
}

// The client asks how the battle stands just after its own last word has ended it.
TEST_F(CombatFlow, AnEndThatIsToldRightAfterALostConnectionIsShown) {
    bool shown = false;
    sample::fight(*server().sessions().front(), versus(20), [&shown](sample::Session&, const sample::Outcome&) {
        combat().SetResultCallback([&shown] { shown = true; });
    });
    sample::awaitOwnTurn(*this).SetTimeScale(int(BattleSpeed::Speed3));
    combat().SetAotoCombat(true);
    frames(3);  // the server has heard it
    for (int rounds = 0; !shown && !opened<ConfirmWindow>() && rounds < 20; ++rounds) {
        UNTIL(shown || opened<ConfirmWindow>() || combat().IsInBattlePerform());
        sample::cutConnection(*this);
        seconds(3);  // the round has been shown before there is a new one
    }
    EXPECT_TRUE(shown && !opened<ConfirmWindow>());
}

TEST_F(CombatFlow, AWatcherGetsTheWholeBattleAndNeverAnswers) {
    struct Watching {
        Watching() {
            BattleKindEntry(BattleType::test, [](BattleKind& kind) { kind.isViewer = [] { return true; }; });
        }
        ~Watching() {
            BattleKindEntry(BattleType::test, [](BattleKind& kind) { kind.isViewer = {}; });
        }
    } watching;
    sample::Fight others{testFight, sample::rivalSide(sample::rival(1)), sample::mobSide(testFight)};
    others.watched = true;
    serve(others);
    UNTIL(combat().StateCtr()->CurrState() == BattleState::FreeBattle);
    ASSERT_EQ(outcomes.size(), 1u);
    sample::fightToEnd(*this);
    EXPECT_TRUE(sent<NFMsg::KorRoundFinishReq>().empty() && sent<NFMsg::KorCombatSyncReq>().empty());
    combat().SetUseSkillFinish(true);  // his partner's time runs out
    frames(2);
    EXPECT_TRUE(sent<NFMsg::KorSkillFinishReq>().empty() && sent<NFMsg::KorAotoCombatReq>().empty());
    for (const auto& [id, share] : outcomes[0].hpShares(0)) {
        const BattleActor& shown = *BattleFieldController::Inst().GetBattleActor(id);
        EXPECT_EQ(shown.Hp * 10000 / shown.MaxHp, share) << id;
    }
    check();
}

TEST_F(CombatSignIn, JoinsTheBattleThatIsStillRunning) {
    sample::Session earlier(-1, server());
    earlier.player = &player();
    sample::fight(earlier,
                  {.combat = firstLevel, .first = sample::playerSide(player()), .second = sample::mobSide(firstLevel)},
                  [](sample::Session& session, const sample::Outcome& ended) {
                      session.send(NFMsg::AdventureCombatResultAck{.adventureId = 10101, .win = ended.won});
                  });
    signIn();
    EXPECT_EQ(GetCurStageType(), StageType::CombatStage);
    sample::fightToEnd(*this);
    window<AdventureEndWindow>();
    check();
}

// ---- Replays

TEST_F(CombatFlow, AReplayThatOpensNoBattleIsDropped) {
    PlayReplay(ReplayHost::Center, "unknown", ReplayKind::Peak);
    seconds(1);
    check();
    for (const char* text : {"", "#sKorCombat#", "sKorCombat ???", "sKorCombat CgA=", "sKorTurnRound CAE="}) {
        combat().StartCombatRePlay(text);
        EXPECT_FALSE(combat().IsRePlay() || combat().IsInCombat) << text;
    }
}

TEST_F(CombatFlow, AReplayIsSeenFromThePlayersSideAndCanBeLeft) {
    sample::Side own = sample::playerSide(player()), copy = own;
    copy.id = -player01;
    const sample::Side rival = sample::rivalSide(sample::rival(20)), mobs = sample::mobSide(firstLevel);
    const struct {
        sample::Side first, second;
        std::int64_t home;
    } cases[] = {{rival, own, player01}, {rival, copy, -player01}, {mobs, rival, rival.id}, {rival, mobs, rival.id}};
    for (const auto& one : cases) {
        const sample::Outcome past = sample::playOut(server(), player(), {firstLevel, one.first, one.second});
        PlayReplay(ReplayHost::GameServer, past.replay, ReplayKind::Arena);
        UNTIL(combat().StateCtr()->CurrState() == BattleState::FreeBattle);
        EXPECT_EQ(BattleFieldController::HomeTeam, one.home) << &one - cases;
        combat().RePlayExit();
        backInTheCity();
    }
    EXPECT_TRUE(sent<NFMsg::KorRoundFinishReq>().empty() && sent<NFMsg::KorCombatReadyReq>().empty());

    check();
}

TEST_F(CombatFlow, AReplayOpensOnlyForWhoWaitsForIt) {
    const sample::Outcome past = sample::playOut(server(), player(), versus(20));
    PlayReplay(ReplayHost::GameServer, past.replay, ReplayKind::Arena);
    combat().TestCombat(*TeamManager::Instance->GetFormationByIndex(1));
    sample::awaitOwnTurn(*this);
    EXPECT_TRUE(combat().LocalCombat() && !seesNotice(43));
}

// ---- Results

TEST_F(CombatFlow, AResultIsToldOnceAndOnlyWhereItWasFought) {
    int shown = 0, runs = 0;
    const auto result = [&shown] { ++shown; };
    const auto runEnds = [&runs] { ++runs; };
    combat().SetResultCallback(result);  // of a fight that was never shown
    serve(versus(20));
    combat().SetResultCallback(result);  // while its scene is loading
    EXPECT_EQ(shown, 0);
    sample::fightToEnd(*this);
    for (int answers = 0; answers < 2; ++answers) {
        combat().SetResultCallback(result);
        combat().SetResultCallback(runEnds);
        EXPECT_EQ(std::pair(shown, runs), std::pair(1, 1));
    }

    combat().BattleClear();  // the end window's "Again"
    combat().SetResultCallback([&shown] { ++shown; });
    combat().StartCombat(sample::clientCombat(player(), firstLevel), heroes());
    combat().SetResultCallback([&shown] { ++shown; });  // it has reported nothing yet
    UNTIL(opened<BattleWindow>());
    EXPECT_EQ(combat().LocalCombat()->winResult, Korvane::KorResult::none);
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    EXPECT_EQ(combat().CombatID, 0);
    backInTheCity();
    combat().SetResultCallback([&shown] { ++shown; });
    EXPECT_EQ(shown, 1);
}

struct CountedResult : BattleResultLocal {
    void OnReqBattleResult(const Korvane::KorCombat&) override { ++*requests; }
    std::shared_ptr<int> requests = std::make_shared<int>(0);
};

TEST_F(CombatFlow, AResultIsSentAgainUntilItIsAnsweredOrItsHandlerIsGone) {
    const auto decided =
        std::const_pointer_cast<Korvane::KorCombat>(sample::playOut(server(), player(), versus(20)).combat);
    const std::function<void(std::shared_ptr<CountedResult>&)> endings[] = {
        [](auto& handler) { handler->SetResultCallback([] {}); },
        [](auto& handler) { handler->CancelWaitResult(); },
        [](auto& handler) { handler.reset(); },
    };
    for (const auto& end : endings) {
        auto handler = std::make_shared<CountedResult>();
        const std::shared_ptr<int> requests = handler->requests;
        handler->OnBattleDecided(decided);
        seconds(11);  // its performance goes on
        handler->OnBattleFinish();
        handler->SetResultCallback({});
        seconds(21);
        EXPECT_EQ(*requests, 3);
        end(handler);
        seconds(21);
        EXPECT_EQ(*requests, 3);
    }
}

TEST_F(CombatFlow, WhoGetsNoAnswerToHisReportMayLeave) {
    combat().StartCombat(sample::clientCombat(player(), testFight), heroes());
    window<BattleWindow>();
    CountedResult handler;
    handler.OnBattleDecided(
        std::const_pointer_cast<Korvane::KorCombat>(sample::playOut(server(), player(), versus(20)).combat));
    handler.OnBattleFinish();
    until([this] { return seesNotice(3162); }, 60);
    EXPECT_EQ(*handler.requests, 1 + BattleResultLocal::repeatsAtMost);
    handler.SetResultCallback([] { ADD_FAILURE() << "he has been told that it is over"; });
    confirm();
    backInTheCity();
}

TEST_F(CombatFlow, WhoIsNeverToldTheResultOfTheServersFightMayLeave) {
    serve(versus(20));
    sample::awaitOwnTurn(*this);
    combat().QuerySoldierInfo(BattleFieldController::Inst().GetAliveActorSide(true).front()->ID);
    window("BattleActorWindow");
    GameNotice::ShowConfrimWindow(combat().Kind().surrenderNotice);
    combat().GiveUp();
    UNTIL(!opened("ConfirmWindow") && !opened("BattleActorWindow"));  // nothing lies over the end
    until([this] { return seesNotice(3162); }, 40);
    confirm();
    backInTheCity();
}

TEST_F(CombatFlow, ARefusedFightLeavesThePlayerWhereHeIs) {
    serve(versus(20));
    sample::fightToEnd(*this);
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    backInTheCity();
    tap("MainWindow/bag");
    receive(NFMsg::KorCombatErrorAck{});
    seconds(1);
    EXPECT_TRUE(opened("BagWindow"));
}

struct ReportedIds : BattleReporter<ReportedIds> {
    template <class Ack> void Report(const Ack&) { all.push_back(Ack::wireType.id); }
    std::vector<std::string> all;
};

TEST_F(CombatFlow, WhatTheEngineTellsAfterASpiritCardsDecisionIsLeftOut) {
    const auto decided =
        std::const_pointer_cast<Korvane::KorCombat>(sample::playOut(server(), player(), versus(20)).combat);
    ReportedIds ids;
    ids.actionCombatResult(*decided);
    ids.actionCombatRound(*decided, {});
    ids.actionCombatResult(*decided);
    EXPECT_THAT(ids.all, ElementsAre("sKorCombatResult"));
}

TEST_F(CombatFlow, APreEndCallbackRunsOnceWheneverItComes) {
    serve(versus(20));
    sample::awaitOwnTurn(*this);
    int early = 0, late = 0;
    combat().SetCallbackOnPreEnd([&early] { ++early; });
    EXPECT_EQ(early, 0);
    sample::fightToEnd(*this);
    EXPECT_EQ(early, 1);

    combat().BattleClear();
    serve(versus(20));
    sample::fightToEnd(*this);
    combat().SetCallbackOnPreEnd([&late] { ++late; });
    EXPECT_EQ(std::pair(early, late), std::pair(1, 1));
}

TEST_F(CombatFlow, StatisticsOfAPastFightComeFromTheServerWithThePlayerFirst) {
    combat().StartCombat(sample::clientCombat(player(), testFight), heroes(), true);
    sample::Fight defended = versus(20);
    std::swap(defended.first, defended.second);
    const sample::Outcome past = sample::playOut(server(), player(), defended);
    std::vector<std::int64_t> sides;
    const auto note = [&sides](const NFMsg::KorSettlementAck& ack) {
        for (const auto& team : ack.teams) sides.push_back(team.teamid);
    };
    combat().GetKorSettlementAck(note);
    combat().GetKorSettlementAck(note, past.id, int(BattleType::arena));
    receive(NFMsg::KorSettlementAck{.combatID = past.id + 1, .teams = {{.teamid = 7}}});  // asked for earlier
    frames(2);
    receive(past.statistics);  // nobody waits for this one
    EXPECT_THAT(sides, ElementsAre(player01, -1, player01, sample::rival(20).id));
}

// ---- Histories

TEST_F(CombatFlow, HistoriesAreReadRecordByRecord) {
    using SharesUtil::Serialize;
    CombatHistoryManamger& history = *CombatHistoryManamger::Instance;
    int changes = 0;
    for (auto* change :
         {&history.actionArenaHistoryChange, &history.actionMercenaryHistoryChange, &history.actionQueryFunGameHistory})
        change->listen([&changes] { ++changes; });

    const std::string fight = Serialize(NFMsg::MsgArenaHistory{.challenger = "Ann"});
    history.UpdateArenaHistory("7|" + fight + "|1&8|???|0&&9|" + fight + "&10|" + fight + "|0");
    ASSERT_EQ(history.GetArenaHistoryList().size(), 2u);
    EXPECT_EQ(history.GetArenaHistory("7")->msg.flag, 1);
    EXPECT_EQ(history.GetArenaHistory("10")->msg.challenger, "Ann");

    const auto at = [](int time) { return Serialize(NFMsg::FunGameHistroyRecord{.time = time}); };
    history.UpdateFunGameHistory(at(10) + "&" + at(30) + "&" + at(20));
    EXPECT_EQ(history.GetFunGameHistoryList().at(0)->time, 30);
    EXPECT_EQ(history.GetFunGameHistoryList().at(2)->time, 10);

    history.UpdateMercenaryHistory("4|\"" + Serialize(NFMsg::MsgMercenaryHistory{.teamLevel = 6}) + "\"|more");
    const MercenaryHistoryData run = *history.GetMercenaryHistoryList().at(0);
    EXPECT_EQ(run.msg.teamLevel, 6);
    history.DeleteMercenaryHistory(run);
    history.DeleteMercenaryHistory(run);
    EXPECT_EQ(changes, 4);

    history.UpdateArenaHistory("0");
    EXPECT_TRUE(history.GetArenaHistoryList().empty());
    EXPECT_EQ(changes, 5);

    std::string details;
    history.actionQueryHistory.listen([&details](const std::string& id, const auto& team, const auto* statistics) {
        details += engine::join(id, ":", team.at(0).configID, statistics ? "+ " : " ");
    });
    std::string team;
    const NFMsg::MsgHistoryPartner hero{.configID = 1001};
    wire::appendRow(team, hero.wireType, &hero);
    for (const std::string& third : {std::string(), std::string("|0"), "|" + Serialize(NFMsg::KorSettlementAck{})})
        history.UpdateHistoryPartners("7|" + wire::toBase64(team) + third);
    EXPECT_EQ(details, "7:1001 7:1001 7:1001+ ");
}

}  // namespace
}  // namespace game
