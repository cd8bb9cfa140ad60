#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/previews/previews.h"

namespace game {
namespace {

// The cell under the finger is red in place of its plain ring, if the card can go there.
class OnCell : public BattleSkillPreviewBase {
public:
    explicit OnCell(bool showsFighters) : showsFighters_(showsFighters) {}

private:
    bool IsShowHover() const override { return showsFighters_; }
    bool TellsWhoIsHovered() const override { return showsFighters_; }
    bool OnSelectPos(int pos) override {
        const bool legal = isCandidateCell(pos);
        if (!legal) pos = -1;
        if (pos == lastSelectPosition) return legal;
        ringsOff(red);
        RevertArrows();
        ring(plain, std::exchange(lastSelectPosition, pos));
        swapRing(pos, plain, red);
        if (legal) enter(pos);
        return legal;
    }
    virtual void enter(int /*pos*/) {}

    const bool showsFighters_;
    int lastSelectPosition = -1;
};

// And the owner's way there, and whom he would attack from it.
class AttackFromCell : public OnCell {
public:
    explicit AttackFromCell(BattleActor* owner) : OnCell(true), mActor(owner) {}

private:
    void enter(int pos) override {
        if (!mActor || mActor->RawPos < 0) return;
        const BattleFieldController& field = BattleFieldController::Inst();
        GetActorToPosArrow(*mActor, field.GetFieldPos(pos)->position());
        if (const BattleActor* target = field.GetDefaultTargetByPos(*mActor, pos)) ring(red, target->RawPos);
    }
    const engine::Handle<BattleActor> mActor;
};

}  // namespace

PreviewPtr SelectPosPreview() { return std::make_unique<OnCell>(false); }
PreviewPtr SoldierPositionPreview() { return std::make_unique<OnCell>(true); }
PreviewPtr TargetPosTargetActor(std::int64_t actorID) {
    return std::make_unique<AttackFromCell>(BattleFieldController::Inst().GetBattleActor(actorID));
}

}  // namespace game
