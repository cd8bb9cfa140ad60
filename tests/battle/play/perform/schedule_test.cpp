#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/moves/move_nodes.h"
#include "battle/play/perform/moves/teleport_nodes.h"
#include "battle/play/perform/nodes/hit_damage_node.h"
#include "core/game_setting.h"
#include "engine/scene/tween.h"
#include "tests/battle/play/shows/field.h"

namespace game::shows {
namespace {

using Korvane::KorMoveFlag;
using testing::ElementsAre;

constexpr int freeCell = 12, otherFreeCell = 22, farCell = 39;

NFMsg::BattleAction moveOf(Fighter who, int cell, KorMoveFlag flag, std::vector<int> path = {}) {
    return {.move = NFMsg::MsgActionMove{
                .soldier = who, .soldierDir = -1, .targerPos = cell, .moveFlag = int(flag), .path = path}};
}

NFMsg::MsgKorDamage blowOn(Fighter target, int hp) { return {.targeter = target, .attacker = user, .hp = hp}; }

struct PerformSchedule : OnField {
    ~PerformSchedule() override { BattleFormationHelper::isHomeCourt = true; }
    Seen playActions(ActionList actions) {
        Owned<BattleQueueNode> queue = BattleQueueNode::Get();
        schedule.AddActionListNode(actions, *queue);
        Seen seen = play(std::move(queue));
        EXPECT_EQ(seen.result, ActionResult::Success);
        return seen;
    }
    // In the registry and to the eye, once nothing moves any more.
    testing::AssertionResult standsOn(Fighter who, int index) {
        seconds(1.5);
        const BattleActor& one = actor(who);
        if (one.RawPos != index || field.GetActorByPos(index) != &one)
            return testing::AssertionFailure() << "on " << one.RawPos;
        if (glm::distance(one.Model()->position(), cell(index)) > 0.02f)
            return testing::AssertionFailure() << "model elsewhere";
        if (!one.Model()->active() || !engine::near(one.Model()->localScale(), one.ScaleVector()))
            return testing::AssertionFailure() << "hidden or shrunk";
        return testing::AssertionSuccess();
    }
};

TEST_F(PerformSchedule, EveryKindOfMoveEndsOnItsCellWithAndWithoutEffects) {
    using enum KorMoveFlag;
    for (const bool skip : {false, true})
        for (const KorMoveFlag flag :
             {move, jump, transfer, jitui, chongfeng, jifei, chetui, transferTwo, youhunmove, KorMoveFlag(77)}) {
            GameSetting::IsEffectSkip = skip;
            lineUp();
            playActions({moveOf(user, otherFreeCell, flag, {freeCell, 16})});
            EXPECT_TRUE(standsOn(user, otherFreeCell)) << int(flag) << " skip " << skip;
        }
    play(BattleDrillGroundNode(actor(user), freeCell));
    EXPECT_TRUE(standsOn(user, freeCell));
    check();
}

TEST_F(PerformSchedule, AFighterLeavesTheFieldAndComesBack) {
    EXPECT_THAT(playActions({moveOf(user, -1, KorMoveFlag::transfer)}).end, about(1));
    EXPECT_FALSE(actor(user).Model()->active());
    EXPECT_EQ(field.GetActorByPos(7), nullptr);
    EXPECT_THAT(playActions({moveOf(user, freeCell, KorMoveFlag::transfer)}).end, about(1));
    EXPECT_TRUE(standsOn(user, freeCell));
}

TEST_F(PerformSchedule, AMoveEndsWhateverBecomesOfItsModel) {
    const std::pair<const char*, std::function<void(BattleActor&)>> mishaps[] = {
        {"hidden", [](BattleActor& one) { one.ShowActor(false); }},
        {"exchanged", [](BattleActor& one) { one.DoModelChange(true, nullptr, 1002, 1002); }},
        {"stopped", [](BattleActor& one) { one.OwnerActor()->StopMotions(); }},
    };
    for (const auto& [what, mishap] : mishaps)
        for (NodePtr (*make)(BattleActor&, int) :
             {BattleJumpNode, BattleDashNode, BattleAnimFlyNode, BattleDrillGroundNode}) {
            lineUp();
            bool happened = false;
            const Seen seen = play(make(actor(user), farCell), [&, &mishap = mishap](float now) {
                if (now > 0.1f && !std::exchange(happened, true)) mishap(actor(user));
            });
            EXPECT_TRUE(HasEnded(seen.result)) << what;
            actor(user).ShowActor(true);
            EXPECT_TRUE(standsOn(user, farCell)) << what;
            // Four cells at the usual speed: none of its own has stayed.
            const float way = glm::distance(cell(farCell), cell(19));
            EXPECT_THAT(play(BattleMoveNode(actor(user), 19)).end, testing::FloatNear(way / 4, 0.1f)) << what;
        }
}

TEST_F(PerformSchedule, AJumpThatAPushReplacesEnds) {
    const Seen seen = play(Parallel(BattleJumpNode(actor(user), farCell),
                                    Sequence(WaitGameTimeNode(0.2f), BattleBackNode(actor(user), freeCell))));
    EXPECT_EQ(seen.result, ActionResult::Success);
    EXPECT_TRUE(standsOn(user, freeCell));
}

TEST_F(PerformSchedule, ATeleportEndsTheMoveUnderWay) {
    using enum KorMoveFlag;
    for (const KorMoveFlag earlier : {move, jump, jitui, chongfeng, jifei, chetui}) {
        lineUp();
        playActions({moveOf(user, farCell, earlier), moveOf(user, freeCell, transfer)});
        EXPECT_TRUE(standsOn(user, freeCell)) << int(earlier);
    }
}

TEST_F(PerformSchedule, AWalkWaitsUntilItsCellIsFree) {
    const Seen seen =
        play(Parallel(BattleMoveNode(actor(user), 17), Sequence(WaitGameTimeNode(2), BattleBackNode(actor(near), 18))),
             [this](float now) { EXPECT_TRUE(now > 1.9f || actor(user).RawPos == 7); });
    EXPECT_EQ(seen.result, ActionResult::Success);
    EXPECT_TRUE(standsOn(user, 17));
}

TEST_F(PerformSchedule, AnExchangeTakesTheCellsOfItsOwnMomentAndKeepsTheSizes) {
    actor(far).DoModelScaleChange(1.5f, true, 0);
    frames(2);
    playActions({moveOf(far, otherFreeCell, KorMoveFlag::move), moveOf(user, freeCell, KorMoveFlag::move),
                 moveOf(user, otherFreeCell, KorMoveFlag::changepos),
                 moveOf(user, freeCell, KorMoveFlag::nochangepos)});
    EXPECT_TRUE(standsOn(user, otherFreeCell));
    EXPECT_TRUE(standsOn(far, freeCell));

    playActions({moveOf(user, farCell, KorMoveFlag::changepos)});  // with nobody
    EXPECT_TRUE(standsOn(user, farCell));
}

TEST_F(PerformSchedule, ATeleportThatIsCancelledLeavesItsFighterInSight) {
    NodePtr teleport = BattleTeleportNode(actor(user), freeCell);
    for (int i = 0; i < 10; ++i, frames()) teleport->RunNode();
    teleport.reset();
    EXPECT_TRUE(standsOn(user, freeCell));
}

TEST_F(PerformSchedule, AnAbilityThatRidesAlongHitsOnce) {
    constexpr int ridesAlong = 1;
    const NFMsg::BattleAction rider{.ability = NFMsg::MsgActionAbility{.soldier = user,
                                                                       .abilityId = ridesAlong,
                                                                       .damages = {blowOn(near, 20), blowOn(far, 3)},
                                                                       .effectReleasePos = -1}};
    // A swing, an arrow, a lightning, a lightning at once, and a skill at a cell; with and without damages of their
    // own.
    for (const int action : {22, 3, 6, 19, -22})
        for (const int own : {100, 0}) {
            lineUp();
            SkillData& skill = const_cast<SkillData&>(*row<SkillData>(101));
            skill.actionID = std::abs(action);
            NFMsg::MsgActionAttack attack{
                .soldier = user, .targeter = near, .skillId = 5, .skillCfgId = 101, .actions = {rider}};
            if (own) attack.damages = {blowOn(near, own)};
            if (action < 0) attack.effectReleasePos = {-1, 17};
            playActions({{.attack = attack}});
            EXPECT_EQ(actor(near).Hp, fullHp - own - 20) << action;
            EXPECT_EQ(actor(near).mTallybook.hp(), actor(near).Hp) << action;
            EXPECT_EQ(actor(far).Hp, fullHp - 3) << action;
        }
    check();
}

TEST_F(PerformSchedule, AFighterIsCreatedOnceAndBeforeItIsHit) {
    BattleFormationHelper::isHomeCourt = false;
    const NFMsg::BattleAction summon{
        .create = NFMsg::MsgActionCreate{.soldier = far, .creaters = {soldierOn(otherFreeCell + 1, newcomer)}}};
    playActions({{.attack = NFMsg::MsgActionAttack{
                      .soldier = user, .targeter = far, .damages = {blowOn(newcomer, 30)}, .actions = {summon}}}});
    EXPECT_EQ(actor(newcomer).Hp, fullHp - 30);
    EXPECT_FALSE(actor(newcomer).IsMyTeam);
    EXPECT_TRUE(standsOn(newcomer, BattleFormationHelper::HomeCourtPos(otherFreeCell + 1)));
    EXPECT_THAT(field.logicPosTab, ElementsAre(otherFreeCell + 1));  // as the engine numbers it
}

// The record shows it as the trap has left it.
TEST_F(PerformSchedule, ANewcomerIsHurtOnceByTheTrapItLandsOn) {
    auto trapped = soldierOn(otherFreeCell, newcomer);
    trapped.hp = 300;
    const NFMsg::BattleAction trap{.attack = NFMsg::MsgActionAttack{.damages = {blowOn(newcomer, 700)},
                                                                    .effectReleasePos = {otherFreeCell},
                                                                    .effectID = 705}};
    playActions({{.create = NFMsg::MsgActionCreate{.soldier = far, .creaters = {trapped}, .actions = {trap}}}});
    EXPECT_EQ(actor(newcomer).Hp, 300);
    EXPECT_TRUE(standsOn(newcomer, otherFreeCell));
}

TEST_F(PerformSchedule, ARevivalWaitsForTheBlowThatKills) {
    constexpr int arrows = 102;
    auto revived = soldierOn(30, aside);
    revived.hp = 300;
    playActions({{.attack = NFMsg::MsgActionAttack{.soldier = user,
                                                   .targeter = aside,
                                                   .skillId = 5,
                                                   .skillCfgId = arrows,
                                                   .damages = {blowOn(aside, fullHp)}}},
                 {.create = NFMsg::MsgActionCreate{
                      .soldier = far, .creaters = {revived}, .creattype = int(Korvane::CreatType::fuhuo)}}});
    EXPECT_TRUE(actor(aside).IsActive());
    EXPECT_EQ(actor(aside).Hp, 300);
    EXPECT_TRUE(standsOn(aside, 30));
}

TEST_F(PerformSchedule, AnEggShowsTheShellThatIsRecordedUnderItsDeadParent) {
    const int shell = LoaderManager::Instance->GetAllConfigData<BuffData>()[0].id;
    const NFMsg::MsgKorDamage laid{.targeter = near, .buffs = {{.buffId = 77, .buffCfgId = shell, .buffCount = 1}}};
    for (const bool parentDies : {true, false}) {
        lineUp();
        playActions(
            {{.attack =
                  NFMsg::MsgActionAttack{
                      .soldier = user, .targeter = near, .damages = {blowOn(near, parentDies ? fullHp : 1)}}},
             {.create = NFMsg::MsgActionCreate{
                  .soldier = near, .creaters = {soldierOn(parentDies ? 17 : 12, newcomer)}, .damages = {laid}}}});
        const BattleBuffs& shown = actor(parentDies ? newcomer : near).mBuffTab;
        ASSERT_EQ(shown.size(), 1u) << parentDies;
        EXPECT_EQ(shown[0].ID, 77);
    }
}

TEST_F(PerformSchedule, WhateverADeadFighterSetsOffIsSeen) {
    const auto expectSeen = [this](const NFMsg::BattleAction& action, std::string_view what, int id) {
        lineUp();
        actor(user).SetDying();
        actor(user).DeadEnd();
        playActions({action});
        seconds(1.5);
        EXPECT_EQ(std::pair(actor(near).Hp, actor(far).RawPos), std::pair(fullHp - 100, -1)) << what << " " << id;
    };
    const std::vector damages{blowOn(near, 100)};
    const ActionList banishment{moveOf(far, -1, KorMoveFlag::transfer)};
    for (const SkillData& card : LoaderManager::Instance->GetAllConfigData<SkillData>())
        expectSeen(
            {.attack =
                 NFMsg::MsgActionAttack{
                     .soldier = user, .skillId = 5, .skillCfgId = card.id, .damages = damages, .actions = banishment}},
            "card", card.id);
    for (const AbilityData& ability : LoaderManager::Instance->GetAllConfigData<AbilityData>())
        expectSeen({.ability = NFMsg::MsgActionAbility{.soldier = user,
                                                       .abilityId = ability.id,
                                                       .damages = damages,
                                                       .effectReleasePos = -99,
                                                       .actions = banishment}},
                   "ability", ability.id);
}

TEST_F(PerformSchedule, OnlyABlowThatMayKillEndsInADeath) {
    const struct {
        KorDamageFlag flag;
        KorDamageFlag2 flag2;
        int hp, cap;
        bool stays;
    } cases[] = {
        {{}, {}, 0, 0, false},
        {KorDamageFlag::busi, {}, 0, 0, true},
        {KorDamageFlag::sidou, {}, 0, 0, true},
        {{}, KorDamageFlag2::lingti, 1, 0, true},
        {{}, KorDamageFlag2::xishou, fullHp, 0, true},
        {{}, KorDamageFlag2::shangzhi, fullHp, fullHp, true},
        {KorDamageFlag::busi, KorDamageFlag2::tunshi, 0, 0, false},
    };
    for (const auto& one : cases) {
        lineUp();
        EXPECT_EQ(play(HitDamageNode(actor(near), fullHp, int(one.flag), int(one.flag2), {})).result,
                  ActionResult::Success);
        EXPECT_EQ(std::tuple(actor(near).Hp, actor(near).HpCap, actor(near).IsActive()),
                  std::tuple(one.hp, one.cap, one.stays))
            << int(one.flag) << " " << int(one.flag2);
    }
}

TEST_F(PerformSchedule, ACountDownWithoutRoundsLeavesAllCellsAlone) {
    field.CreateMapField(0, 0, int(Korvane::KorMapBombGirdType::yinbaobomb), 0, 3);
    BattleDamage damage;
    damage.mapRound = {{.pos = 5, .round = 0}, {.pos = 0, .round = 0}};
    play(schedule.PerformDamage(0, damage));
    EXPECT_EQ(field.GetMapGrid(0)->leftRound, 3);
}

}  // namespace
}  // namespace game::shows
