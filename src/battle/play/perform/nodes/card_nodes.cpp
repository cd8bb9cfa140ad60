/*
 * Applies a record's card changes to the player's hand, and handles the removal and banner of a
 * played card. handNode picks the player's own cards while the sequence is being built; HandNode,
 * on entering, changes the store first and then lets the window show the result.
 */
#include "battle/play/perform/nodes/card_nodes.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/battle_damage.h"
#include "battle/play/perform/perform_node.h"
#include "battle/play/screen/battle_skill_ctr.h"
#include "battle/play/screen/battle_window.h"

namespace game {

namespace {

class HandNode final : public PerformNode {
public:
    enum class Change { Add, Alter };
    HandNode(Change change, std::vector<NFMsg::MsgKorSkill> cards, const BattleDamage& damage)
        : change_(change), addList(std::move(cards)), isMagicCentury(damage.Has(KorDamageFlag2::card)) {}

private:
    void OnEnter() override {
        BattleSkillCtr& store = BattleSkillCtr::GetInst();
        BattleWindow* window = BattleFieldController::Inst().uiCtr();
        std::function<void()> success;
        // Only a card's effect with a visible window keeps the node Running, and then the window's
        // callback ends it. Otherwise it has succeeded already and the window gets an empty
        // callback.
        if (isMagicCentury && window && window->object().activeInHierarchy())
            success = weak([this] { actionResult = ActionResult::Success; });
        else
            actionResult = ActionResult::Success;

        if (change_ == Change::Add) {
            store.AddSkill(addList);
            // The store must be changed before this, since the window is given its whole content.
            // An alteration passes on just the cards that ChangeSkillState returns.
            if (window) window->RefreshSkill(store.GetAllSkillInst(), std::move(success));
        } else {
            const BattleSkills changed = store.ChangeSkillState(addList);
            if (window) window->RefreshSkillState(changed, std::move(success));
        }
    }

    Change change_;
    std::vector<NFMsg::MsgKorSkill> addList;
    bool isMagicCentury;  // a card's effect does it, and the hand shows how
};

// A record may stand under the fighter that a card was played on, so a card's own fighter tells whose it is.
NodePtr handNode(HandNode::Change change, const std::vector<NFMsg::MsgKorSkill>& cards, const BattleDamage& damage) {
    const BattleFieldController& field = BattleFieldController::Inst();
    std::vector<NFMsg::MsgKorSkill> own;
    for (const NFMsg::MsgKorSkill& card : cards) {
        const BattleActor* holder = field.GetBattleActor(card.soldierID);
        if (!holder) holder = field.GetBattleActor(damage.targeter);
        // A fighter found by either id decides by its team. With none found, an added card is
        // kept, but an altered one only if both ids are 0: soldierID 7, unknown to the field, with
        // targeter 0 is kept by Add and dropped by Alter.
        if (holder ? holder->IsMyTeam : change == HandNode::Change::Add || (!card.soldierID && !damage.targeter))
            own.push_back(card);
    }
    // No node at all, so callers have to expect null.
    if (own.empty()) return nullptr;
    return NodePool::GetNode<HandNode>(change, std::move(own), damage);
}

}  // namespace

NodePtr BattleSkillCardAdd(const BattleDamage& damage) {
    return handNode(HandNode::Change::Add, damage.cards, damage);
}

NodePtr BattleSkillCardChange(const BattleDamage& damage) {
    return handNode(HandNode::Change::Alter, damage.cardchanges, damage);
}

NodePtr BattleUseSkillRemoveSkillNode(std::int64_t skillID, int mp, int configID) {
    return InstantNode([=] { BattleFieldController::Inst().DeletSkill(skillID, mp, configID); });
}

NodePtr BattleShowNoticeNode(bool isMy, std::int64_t useActor, int configID) {
    return InstantNode([=] { BattleFieldController::Inst().ShowNotice(isMy, useActor, configID); });
}

}  // namespace game
