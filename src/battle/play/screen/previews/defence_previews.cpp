/*
 * Shows who would attack a candidate and where the card would move him. Defence draws the
 * attackers in SelectAll and leaves the destination to Move, which looks it up only for the
 * hovered candidate, through a function given at construction. That is why Defence's select and
 * unselect also call those of Move. FrontToFarCell stands apart: it draws nothing until a
 * candidate is hovered, so it can clear whole kinds of marks afterwards.
 */
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/screen/previews/previews.h"

namespace game {
namespace {

using MoveCell = engine::Object* (*)(const BattleActor& candidate);

engine::Object* cellAmidEnemies(const BattleActor& candidate) {
    return BattleFormationHelper::GetOtherCenterPoint(candidate, false);
}

engine::Object* cellFarFromTarget(const BattleActor& candidate) {
    return BattleFormationHelper::GetRangeEmptyGridFarFromEnemy(
        candidate, BattleFieldController::Inst().GetDefaultTarget(candidate, true));
}

// The cell that the hovered candidate would move to, if the card moves it.
class Move : public BattleSkillPreviewBase {
public:
    explicit Move(MoveCell destination) : destination_(destination) {}

protected:
    void SelectActor(BattleActor& candidate) override {
        // A null function means that the card moves nobody; if the function finds no cell, ring()
        // passes over the null.
        if (destination_) ring(arrowRing, destination_(candidate), true);
    }
    void UnSelectActor(BattleActor&) override { ringsOff(arrowRing); }

private:
    const MoveCell destination_;
};

// And the enemies who would attack each candidate.
class Defence : public Move {
public:
    using Move::Move;

private:
    void SelectAll() override {
        for (const BattleActor* candidate : candidatesOnField())
            for (const BattleActor* attacker : BattleFieldController::Inst().GetAimEnemy(*candidate)) {
                if (attacker->RawPos < 0) continue;
                // An attacker who aims at two candidates gets one ring but two arrows.
                ring(red, attacker->RawPos);
                // Belongs to the defender, so hovering him colours the arrows that point at him.
                GetActorArrow(*candidate, *attacker, *candidate);
            }
    }
    void SelectActor(BattleActor& candidate) override {
        // Notes each cell as it is swapped, so that unselect restores these cells and not the
        // result of a new search.
        for (const BattleActor* attacker : BattleFieldController::Inst().GetAimEnemy(candidate))
            swapRing(attackers_.emplace_back(attacker->RawPos), red, plain);
        colorArrows(candidate, true);
        Move::SelectActor(candidate);
    }
    void UnSelectActor(BattleActor& candidate) override {
        for (const int cell : std::exchange(attackers_, {})) swapRing(cell, plain, red);
        colorArrows(candidate, false);
        Move::UnSelectActor(candidate);
    }
    std::vector<int> attackers_;  // of the hovered candidate
};

// The enemy in front of the hovered candidate, and the far cell that he would be sent to.
class FrontToFarCell : public BattleSkillPreviewBase {
    void SelectActor(BattleActor& candidate) override {
        if (candidate.RawPos < 0) return;
        ring(red, candidate.RawPos);
        if (const BattleActor* enemy = BattleFormationHelper::GetFrontWayActor(candidate, true))
            GetActorArrow(candidate, candidate, *enemy);
        // Drawn whether or not an enemy stands in front.
        ring(arrowRing, BattleFormationHelper::GetFarstEmptyPos(candidate));
    }
    void UnSelectActor(BattleActor&) override {
        ringsOff(red);
        ringsOff(arrowRing);
        RevertArrows();
    }
};

}  // namespace

// No destination, so hovering recolours the attackers' marks and adds no arrow ring.
PreviewPtr DefaultDefensePreview() { return std::make_unique<Defence>(nullptr); }
PreviewPtr OtherCenterDefencePreview() { return std::make_unique<Defence>(cellAmidEnemies); }
PreviewPtr BackFarFromEnemyPreview() { return std::make_unique<Defence>(cellFarFromTarget); }
PreviewPtr OtherCenterPosPreview() { return std::make_unique<Move>(cellAmidEnemies); }
PreviewPtr FrontSoldierBackFarPosPreview() { return std::make_unique<FrontToFarCell>(); }

}  // namespace game
