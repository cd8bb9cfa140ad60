/*
 * Each late update asks the provider whether the widget is due to go before asking where it
 * stands, because a provider whose followed object or camera is gone has no position to give.
 */
#include "battle/play/screen/overlay/battle_scene_ui_base.h"

#include "battle/play/screen/overlay/battle_scene_ui_canvas.h"

namespace game {

void BattleSceneUIBase::follow(std::unique_ptr<UIPosProvider> provider) {
    mPosProvider = std::move(provider);
    if (!mPosProvider->NeedRecycle()) object().setPosition(mPosProvider->GetUIPos());
}

void BattleSceneUIBase::onLateUpdate() {
    if (!mPosProvider) return;
    if (mPosProvider->NeedRecycle()) return Recycle();
    const engine::Vec3 place = mPosProvider->GetUIPos();
    if (!engine::near(place, object().position())) object().setPosition(place);  // what rests is not drawn anew
}

BattleSceneUICanvas* BattleSceneUIBase::canvas() const { return object().getInParents<BattleSceneUICanvas>(); }

}  // namespace game
