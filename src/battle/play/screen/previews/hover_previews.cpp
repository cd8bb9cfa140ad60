#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/screen/previews/previews.h"
#include "content/object_pool.h"

namespace game {
namespace {

class AllEnemies : public BattleSkillPreviewBase {
    void SelectActor(BattleActor&) override {
        for (const BattleActor* enemy : BattleFieldController::Inst().GetSideActor(false)) ring(red, enemy->RawPos);
    }
    void UnSelectActor(BattleActor&) override { ringsOff(red); }
};

// The enemies in the fan that holds the most.
class Sector : public BattleSkillPreviewBase {
    void SelectActor(BattleActor& candidate) override {
        if (candidate.RawPos < 0) return;
        BattleActors struck;
        const engine::Vec3 foot = candidate.GetBasePostion();
        const engine::Vec3 direction = BattleFormationHelper::Dir2Vector(
            BattleFormationHelper::FindMostSoldierByShanXing(candidate, candidate.RawPos, struck));
        float length = glm::distance(foot, BattleFieldController::Inst().GetDirOutPoint(foot, direction));
        for (const BattleActor* enemy : struck) {
            length = std::max(length, glm::distance(foot, enemy->GetBasePostion()) + 0.5f);
            ring(red, enemy->RawPos);
        }
        GetSector(foot, direction, length);
    }
    void UnSelectActor(BattleActor&) override {
        ringsOff(red);
        PoolCtrl::Revert(std::exchange(sector, nullptr));
    }

    // The fan is placed but not drawn: the rings tell enough.
    void GetSector(engine::Vec3 foot, engine::Vec3 direction, float length) {
        sector = SceneObjectPool::Instance().GetObject("Prefabs/sector");
        if (!sector) return;
        if (auto* renderer = sector->get<engine::MeshRenderer>()) renderer->setEnabled(false);
        sector->setPosition(foot + engine::Vec3(0, 0.3f, 0));
        sector->setRotation(engine::lookRotation(direction));
        sector->setLocalScale(engine::Vec3(length / 2));
    }
    engine::Handle<engine::Object> sector;
};

// Links the hovered fighter with the card's owner.
class ToOwner : public BattleSkillPreviewBase {
public:
    explicit ToOwner(BattleActor* owner) : maoJiang(owner) {}

private:
    BattleActor* RealUser() const override { return maoJiang; }
    void SelectActor(BattleActor& hovered) override {
        if (!maoJiang || maoJiang->RawPos < 0) return;
        ring(plain, maoJiang->RawPos);
        GetActorArrow(hovered, hovered, *maoJiang);
        colorArrows(hovered, true);
    }
    void UnSelectActor(BattleActor&) override {
        ringsOff(plain);
        RevertArrows();
    }
    const engine::Handle<BattleActor> maoJiang;
};

}  // namespace

PreviewPtr OtherAllActorPreview() { return std::make_unique<AllEnemies>(); }
PreviewPtr SectorTargetPreview() { return std::make_unique<Sector>(); }

PreviewPtr AnyEnemyPreview(std::int64_t actorID, int career) {
    constexpr int wholeField = 99;
    if (BattleActor* owner = BattleFieldController::Inst().GetBattleActor(actorID))
        return std::make_unique<ToOwner>(owner);
    const BattleActors ofCareer = BattleFormationHelper::GetSoldierCampByCareer(nullptr, 0, wholeField, true, career);
    return std::make_unique<ToOwner>(ofCareer.empty() ? nullptr : ofCareer.front());
}

}  // namespace game
