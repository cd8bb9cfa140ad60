// The skills and abilities that have a choreography of their own: that each one ends, and when its hits are seen.
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/shows/field.h"
#include "core/game_setting.h"
#include "engine/scene/world.h"

namespace game::shows {
namespace {

using testing::ElementsAre;

// Ids of rows in the skill table. Some tests also pass them as helpParam2, by which those skills
// recognise their own records.
enum Skill {
    line = 111,
    bounce = 113,
    hook = 123,
    returnBullet = 124,
    eightLines = 125,
    illusion = 130,
    swords = 131,
    areaStrike = 161,
    dash = 162,
    demonTime = 163,
    wheel = 164,
    burn = 165,
    chasingSwords = 166,
    flask = 167,
    blade = 168,
    thunderPath = 169,
    sector = 170,
    fan = 171,
    wave = 172,
};
// Ability ids overlap with skill ids: 161 is curvedShots here and areaStrike above. An id alone
// therefore doesn't identify a cast, and Cast carries isAbility with it.
enum Ability {
    extraShots = 6,
    volleys = 20,
    chainLightning = 112,
    curvedShots = 161,
    lead = 162,
    rebirth = 163,
    fireRing = 30013
};

NFMsg::BattleAction moveOf(Fighter who, int to) {
    NFMsg::BattleAction action;
    action.move = NFMsg::MsgActionMove{
        .soldier = who, .soldierDir = -1, .targerPos = to, .moveFlag = int(Korvane::KorMoveFlag::jitui)};
    return action;
}

// The new fighter goes to cell 12, which lineUp leaves free, between user and near.
NFMsg::BattleAction creationOf(Korvane::CreatType type) {
    NFMsg::BattleAction action;
    action.create =
        NFMsg::MsgActionCreate{.soldier = user, .creaters = {soldierOn(12, newcomer)}, .creattype = int(type)};
    return action;
}

struct Cast {
    int id;
    bool isAbility = false;
    bool givesUp = false;  // without a user that can act, nothing of it is shown
};
// GoogleTest finds this by its name and uses it to print the parameter, so a failure says "skill
// 113" instead of raw bytes.
void PrintTo(const Cast& cast, std::ostream* to) { *to << (cast.isAbility ? "ability " : "skill ") << cast.id; }

struct ShowsEveryCast : OnField, testing::WithParamInterface<Cast> {
    // Plays one cast on a fresh field. The nodes in use are counted before the build and again
    // after play() has released the cast, so a node that doesn't return to the pool fails the
    // test.
    Seen cast(const DamageList& damages, const std::function<void(float)>& eachFrame = {}) {
        lineUp();
        const int before = NodePool::NodesOut();
        const auto build = [&] {
            const ActionList push{moveOf(aside, 35)};
            return GetParam().isAbility ? ability(GetParam().id, damages, push) : skill(GetParam().id, damages, push);
        };
        NodePtr node = build();
        // A call with -1 comes after the build but before the first run, so a test can change the
        // user or the clock before the cast acts. Callbacks that want a certain frame must compare
        // the time.
        if (eachFrame) eachFrame(-1);
        const Seen seen = play(std::move(node), eachFrame);
        EXPECT_TRUE(HasEnded(seen.result));
        EXPECT_EQ(NodePool::NodesOut(), before);
        return seen;
    }
    // Matches the records of hits and the push built in cast(): two hits of 10 on near, one on
    // far, and aside moved from cell 30 to 35.
    void expectAllShown(const Seen& seen) {
        EXPECT_EQ(seen.result, ActionResult::Success);
        EXPECT_EQ(actor(near).Hp, fullHp - 20);
        EXPECT_EQ(actor(far).Hp, fullHp - 10);
        EXPECT_EQ(actor(aside).RawPos, 35);
    }
    // Both parameters hold the same number, because in this file skills are given their order in
    // helpParam2 and abilities in helpParam. One list can so serve all casts.
    const DamageList hits{hit(near, 1, 1), hit(near, 1, 1), hit(far, 2, 2)};
};

TEST_P(ShowsEveryCast, ShowsAllItsRecordsAndEnds) {
    expectAllShown(cast(hits));
    // Without any damages a cast must still succeed and not wait for a hit that won't come.
    EXPECT_EQ(cast({}).result, ActionResult::Success);
    {
        SCOPED_TRACE("another clip takes the place of the user's");
        expectAllShown(cast(hits, [this](float now) {
            // Done once, in the second frame, when the cast has had its first run. The records
            // must be shown even though the user's own clip was replaced.
            if (now == frame) actor(user).OwnerActor()->PlayAnimLoop("win");
        }));
    }
    {
        SCOPED_TRACE("the user can't act");
        // The -1 call makes the user unable to act before the first run, while the node was built
        // with a healthy one. Casts marked givesUp must then fail with no hit at all; the others
        // show everything.
        const Seen seen = cast(hits, [this](float) { actor(user).IsDying = true; });
        if (GetParam().givesUp) {
            EXPECT_EQ(seen.result, ActionResult::Failure);
            EXPECT_THAT(seen.hits, testing::IsEmpty());
        } else {
            expectAllShown(seen);
        }
    }
    {
        SCOPED_TRACE("at the highest speed, without effects");
        // This flag is global and stays on from here, so steps that need effects belong above it.
        GameSetting::IsEffectSkip = true;
        expectAllShown(cast(hits, [](float) { engine::clock().timeScale = 4; }));
    }
    allowError("actor cant show");
    check();
}

// Nothing that it has started may reach a node that is gone, or stay on the field.
TEST_P(ShowsEveryCast, CanBeCutOffAtAnyMoment) {
    // Cuts after 1, 8, 15 and so on up to 57 frames, nearly 2 seconds, to catch a cast in its
    // different phases.
    for (int lasts = 1; lasts < 60; lasts += 7) {
        lineUp();
        // Looked up after lineUp, which creates the user anew. The hook is part of the user's
        // model and must be back in its place after a cut.
        const engine::Object& hookPart = *actor(user).Model()->find("root/zhanche_all/weapon04");
        const engine::Vec3 hookPlace = hookPart.localPosition();
        NodePtr node = GetParam().isAbility ? ability(GetParam().id, hits) : skill(GetParam().id, hits);
        for (int i = 0; i < lasts && !HasEnded(node->RunNode()); ++i) frames();
        // Destroys the cast in the middle of its run. Hit points are read after this, so damage
        // already dealt is accepted and any that arrives later fails.
        node.reset();
        const int hp = actor(near).Hp + actor(far).Hp;
        seconds(1.5);
        EXPECT_EQ(actor(near).Hp + actor(far).Hp, hp);
        EXPECT_EQ(hookPart.localPosition(), hookPlace);
        EXPECT_EQ(actor(user).GetBasePostion(), cell(7));
        std::vector<ParticleCtrl*> running;
        // Searches the whole world and not just the fighters, since flying effects need not hang
        // on one. Other effects may fade out by themselves; bullets, waves and trails may not
        // remain.
        for (const engine::Object* root : engine::world().roots()) root->collect(running);
        for (const ParticleCtrl* effect : running)
            EXPECT_THAT(effect->object().name(), testing::Not(testing::ContainsRegex("bullet|wave|trail"))) << lasts;
    }
    check();
}

// The values after the id are isAbility and givesUp, in this order. A new cast added here goes
// through both tests above.
INSTANTIATE_TEST_SUITE_P(, ShowsEveryCast,
                         testing::ValuesIn<std::vector<Cast>>({
                             {line},
                             {bounce, false, true},
                             {hook},
                             {returnBullet},
                             {eightLines},
                             {illusion},
                             {swords, false, true},
                             {areaStrike, false, true},
                             {dash, false, true},
                             {demonTime},
                             {wheel},
                             {burn},
                             {chasingSwords},
                             {flask, false, true},
                             {blade},
                             {thunderPath},
                             {sector, false, true},
                             {fan, false, true},
                             {wave, false, true},
                             {extraShots, true, true},
                             {volleys, true, true},
                             {chainLightning, true},
                             {curvedShots, true},
                             {lead, true},
                             {rebirth, true},
                             {fireRing, true, true},
                         }));

// A fixture without a parameter, for tests that need records made for one particular cast.
struct ShowsCast : OnField {};

TEST_F(ShowsCast, ALineHitsWhomItPassesAndTheOthersAtItsEnd) {
    const Seen seen = play(skill(line, {hit(aside), hit(far), hit(near)}));
    const float cellsApart = glm::distance(cell(17), cell(27));
    // The bullet flies 5 units a second, so near and far are hit as far apart as their cells
    // divided by 5. Aside is off the line and waits for the end: 0.2 + 0.4 + 12 / 5 = 3 seconds.
    EXPECT_NEAR(seen.first(far) - seen.first(near), cellsApart / 5, 2 * frame);
    EXPECT_THAT(seen.first(aside), about(0.2f + clipEvent + 12.f / 5));
}

TEST_F(ShowsCast, APositionedLineIsMirroredForTheSecondSide) {
    constexpr int engineCell = 2, toTheRight = 0;  // seen from the other side: from behind `far`, to the left
    // Global state, put back at the end of the test. The checks in between are EXPECTs, which
    // don't leave the function, so the last line is reached even when one fails.
    BattleFormationHelper::isHomeCourt = false;
    for (const int id : {line, thunderPath}) {
        lineUp();
        const Seen seen = play(skill(id, {hit(near, 0, id), hit(far, 0, id)}, {}, {engineCell, toTheRight}));
        // From the other side the same positions run the opposite way, so far is passed first,
        // although near is listed first.
        EXPECT_LT(seen.first(far) + 0.3f, seen.first(near)) << id;
    }
    BattleFormationHelper::isHomeCourt = true;
}

TEST_F(ShowsCast, ABounceGoesStepByStepAndShowsDirectRecordsLast) {
    // helpParam2 is the step: near 1, far 2, aside 3, half a second apart. Ally has 0, which makes
    // it a direct record. The list is in reverse to show that the steps count and not the order of
    // records.
    const Seen seen = play(skill(bounce, {hit(ally), hit(aside, 0, 3), hit(far, 0, 2), hit(near, 0, 1)}));
    EXPECT_THAT(seen.first(near), about(clipEvent + glm::distance(cell(7), cell(17)) / 5));
    EXPECT_THAT(seen.first(far) - seen.first(near), about(0.5f));
    EXPECT_THAT(seen.first(aside) - seen.first(far), about(0.5f));
    EXPECT_GE(seen.first(ally), seen.first(aside));
}

TEST_F(ShowsCast, ABounceNeitherWaitsOutAGapNorLosesACounterattack) {
    NFMsg::BattleAction counter;
    counter.attack =
        NFMsg::MsgActionAttack{.soldier = near, .targeter = ally, .damages = {{.targeter = ally, .hp = 10}}};
    // fireRing serves here just as a very large step number. At half a second a step, waiting from
    // 1 to 30013 would take over four hours, while play() gives up after about nine seconds.
    const Seen seen = play(skill(bounce, {hit(near, 0, 1), hit(far, 0, fireRing)}, {counter}));
    EXPECT_EQ(seen.result, ActionResult::Success);
    EXPECT_EQ(actor(far).Hp, fullHp - 10);
    EXPECT_EQ(actor(ally).Hp, fullHp - 10);
}

TEST_F(ShowsCast, AWheelHitsOnItsWayOutAndOnItsWayBack) {
    const Seen seen = play(skill(wheel, {hit(ally), hit(near, 0, 1), hit(aside), hit(near, 0, 2)}));
    EXPECT_EQ(seen.first(ally), 0);
    // The blade leaves after 0.6 seconds and flies 24 units out and back at speed 5. It touches
    // near a radius before its centre, first at reach - 0.35 and again at 24 - reach - 0.35.
    const float reach = glm::distance(cell(7), cell(17)), thrown = 0.2f + clipEvent, radius = 0.35f;
    EXPECT_THAT(seen.hits.at(near),
                ElementsAre(about(thrown + (reach - radius) / 5), about(thrown + (24 - reach - radius) / 5 + frame)));
    // Aside has no step of its own and is listed after near's first record, so it is shown
    // together with it. Ally is listed before any step and is hit at once.
    EXPECT_EQ(seen.first(aside), seen.first(near));
}

TEST_F(ShowsCast, SwordsAndFlamesKeepTheirPaceAtAnyBattleSpeed) {
    engine::clock().timeScale = 4;
    Seen seen = play(skill(chasingSwords, {hit(near, 0, chasingSwords), hit(far, 0, chasingSwords)}));
    // Seen counts real time, so a gap that followed the battle speed would shrink from 0.25 to
    // about 0.06 seconds, outside the tolerance of two frames.
    EXPECT_NEAR(seen.first(far) - seen.first(near), 0.25f, 2 * frame);

    lineUp();
    engine::clock().timeScale = 4;
    seen = play(skill(burn, {hit(ally), hit(near, 0, burn), hit(far)}));
    // The same for the flames: their full second would become 0.25 if it were scaled.
    EXPECT_NEAR(seen.first(near) - seen.first(ally), 1, 2 * frame);
    EXPECT_EQ(seen.first(far), seen.first(near));
}

TEST_F(ShowsCast, TwoRecordsOnOneFighterPlayInTurnForASkillAndTogetherForAnAbility) {
    // play() notes at most one change per fighter and frame. Two records in turn therefore give
    // two entries, two at the same moment just one.
    EXPECT_EQ(play(skill(hook, {hit(near), hit(near)})).hits.at(near).size(), 2);
    lineUp();
    EXPECT_EQ(play(ability(fireRing, {hit(near), hit(near)})).hits.at(near).size(), 1);
}

TEST_F(ShowsCast, WhatTheTargetLosesReachesTheUserWithTheBullet) {
    // The user first loses 30 with the clip's event and then has a change of -20 that travels with
    // the bullet. Far's hit has to come after both.
    const Seen seen = play(skill(returnBullet, {hit(user, 0, 0, 30), hit(user, 0, returnBullet, -20), hit(far)}));
    ASSERT_EQ(seen.hits.at(user).size(), 2);
    EXPECT_THAT(seen.first(user), about(clipEvent));
    EXPECT_GT(seen.hits.at(user)[1], seen.first(user) + 0.2f);
    EXPECT_GT(seen.first(far), seen.hits.at(user)[1]);
}

TEST_F(ShowsCast, AnAreaStrikeReachesTheOthersLater) {
    const Seen seen = play(skill(areaStrike, {hit(far), hit(near), hit(aside)}));
    // skill() always names near as the main target, so near is hit first even though far leads the
    // list; the others follow together 0.7 seconds later.
    EXPECT_NEAR(seen.first(far) - seen.first(near), 0.7f, 2 * frame);
    EXPECT_EQ(seen.first(far), seen.first(aside));
}

TEST_F(ShowsCast, AnAreaStrikeThatHurtsNobodyStillShowsItsBuffs) {
    // A record with 0 hit points leaves no trace in Seen, so the buff table is what shows that it
    // was played.
    BattleDamage missed = hit(near, 0, 0, 0);
    missed.buffs = {{.buffId = 1, .buffCfgId = 1, .buffCount = 1}};
    play(skill(areaStrike, {missed}));
    EXPECT_EQ(actor(near).mBuffTab.size(), 1);
}

TEST_F(ShowsCast, AVolleyShootsNoTargetTwice) {
    // helpParam gives the order of the shots. Near comes up again as the third, which starts a
    // second volley 0.4 seconds later, and aside goes with that one. Ally's 100 is shown at the
    // clip's event.
    const Seen seen = play(ability(volleys, {hit(near, 1), hit(far, 2), hit(near, 3), hit(aside, 4), hit(ally, 100)}));
    EXPECT_THAT(seen.first(ally), about(clipEvent));
    ASSERT_EQ(seen.hits.at(near).size(), 2);
    EXPECT_THAT(seen.hits.at(near)[1] - seen.first(near), about(0.4f));
    EXPECT_GT(seen.first(aside), seen.first(far) + 0.3f);
}

TEST_F(ShowsCast, ChainLightningJumpsInTheOrderOfItsHops) {
    allowError("damage helpparma index error :4  currIndex want is:3");
    // Hops go by helpParam: far, near, then aside. Number 3 is missing, so 4 is logged as an index
    // error, but it still follows one jump later, at 0.2. Ally's 0 is no hop and is shown with
    // near, listed before it.
    const Seen seen = play(ability(chainLightning, {hit(far, 1), hit(near, 2), hit(ally, 0), hit(aside, 4)}));
    EXPECT_EQ(seen.first(far), 0);
    EXPECT_NEAR(seen.first(near), 0.1f, frame);  // the growth of the sample's bolts
    EXPECT_EQ(seen.first(ally), seen.first(near));
    EXPECT_NEAR(seen.first(aside), 0.2f, 2 * frame);
    EXPECT_EQ(log().count("index error"), 1);
    check();
}

TEST_F(ShowsCast, ALeadMovesTheForemostColumnFirstAndWaitsForTheLast) {
    std::map<int, float> left;
    const auto watch = [&](float now) {
        // Notes the first moment each starting cell is empty. No move in the list ends on one of
        // these three cells, so an empty cell means that its fighter has left.
        for (const int from : {30, 27, 17})
            if (!field.GetActorByPos(from)) left.try_emplace(from, now);
    };
    play(ability(lead, {}, {moveOf(aside, 35), moveOf(far, 32), moveOf(near, 22), moveOf(aside, 36)}), watch);
    // The delay grows by 0.15 for each occupied column and not by distance: columns 6, 5 and 3
    // leave at 0, 0.15 and 0.3.
    EXPECT_NEAR(left.at(27) - left.at(30), 0.15f, 1.1f * frame);
    EXPECT_NEAR(left.at(17) - left.at(30), 0.3f, 1.1f * frame);
    EXPECT_EQ(actor(aside).RawPos, 36);
}

TEST_F(ShowsCast, ClonesAppearAtTheirSkillsMoment) {
    constexpr float buffClip = 0.7f;
    // Illusion shows its clone when the buff clip ends, at 0.7 seconds; demonTime a second after
    // the middle of the clip, at 0.35 + 1 = 1.35.
    for (const auto& [id, moment] : {std::pair(illusion, buffClip), {demonTime, buffClip / 2 + 1}}) {
        lineUp();
        field.IsCloneSkill = true;
        float appeared = 0;
        play(skill(id, {}, {creationOf(Korvane::CreatType::clone)}), [&](float now) {
            // Overwritten as long as the clone is hidden, so it ends as the last hidden frame. The
            // clone must exist from the first frame, since actor() dereferences it.
            if (!actor(newcomer).Model()->active()) appeared = now;
        });
        EXPECT_THAT(appeared, about(moment)) << id;
        EXPECT_EQ(actor(user).GetBasePostion(), cell(7));
    }
    check();
}

TEST_F(ShowsCast, AFighterIsCreatedOnceAndBeforeItIsHit) {
    const Seen seen = play(skill(hook, {hit(newcomer)}, {creationOf(Korvane::CreatType::normal)}), [this](float) {
        // Lost hit points are the sign that the hit was shown, and by then the model has to be
        // visible.
        if (actor(newcomer).Hp < fullHp) {
            EXPECT_TRUE(actor(newcomer).Model()->active());
        }
    });
    EXPECT_EQ(seen.hits.at(newcomer).size(), 1);
    check();
}

}  // namespace
}  // namespace game::shows
