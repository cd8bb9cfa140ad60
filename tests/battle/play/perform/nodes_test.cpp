#include <gmock/gmock.h>

#include "battle/play/perform/action_tree.h"
#include "battle/play/perform/battle_hurt_record.h"
#include "battle/play/perform/hurt_data.h"
#include "core/timers.h"
#include "engine/base/clock.h"

namespace game {
namespace {

using testing::ElementsAre;

// Notes when it begins, and ends after so many steps.
class Probe : public PerformNode {
public:
    Probe(std::string& trace, char name, int steps = 1, ActionResult end = ActionResult::Success)
        : trace_(trace), name_(name), steps_(steps), end_(end) {}
    std::function<void()> callback() {
        return weak([this] { trace_ += '!'; });
    }
    std::function<void()> onReset;

private:
    void OnEnter() override { trace_ += name_; }
    ActionResult OnExcute() override { return --steps_ > 0 ? ActionResult::Running : end_; }
    void ResetData() override {
        if (onReset) onReset();
    }
    std::string& trace_;
    char name_;
    int steps_;
    ActionResult end_;
};

struct PerformNodes : testing::Test {
    PerformNodes() {
        engine::clock().useTestClock();
        tick();
    }
    ~PerformNodes() override { engine::clock().timeScale = 1; }
    static void tick() {
        engine::clock().advance(0.125);
        engine::clock().nextFrame();
    }
    Owned<Probe> probe(char name, int steps = 1, ActionResult end = ActionResult::Success) {
        return NodePool::GetNode<Probe>(trace, name, steps, end);
    }
    // What began in each frame, a dot after each.
    std::string played(NodePtr node) {
        trace.clear();
        for (int frame = 0; frame < 40; ++frame, tick()) {
            const ActionResult result = node->RunNode();
            trace += '.';
            if (HasEnded(result)) return trace + (result == ActionResult::Success ? "" : " failed");
        }
        return trace + " never ends";
    }
    std::string trace;
};

TEST_F(PerformNodes, ContainersLoseNoFrameAndGoOnAfterAFailure) {
    const int before = NodePool::NodesOut();
    EXPECT_EQ(played(Sequence(probe('a'), probe('b', 1, ActionResult::Failure), NodePtr(), probe('c', 2), probe('d'))),
              "abc.d.");
    EXPECT_EQ(played(Parallel(probe('a', 3), probe('b'), Sequence(probe('c', 2), probe('d')))), "abc.d..");
    EXPECT_EQ(played(SequenceNode::AppandSequence(Parallel(probe('a', 2)), probe('b'))), "a.b.");
    EXPECT_EQ(played(ParallelNode::AppandParallel(Parallel(probe('a', 2)), probe('b'))), "ab..");
    EXPECT_EQ(NodePool::NodesOut(), before);
}

TEST_F(PerformNodes, OnlyAGameTimeWaitFollowsTheBattleSpeed) {
    engine::clock().timeScale = 2;
    EXPECT_EQ(played(WaitGameTimeNode(0.5f)), "...");
    EXPECT_EQ(played(WaitTimeNode(0.5f)), ".....");
}

TEST_F(PerformNodes, TheTextsOfOneFighterKeepUpWithTheBattleSpeed) {
    for (const float speed : {1.0f, 4.0f}) {
        engine::clock().timeScale = speed;
        std::vector<float> shownAt;  // game seconds after the blows
        const double begin = engine::clock().time();
        HurtQueue texts([&](BattleActor*, const HurtData&) { shownAt.push_back(engine::clock().time() - begin); });
        for (int blow = 0; blow < 3; ++blow) texts.EnqueueShow(nullptr, {});
        for (int frame = 0; frame < 100; ++frame) {
            engine::clock().advance(0.005);
            engine::clock().nextFrame();
            TimerManager::Tick();
        }
        EXPECT_THAT(shownAt, ElementsAre(0, testing::FloatNear(0.15f, 0.03f), testing::FloatNear(0.3f, 0.03f)));
    }
}

TEST_F(PerformNodes, ACallbackEndsWithItsNodeEvenWhileThatTidiesUp) {
    Owned<Probe> node = probe('a');
    const std::function<void()> late = node->callback();
    late();
    node->onReset = late;
    node.reset();
    const Owned<Probe> next = probe('b');  // may well get the same memory
    late();
    EXPECT_EQ(trace, "!");
}

TEST_F(PerformNodes, AQueueStartsEntriesInOrderWhenTheirClaimsAreFree) {
    const struct {
        const char* why;
        Claim a, b, c;
        const char* expected;
    } cases[] = {
        {"apart", {{1}}, {{2}}, {{3}}, ".abc..."},
        {"the same fighter; the third may not overtake", {{1}}, {{1}}, {{3}}, ".a...bc."},
        {"the same cell", {{1}, {5}}, {{2}, {5}}, {{3}}, ".a...bc."},
        {"fighter 0 and cell 0 are nobody's", {{0}, {0}}, {{0}, {0}}, {{3}}, ".abc..."},
        {"a push doesn't wait", {{1}}, {.actors = {1}, .notWait = true}, {{3}}, ".abc..."},
        {"but for the lock", {.actors = {1}, .lockNext = 0.5f}, {.actors = {1}, .notWait = true}, {{3}}, ".a....bc."},
    };
    for (const auto& one : cases) {
        Owned<BattleQueueNode> queue = BattleQueueNode::Get();
        queue->Add(probe('b'), one.b);
        queue->Add(probe('c'), one.c);
        queue->Insert(probe('a', 3), one.a);
        EXPECT_EQ(played(std::move(queue)), one.expected) << one.why;
    }
}

TEST_F(PerformNodes, TheRootChainsBehindAQueueAndLetsItsCallbackStartNewWork) {
    ThingNode root;
    const auto runOut = [&] {
        for (int frame = 0; frame < 20 && !root.CompleteThing(); ++frame) root.OnExcute();
    };
    Owned<BattleQueueNode> queue = BattleQueueNode::Get();
    queue->Add(probe('a', 2));
    root.ExecuteNode(std::move(queue), [this] { trace += '1'; });
    root.ExecuteNode(probe('b'), [&] { root.ExecuteNode(probe('c', 2), [this] { trace += '2'; }); });
    runOut();
    EXPECT_EQ(trace, "abc2");

    trace.clear();
    root.ExecuteNode(probe('d', 9), {});
    root.ExecuteNode(probe('e', 2, ActionResult::Failure), {});  // in its place
    runOut();
    EXPECT_EQ(trace, "de");
}

// ---- Records

NFMsg::MsgKorDamage blow(std::int64_t target, int hp, KorDamageFlag flag = {}) {
    return {.targeter = target, .hp = hp, .damageFlag = int(flag)};
}

std::string undying(const DamageList& damages) {
    std::string marks;
    for (const BattleDamage& damage : damages) marks += damage.Has(KorDamageFlag::busi) ? 'x' : '-';
    return marks;
}

std::vector<int> valuesOf(const DamageList& damages) {
    std::vector<int> values;
    for (const BattleDamage& damage : damages) values.push_back(damage.hp);
    return values;
}

TEST(PerformRecords, NoBlowBeforeARebirthOrALastStandShowsADeath) {
    DamageList damages = BattleDamage::ModifyDamages({blow(1, 9), blow(2, 9), blow(1, -5), blow(1, -100, KorDamageFlag::fuhuo),
                                                      blow(1, 9), blow(3, 9), blow(3, 1, KorDamageFlag::sidou), blow(2, 9)});
    EXPECT_EQ(undying(damages), "x----x--");
    BattleDamage::ModifyLastDeadDamages(damages);
    EXPECT_EQ(undying(damages), "xx---x--");
}

TEST(PerformRecords, SomeDamagesShowAheadOfTheOthers) {
    DamageList damages = BattleDamage::ModifyDamages({blow(1, 1), blow(1, 2, KorDamageFlag::bianshen),
                                                      blow(1, 3, KorDamageFlag::zheyi), blow(2, 4, KorDamageFlag::suming)});
    EXPECT_THAT(valuesOf(BattleDamage::GetDamageFilter(damages, BattleDamage::PreActionDamageFlag, 1)), ElementsAre(4));
    EXPECT_THAT(valuesOf(BattleDamage::GetDamageFilterExcept(damages, BattleDamage::PreActionDamageFlag, 1)),
                ElementsAre(1, 2, 3));
    EXPECT_THAT(valuesOf(BattleDamage::SplitPreDamage(damages)), ElementsAre(2));
    damages.emplace_back(blow(2, 5, KorDamageFlag::yichang));
    EXPECT_THAT(valuesOf(BattleDamage::SplitPreDamage(damages)), ElementsAre(1, 3, 4, 5));
    EXPECT_TRUE(damages.empty());
}

TEST(PerformRecords, ActionsClaimWhomTheyHappenToAtAnyDepth) {
    const NFMsg::BattleAction summon{.create = NFMsg::MsgActionCreate{.soldier = 2, .creaters = {{.soldierID = 7}}}};
    const NFMsg::BattleAction counter{.attack = NFMsg::MsgActionAttack{.soldier = 2, .targeter = 8, .skillCfgId = 7001}};
    const NFMsg::BattleAction push{
        .move = NFMsg::MsgActionMove{.soldier = 3, .targerPos = 12, .damages = {blow(4, 1)}, .path = {0, 11}, .actions = {counter}}};
    ActionList actions{{.attack = NFMsg::MsgActionAttack{.soldier = 1, .targeter = 2, .actions = {summon}}}, push};

    Claim plain, withMovers;
    ClaimActions(actions, plain);
    ClaimActions(actions, withMovers, true);
    EXPECT_THAT(std::vector(plain.actors.begin(), plain.actors.end()), ElementsAre(2, 7, 4));
    EXPECT_THAT(std::vector(withMovers.actors.begin(), withMovers.actors.end()), ElementsAre(2, 7, 4, 3, 8));
    EXPECT_THAT(std::vector(plain.cells.begin(), plain.cells.end()), ElementsAre(12, 11));

    BattleHurtRecord record;
    record.UpdateActions(actions);
    EXPECT_EQ(record.GetTargetSoldier(1), 2);
    EXPECT_EQ(record.GetHurtSoldier(2), 1);
    EXPECT_EQ(record.GetTargetSoldier(2), 0);

    EXPECT_EQ(RemoveCreateActionNode(actions, GetCreateActionNode(actions).at(0))->create->soldier, 2);
    EXPECT_TRUE(GetCreateActionNode(actions).empty());
}

}  // namespace
}  // namespace game
