#include "battle/play/perform/nodes/card_nodes.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/battle_damage.h"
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
        if (isMagicCentury && window && window->object().activeInHierarchy())
            success = weak([this] { actionResult = ActionResult::Success; });
        else
            actionResult = ActionResult::Success;

        if (change_ == Change::Add) {
            store.AddSkill(addList);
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

}  // namespace

NodePtr BattleSkillCardAdd(const BattleDamage& damage) {
    if (damage.cards.empty()) return nullptr;
    return NodePool::GetNode<HandNode>(HandNode::Change::Add, damage.cards, damage);
}

NodePtr BattleSkillCardChange(const BattleDamage& damage) {
    std::vector<NFMsg::MsgKorSkill> own;
    for (const NFMsg::MsgKorSkill& card : damage.cardchanges) {
        const std::int64_t holder = card.soldierID != 0 ? card.soldierID : damage.targeter;
        const BattleActor* actor = BattleFieldController::Inst().GetBattleActor(holder);
        if (holder == 0 || (actor && actor->IsMyTeam)) own.push_back(card);
    }
    if (own.empty()) return nullptr;
    return NodePool::GetNode<HandNode>(HandNode::Change::Alter, std::move(own), damage);
}

NodePtr BattleUseSkillRemoveSkillNode(std::int64_t skillID, int mp, int configID) {
    return InstantNode([=] { BattleFieldController::Inst().DeletSkill(skillID, mp, configID); });
}

NodePtr BattleShowNoticeNode(bool isMy, std::int64_t useActor, int configID) {
    return InstantNode([=] { BattleFieldController::Inst().ShowNotice(isMy, useActor, configID); });
}

}  // namespace game
