// A field with five fighters and no battle, on which single nodes are played:
//          col 1      col 3    col 5    col 6
//     row 0                             aside
//     row 2 user      near     far
//     row 4 ally
#pragma once
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/attacks/factories.h"
#include "engine/base/clock.h"
#include "model/rows.h"
#include "support/game.h"

namespace game::shows {

// The values serve as soldier ids and as keys of Seen::hits. The fighters from user to ally are
// placed by lineUp; newcomer is absent until a test creates it.
enum Fighter : std::int64_t { nobody = 0, user = 1, near, far, aside, ally, newcomer };
constexpr int fullHp = 1000;
constexpr float clipEvent = 0.4f, frame = 1.f / 30;  // of the attack clips

inline BattleDamage hit(Fighter target, int helpParam = 0, int helpParam2 = 0, int hp = 10) {
    BattleDamage damage;
    damage.attacker = user;
    damage.targeter = target;
    damage.hp = hp;
    damage.helpParam = helpParam;
    damage.helpParam2 = helpParam2;
    return damage;
}

// A cell is column * 5 + row, so 17 is column 3, row 2. Cells below 10 are the first two columns,
// the user's side, and face the other way from the rest.
inline NFMsg::MsgKorSoldier soldierOn(int cell, Fighter id, int hero = 1001) {
    return {
        .soldierID = id, .configID = hero, .combatPos = cell, .hp = fullHp, .maxhp = fullHp, .dir = cell < 10 ? 0 : 4};
}

// When each fighter's hit points changed, in real seconds from the start.
struct Seen {
    // A fighter without a change has no entry, and first() gives NAN for it. Comparisons with NAN
    // are false, so asking for the time of a missing hit fails the test.
    std::map<std::int64_t, std::vector<float>> hits;
    ActionResult result = ActionResult::Running;
    float end = 0;
    float first(Fighter fighter) const { return hits.contains(fighter) ? hits.at(fighter).front() : NAN; }
};

struct OnField : Game {
    BattleFieldController& field = BattleFieldController::Inst();
    BattleSchedule schedule{field};

    OnField() {
        engine::Object& ground = engine::create("field");
        ground.setLocalEuler({0, 90, 0});
        field.mField = &ground.add<BattleField>();
        field.mField->InitBattleField(5, 8);
        lineUp();
    }
    // The field is a singleton, so the fighters have to be cleared for the next test.
    ~OnField() override { field.BattleClear(); }

    // Puts everyone back with full hit points. Call it between two plays when hits are timed, and
    // take references to models after it, since the fighters are created anew.
    void lineUp() {
        constexpr int heroWithHook = 1010;
        field.BattleClear();
        field.mField->InitBattleField(5, 8);
        for (const auto& one : {soldierOn(7, user, heroWithHook), soldierOn(17, near), soldierOn(27, far),
                                soldierOn(30, aside), soldierOn(9, ally)}) {
            BattleActor* made = field.CreateBattleActor(one, one.combatPos);
            made->IsMyTeam = one.combatPos < 10;
            made->bActive = true;
        }
        frames();
    }

    BattleActor& actor(Fighter id) const { return *field.GetBattleActor(id); }
    engine::Vec3 cell(int index) const { return field.GetFieldPos(index)->position(); }

    NodePtr loaded(Owned<CastNode> node, const DamageList& damages, ActionList actions) {
        MUST(node);
        // The damages go in first and are given the actions as well; the list is added by itself
        // afterwards if it still holds any.
        node->AddDamageListNode(damages, actions);
        if (!actions.empty()) node->AddActionListNode(actions);
        field.clearCloneData();
        return node;
    }
    NodePtr skill(int id, const DamageList& damages, ActionList actions = {}, const std::vector<int>& positions = {}) {
        auto node =
            BattleSkillFactor::GetPerformNode(schedule, field.GetBattleActor(user), row<SkillData>(id), near, 0, 3);
        if (node) node->SetPos(positions);
        return loaded(std::move(node), damages, std::move(actions));
    }
    NodePtr ability(int id, const DamageList& damages, ActionList actions = {}) {
        return loaded(BattleAbilityFactory::GetPerformNode(schedule, &actor(user), row<AbilityData>(id)), damages,
                      std::move(actions));
    }

    // To its end, but not as long as the ten seconds after which a clip is given up.
    Seen play(NodePtr node, const std::function<void(float)>& eachFrame = {}) {
        Seen seen;
        std::map<std::int64_t, int> hp;
        // Stops at 280 frames, about 9.3 seconds; a node that hasn't ended by then leaves the
        // result at Running. One more frame passes after the node's last run.
        for (int count = 0; !HasEnded(seen.result) && count < 280; ++count, frames()) {
            seen.end = float(count) * frame;
            seen.result = node->RunNode();
            // Each fighter is compared with its value of the frame before, starting from fullHp.
            // One hurt in an earlier play without lineUp in between is therefore recorded at 0.
            for (const auto& one : field.actorTab())
                if (std::exchange(hp.try_emplace(one->ID, fullHp).first->second, one->Hp) != one->Hp)
                    seen.hits[one->ID].push_back(seen.end);
            if (eachFrame) eachFrame(seen.end);
        }
        return seen;
    }
};

// Events and arrivals reach a node a few frames late.
inline auto about(float seconds) { return testing::FloatNear(seconds + 2 * frame, 3.1f * frame); }

}  // namespace game::shows
