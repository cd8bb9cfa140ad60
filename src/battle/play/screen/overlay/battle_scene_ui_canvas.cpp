/*
 * Takes widgets from pools, sets them over fighters and cells, and gathers them in again. A Create
 * call draws from the pool for its kind and hands the widget its target; the widget goes back
 * through its own Recycle. Round counters are looked up by the cell they stand on, so a repeated
 * call renews one instead of stacking a second.
 */
#include "battle/play/screen/overlay/battle_scene_ui_canvas.h"

#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/hurt_data.h"
#include "engine/base/log.h"

namespace game {

DEFINE_VIEW(BattleSceneUICanvas)

void BattleSceneUICanvas::CreateHeadUI(BattleActor& actor, engine::Camera* camera) {
    if (BattleHeadUI* before = actor.actorUI()) before->Recycle();
    BattleHeadUI* bar = headPool.Take(headPrefab, object());
    if (!bar) return engine::error("not find head ui");
    bar->Init(actor, camera);
    actor.SetActorUI(bar);
}

void BattleSceneUICanvas::CreateHurtUI(Node* target, engine::Camera* camera, const HurtData& hurt, float showTime) {
    // Words and numbers have separate prefabs and pools. RecycleUI picks the pool by whether the
    // widget has an arrow, so the word prefab must have one and the number prefab none, or texts
    // go back to the wrong pool.
    BattleHurtTextUI* text = hurt.hurtValueStr.empty() ? hurtTextPool.Take(hurtTextPrefab, object())
                                                       : hurtTextStrPool.Take(hurtTextPrefabStr, object());
    if (!text) return engine::error("not find text ui");
    text->Init(target, camera, hurt, showTime);
}

void BattleSceneUICanvas::CreateGridRoundUI(Node* target, engine::Camera* camera, int round) {
    // A round below 1 leaves a counter that already stands there untouched; ReleaseGridUI is what
    // removes it.
    if (round < 1) return;
    BattleGridRoundUI* counter = counterOf(target);  // a cell's display is renewed with each snapshot
    if (!counter) counter = GridRoundUIPool.Take(GridROundUIPrefab, object());
    if (!counter) return engine::error("not find text ui");
    counter->Init(target, camera, round);
}

void BattleSceneUICanvas::RefreshUI(const Node* target, int round) {
    if (BattleGridRoundUI* counter = counterOf(target)) counter->Refresh(round);
}

void BattleSceneUICanvas::ReleaseGridUI(const Node* target) {
    if (BattleGridRoundUI* counter = counterOf(target)) counter->Recycle();
}

// Takes back those whose cell is gone on its way.
BattleGridRoundUI* BattleSceneUICanvas::counterOf(const Node* target) {
    // The search stops at the match, so counters of lost cells further on wait for a later search.
    for (BattleGridRoundUI* counter : GridRoundUIPool.Out()) {
        if (!counter->target)
            counter->Recycle();
        else if (counter->target == target)
            return counter;
    }
    return nullptr;
}

void BattleSceneUICanvas::Recycle() {
    const auto recycle = [](const auto& pool) {
        for (const auto& widget : pool.Out()) widget->Recycle();
    };
    recycle(headPool);
    recycle(hurtTextStrPool);
    recycle(hurtTextPool);
    recycle(GridRoundUIPool);
}

void BattleSceneUICanvas::OnPressActor(bool pressed) {
    BattleCamera* camera = BattleFieldController::Inst().GetBattleCamera();
    if (!pressed || !camera) return;
    const BattleActors under = camera->RayCastActor(ui::currentTouch()->position);
    // The first hit decides: if it is an obstacle, whoever comes after it is not asked about.
    if (!under.empty() && !under.front()->IsObstacle()) CombatManager::Instance->QuerySoldierInfo(under.front()->ID);
}

}  // namespace game
