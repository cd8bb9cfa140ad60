/*
 * Walks a tree of battle actions, in which the record of an attack, ability, creation or move
 * holds a further list of actions. The walks alternate between a function for one action and one
 * for a list, and add fighters or cells to sets that the caller passes in, so several calls can
 * gather into the same set. Two more functions list the creations in the tree and cut one of them
 * out, matching it by address.
 */
#include "battle/play/perform/action_tree.h"

namespace game {

namespace {

// Calls `use` with the record of whichever kind the action is; an empty one for an action of no kind.
template <class Use> decltype(auto) withRecord(const NFMsg::BattleAction& action, Use use) {
    if (action.attack) return use(*action.attack);
    if (action.ability) return use(*action.ability);
    if (action.create) return use(*action.create);
    return use(*action.move);
}

// Goes through edit() to reach a list that may be changed. An action of no kind gives null here,
// where NestedActions gives an empty list, so the caller has to test the result.
ActionList* nestedToChange(NFMsg::BattleAction& action) {
    if (action.attack) return &action.attack.edit().actions;
    if (action.ability) return &action.ability.edit().actions;
    if (action.create) return &action.create.edit().actions;
    return action.move ? &action.move.edit().actions : nullptr;
}

void addTargets(const std::vector<NFMsg::MsgKorDamage>& damages, ActorSet& actors) {
    for (const NFMsg::MsgKorDamage& damage : damages) actors.Add(damage.targeter);
}

// The targeter is added apart from the damages, so a strike without any damage still counts its
// target. The nested list is walked with withMovers left at false: who moves inside a strike stays
// out even if the outer call asked for movers.
template <class Strike> void addStruck(const Strike& strike, ActorSet& actors) {
    actors.Add(strike.targeter);
    GetActionListRelation(strike.actions, actors);
    addTargets(strike.damages, actors);
}

void GetActionRelation(const NFMsg::BattleAction& action, ActorSet& actors, bool withMovers) {
    if (action.attack) {
        addStruck(*action.attack, actors);
    } else if (action.ability) {
        addStruck(*action.ability, actors);
    } else if (action.create) {
        for (const NFMsg::MsgKorSoldier& soldier : action.create->creaters) actors.Add(soldier.soldierID);
    } else if (action.move) {
        addTargets(action.move->damages, actors);
        // Without movers the walk stops at those hurt by the move itself, and the actions nested
        // in the move are skipped along with its fighter.
        if (!withMovers) return;
        actors.Add(action.move->soldier);
        GetActionListRelation(action.move->actions, actors, true);
    }
}

void GetActionRelationPos(const NFMsg::BattleAction& action, CellSet& cells) {
    if (action.attack) {
        cells.AddAll(action.attack->effectReleasePos);
    } else if (action.ability) {
        // Cell 0 is a cell like the others; only a negative number adds nothing.
        if (action.ability->effectReleasePos >= 0) cells.Add(action.ability->effectReleasePos);
    } else if (action.move) {
        cells.Add(action.move->targerPos);
        cells.AddAll(action.move->path);
    }
    // Creations have no branch above and add cells only through what is nested in them. For an
    // action of no kind the list is empty, which ends the recursion.
    GetActionListRelationPos(NestedActions(action), cells);
}

}  // namespace

std::int64_t SoldierOf(const NFMsg::BattleAction& action) {
    return withRecord(action, [](const auto& record) { return record.soldier; });
}

const ActionList& NestedActions(const NFMsg::BattleAction& action) {
    // The spelled-out return type keeps this a reference into the record. With a deduced one the
    // lambda would return a copy, and the caller would hold a reference to a list that is already
    // gone.
    return withRecord(action, [](const auto& record) -> const ActionList& { return record.actions; });
}

void GetActionListRelation(const ActionList& actions, ActorSet& actors, bool withMovers) {
    for (const NFMsg::BattleAction& action : actions) GetActionRelation(action, actors, withMovers);
}

void GetActionListRelationPos(const ActionList& actions, CellSet& cells) {
    for (const NFMsg::BattleAction& action : actions) GetActionRelationPos(action, cells);
}

void GetDamageListRelation(const DamageList& damages, ActorSet& actors) {
    for (const BattleDamage& damage : damages) actors.Add(damage.targeter);
}

void ClaimActions(const ActionList& actions, Claim& claim, bool withMovers) {
    GetActionListRelation(actions, claim.actors, withMovers);
    GetActionListRelationPos(actions, claim.cells);
}

std::vector<const NFMsg::MsgActionCreate*> GetCreateActionNode(const ActionList& actions) {
    std::vector<const NFMsg::MsgActionCreate*> creates;
    // Two passes keep the creations of this level in front: with A and B in the list and C nested
    // in A the result is A, B, C, where a single pass would give A, C, B.
    for (const NFMsg::BattleAction& action : actions)
        if (action.create) creates.push_back(&*action.create);
    for (const NFMsg::BattleAction& action : actions)
        std::ranges::copy(GetCreateActionNode(NestedActions(action)), std::back_inserter(creates));
    return creates;
}

std::optional<NFMsg::BattleAction> RemoveCreateActionNode(ActionList& actions, const NFMsg::MsgActionCreate* create) {
    // Searches depth first and compares addresses, not contents, so the pointer must come from
    // this very tree. A null pointer matches nothing and gives nullopt.
    for (auto action = actions.begin(); action != actions.end(); ++action) {
        if (action->create && &*action->create == create) {
            // Moved out before erase destroys the element. The return right after it matters too,
            // since the iterator is no longer valid.
            NFMsg::BattleAction taken = std::move(*action);
            actions.erase(action);
            return taken;
        }
        if (ActionList* nested = nestedToChange(*action))
            if (auto taken = RemoveCreateActionNode(*nested, create)) return taken;
    }
    return std::nullopt;
}

}  // namespace game
