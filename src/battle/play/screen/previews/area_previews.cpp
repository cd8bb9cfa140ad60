/*
 * Draws whom a dragged card would strike: around a default target, around the candidate himself,
 * or along a line. SelectAll marks what holds for the candidates together, SelectActor changes the
 * marks for the one under the finger, and UnSelectActor has to undo just that change. ThunderArea
 * and LinkCenter therefore remember the changed cells between the two calls. The functions at the
 * end build the previews; both line previews share one class and differ in the direction used
 * where the line search finds none.
 */
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/screen/previews/previews.h"

namespace game {
namespace {

// Those in the three by three cells around the candidate's default target.
BattleActors aroundTargetOf(const BattleActor& candidate) {
    const BattleFieldController& field = BattleFieldController::Inst();
    const BattleActor* target = field.GetDefaultTarget(candidate);
    BattleActors around;
    // Without a target on the field the list stays empty, and the callers have nothing to draw
    // around it.
    if (!target || target->RawPos < 0) return around;
    for (const int cell : BattleFormationHelper::GetRound8Way(target->RawPos, 1))
        if (BattleActor* one = field.GetActorByPos(cell)) around.push_back(one);
    return around;
}

// Around the target, all whom the candidate can hit.
class ThunderArea : public BattleSkillPreviewBase {
    static std::vector<int> struckCells(const BattleActor& candidate) {
        std::vector<int> cells;
        for (const BattleActor* one : aroundTargetOf(candidate))
            if (candidate.CanAttackOther(one)) cells.push_back(one->RawPos);
        return cells;
    }
    void SelectAll() override {
        for (const BattleActor* candidate : candidatesOnField()) {
            const BattleActor* target = BattleFieldController::Inst().GetDefaultTarget(*candidate);
            if (!target || target->RawPos < 0) continue;
            // A cell struck by several candidates still has one ring, since ring() drops an equal
            // entry before adding.
            for (const int cell : struckCells(*candidate)) ring(red, cell);
            GetActorArrow(*candidate, *candidate, *target);
        }
    }
    void SelectActor(BattleActor& candidate) override {
        // Kept for the way back: a fresh search at unselect could give other cells and leave plain
        // rings behind.
        hovered_ = struckCells(candidate);
        for (const int cell : hovered_) swapRing(cell, red, plain);
        colorArrows(candidate, true);
    }
    void UnSelectActor(BattleActor& candidate) override {
        for (const int cell : std::exchange(hovered_, {})) swapRing(cell, plain, red);
        colorArrows(candidate, false);
    }
    std::vector<int> hovered_;
};

// Around the target, all enemies; shown only for the hovered candidate.
class LinkCenter : public BattleSkillPreviewBase {
    // The ring under the candidate turns red instead, so OnHover is not called; the
    // BattleSelectActor event is still fired.
    bool IsShowHover() const override { return false; }
    void SelectAll() override {
        for (const BattleActor* candidate : candidatesOnField()) ring(plain, candidate->RawPos);
    }
    void SelectActor(BattleActor& candidate) override {
        hovered_ = candidate.RawPos;
        swapRing(hovered_, plain, red);
        for (const BattleActor* one : aroundTargetOf(candidate))
            if (one->IsMyTeam != candidate.IsMyTeam) GetActorArrow(candidate, candidate, *one);
        // Comes after the arrows are made, since they start red and colouring reaches only those
        // already in the list.
        colorArrows(candidate, true);
    }
    void UnSelectActor(BattleActor&) override {
        swapRing(hovered_, red, plain);
        // All arrows can go, because SelectAll draws none here and those present belong to the
        // candidate being left.
        RevertArrows();
    }
    int hovered_ = -1;
};

// Around the hovered candidate itself.
class RoundAttack : public BattleSkillPreviewBase {
    void SelectActor(BattleActor& candidate) override {
        if (candidate.RawPos < 0) return;
        for (const int cell : BattleFormationHelper::GetRound8Way(candidate.RawPos, 1)) ring(square, cell);
    }
    // Nothing else in this preview uses the square, so the whole kind can be taken off.
    void UnSelectActor(BattleActor&) override { ringsOff(square); }
};

// Along the line that holds the most enemies, to the border.
class LineAttack : public BattleSkillPreviewBase {
public:
    using Direction = engine::Vec3 (*)(const BattleActor& candidate);
    explicit LineAttack(Direction withoutEnemies) : withoutEnemies_(withoutEnemies) {}

private:
    void SelectAll() override {
        for (const BattleActor* candidate : candidatesOnField()) {
            BattleActors struck;
            // Fills `struck` and returns the direction of the line; a negative result means that
            // the fallback decides where the arrow points.
            const int dir = BattleFormationHelper::FindMostSoldierByLine(candidate->Dir, candidate->RawPos,
                                                                         !candidate->IsMyTeam, struck);
            GetFieldArrow(*candidate, dir < 0 ? withoutEnemies_(*candidate) : BattleFormationHelper::Dir2Vector(dir));
            for (const BattleActor* enemy : struck) ring(red, enemy->RawPos);
        }
        // Once, after the last arrow, because it numbers the whole list.
        OrderArrow();
    }
    void SelectActor(BattleActor& candidate) override { colorArrows(candidate, true); }
    void UnSelectActor(BattleActor& candidate) override { colorArrows(candidate, false); }
    const Direction withoutEnemies_;
};

}  // namespace

PreviewPtr ThunderAreaPrevew() { return std::make_unique<ThunderArea>(); }
PreviewPtr LinkCenterPreview() { return std::make_unique<LinkCenter>(); }
PreviewPtr RoundAttackPreview() { return std::make_unique<RoundAttack>(); }

PreviewPtr LineAttackPreview() {
    // With no line found, the arrow follows the candidate's own Dir.
    return std::make_unique<LineAttack>(
        [](const BattleActor& candidate) { return BattleFormationHelper::Dir2Vector(candidate.Dir); });
}

PreviewPtr LineAttackSoldierPreview() {
    return std::make_unique<LineAttack>([](const BattleActor& candidate) {
        const BattleActor* target = BattleFieldController::Inst().GetDefaultTarget(candidate, true);
        // Runs from candidate to target: places 1 and 4 along x give a direction of 3 along x.
        return target ? target->GetBasePostion() - candidate.GetBasePostion() : engine::Vec3(0);
    });
}

}  // namespace game
