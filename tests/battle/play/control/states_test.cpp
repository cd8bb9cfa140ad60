#include <gmock/gmock.h>

#include "battle/play/control/battle_msg_filter_queue.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/history/battle_debug_recorder.h"
#include "core/event_bus.h"
#include "core/generator_type.h"
#include "engine/base/clock.h"
#include "schema/battle.wire.h"

namespace game {
namespace {

TEST(CombatStates, WaitWithTheirWorkUntilTheFieldIsFree) {
    bool busy = true;
    std::string trace;
    BattleStateCtr states([&busy] { return busy; });
    EventListener events;
    events.RegisterEvent(GeneratorType::BattleState, [&trace](BattleState state) { trace += char('0' + int(state)); });
    const auto work = [&](char name, bool performs) {
        states.AppendMsgHandle([&, name, performs] { trace += name, busy = busy || performs; });
    };

    work('a', false);  // no state waits
    states.EnqueueState(BattleState::UseSkill);
    work('b', false);
    states.EnqueueState(BattleState::UseSkill);
    states.EnqueueState(BattleState::RoundEnd);
    work('c', true);
    work('d', false);
    states.EnqueueState(BattleState::FreeBattle);
    work('e', true);
    EXPECT_EQ(trace, "a");
    for (const char* expected : {"a1b4cd", "a1b4cd3e"}) {
        busy = false;
        states.FinishState();
        EXPECT_EQ(trace, expected);
    }
    states.Finish();
    work('f', false);
    EXPECT_EQ(trace, "a1b4cd3e");
}

TEST(CombatStates, TellWhenTheClientIsTooFarBehind) {
    using enum BattleState;
    const struct {
        BattleState performed;
        int performedRound, round;
        bool behind;
    } cases[] = {{UseSkill, 3, 3, false}, {UseSkill, 3, 4, true}, {FreeBattle, 3, 4, false}, {FreeBattle, 3, 5, true},
                 {UseSkill, 0, 1, false}, {UseSkill, 0, 2, true}, {Init, 0, 5, false},       {BattleFinish, 1, 5, false}};
    BattleStateCtr states([] { return false; });
    for (const auto& one : cases) {
        states.LogPerformState(one.performed, one.performedRound);
        EXPECT_EQ(states.CheckPerformState(EnemyUseSkill, one.round), one.behind) << &one - cases;
    }
}

TEST(CombatStates, RefuseTheSameAutoChoiceForFiveSeconds) {
    engine::clock().useTestClock();
    BattleStateCtr states([] { return false; });
    EXPECT_TRUE(states.ChangeAutoBattle(true));
    EXPECT_TRUE(states.ChangeAutoBattle(false));
    engine::clock().advance(4.9);
    EXPECT_FALSE(states.ChangeAutoBattle(false));
    engine::clock().advance(0.2);
    EXPECT_TRUE(states.ChangeAutoBattle(false));
}

TEST(CombatHoldQueue, DeliversEachMessageOnceAndInOrder) {
    BattleMsgFilterQueue queue;
    std::string trace;
    const auto route = [&](char name) { queue.RouterCallback([&trace, name] { trace += name; }); };
    queue.DoBlock();
    route('x');
    queue.Reset();
    route('a');
    queue.DoBlock();
    route('b');
    route('c');
    EXPECT_EQ(trace, "a");
    queue.TryUnBlock();
    queue.TryUnBlock();
    route('d');
    EXPECT_EQ(trace, "abcd");
}

TEST(CombatRecorder, TurnsJsonIntoAReplayText) {
    const NFMsg::KorCombatRoundAck round{.combatID = 5000000000, .infos = {{.rounder = -3, .actionStrs = {"0", "CAE="}}}};
    NFMsg::KorCombatAck opening;
    opening.combat.edit().teams = {{.id = 1, .players = {{.name = "Ann", .aoto = true}}}};
    EXPECT_EQ(BattleDebugRecorder::Json2Msg(R"(#sKorCombat {"combat":{"teams":[{"id":1,"players":[{"name":"Ann","aoto":true}]}]}})"
                                            R"(#sKorAoto {}#sKorCombatStart#)"
                                            R"(sKorCombatRound {"combatID":5000000000,"infos":[{"rounder":-3,"actionStrs":["0","CAE="]}]})"),
              wire::Serialize(opening) + '#' + wire::Serialize(round) + '#');
}

}  // namespace
}  // namespace game
