#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/screen/previews/previews.h"

namespace game {
namespace {

// A fighter, or an empty cell, or nothing.
struct Aim {
    Aim(const BattleActor* target) : actor(target), pos(target ? target->RawPos : -1) {}
    explicit Aim(int cell) : pos(cell) {}
    const BattleActor* actor = nullptr;
    int pos;
};

struct TargetRule {
    Aim (*GetSelectTarget)(const BattleActor& candidate);
    bool redAgain = true;         // the target's ring, when the finger has left the candidate; else it has none
    bool facingArrow = false;     // a candidate without a target points to the border
    bool warnsOfTerrain = false;  // hovering shows whether something lies on the target's cell
};

Aim defaultTargetOf(const BattleActor& candidate) { return BattleFieldController::Inst().GetDefaultTarget(candidate); }

Aim nearestFriendOf(const BattleActor& candidate) {
    constexpr int defaultFindRange = 2;
    const BattleActors friends = BattleFormationHelper::GetFriendlySoldierCamp(candidate, defaultFindRange);
    return friends.empty() ? nullptr : friends.front();
}

Aim bestEyeOf(const BattleActor& candidate) {
    const BattleFieldGridInfo* eye = nullptr;
    BattleFormationHelper::FindMostSoldierByGridEyeLine(candidate, false, eye);
    return Aim(eye ? eye->mapPos : -1);
}

template <auto search> Aim found(const BattleActor& candidate) { return Aim(search(candidate)); }

class TargetPreviewBase : public BattleSkillPreviewBase {
public:
    explicit TargetPreviewBase(TargetRule rule) : rule_(rule) {}

    void SelectAll() override {
        for (const BattleActor* candidate : candidatesOnField()) {
            const Aim aim = rule_.GetSelectTarget(*candidate);
            const engine::Object* point = BattleFieldController::Inst().GetFieldPos(aim.pos);
            if (!point) {
                if (rule_.facingArrow) GetFieldArrow(*candidate, BattleFormationHelper::Dir2Vector(candidate->Dir));
                continue;
            }
            if (aim.actor)
                GetActorArrow(*candidate, *candidate, *aim.actor);
            else
                GetActorToPosArrow(*candidate, point->position());
            allTargets.push_back(aim.pos);
            ring(red, aim.pos);
        }
    }

protected:
    void SelectActor(BattleActor& candidate) override {
        hoveredTarget_ = rule_.GetSelectTarget(candidate).pos;
        if (hoveredTarget_ < 0) return;
        mark(hoveredTarget_);
        colorArrows(candidate, true);
    }
    void UnSelectActor(BattleActor& candidate) override {
        if (hoveredTarget_ >= 0) unmark(std::exchange(hoveredTarget_, -1));
        colorArrows(candidate, false);
    }

    virtual void mark(int pos) {
        const BattleFieldGridInfo* cell =
            rule_.warnsOfTerrain ? BattleFieldController::Inst().GetMapGrid(pos) : nullptr;
        if (!cell)
            swapRing(pos, red, plain);
        else if (cell->mapType != BattleFieldGridInfo::Terrain::none)
            swapRing(pos, red, square);
    }
    virtual void unmark(int pos) {
        ring(plain, pos, false);
        ring(square, pos, false);
        ring(red, pos, rule_.redAgain);
    }
    std::vector<int> allTargets;

private:
    const TargetRule rule_;
    int hoveredTarget_ = -1;
};

// The card hits the whole column of the target.
class WholeColumn : public TargetPreviewBase {
public:
    WholeColumn() : TargetPreviewBase({defaultTargetOf}) {}

private:
    void mark(int pos) override {
        for (const int cell : BattleFormationHelper::GetColumnPos(pos)) swapRing(cell, red, plain);
    }
    void unmark(int pos) override {
        for (const int cell : BattleFormationHelper::GetColumnPos(pos)) {
            ring(red, cell, std::ranges::count(allTargets, cell) > 0);
            ring(plain, cell, false);
        }
    }
};

PreviewPtr previewBy(TargetRule rule) { return std::make_unique<TargetPreviewBase>(rule); }

}  // namespace

PreviewPtr DefaultTargetPreview() { return previewBy({.GetSelectTarget = defaultTargetOf, .redAgain = false}); }
PreviewPtr FriendlyTargetPreview() { return previewBy({.GetSelectTarget = nearestFriendOf, .redAgain = false}); }
PreviewPtr FarthestTargetPreview() { return previewBy({found<BattleFormationHelper::FindFarthestSoldier>}); }
PreviewPtr MinimumHPPreview() { return previewBy({found<BattleFormationHelper::FindMinimumHpSoldier>}); }
PreviewPtr JianRenPreview() { return previewBy({bestEyeOf}); }
PreviewPtr AttackTargetGridWarning() { return previewBy({.GetSelectTarget = defaultTargetOf, .warnsOfTerrain = true}); }
PreviewPtr LineFristPrevew() {
    return previewBy({.GetSelectTarget = found<BattleFormationHelper::FindNearSoldierByLine>, .facingArrow = true});
}
PreviewPtr TargetEmptyPositionPreview() {
    return previewBy({.GetSelectTarget = found<BattleFormationHelper::GetEmptyPosition>, .redAgain = false});
}
PreviewPtr ColumnPreview() { return std::make_unique<WholeColumn>(); }

}  // namespace game
