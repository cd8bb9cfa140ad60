#include "battle/play/perform/hurt_data.h"

#include "battle/play/perform/battle_const.h"
#include "engine/base/clock.h"
#include "engine/scene/object.h"

namespace game {

void HurtQueue::EnqueueShow(BattleActor* actor, const HurtData& hurt) {
    const double now = engine::clock().time();
    if (now - mLastHurtTime >= BattleConst::HURT_TEXT_INTERVAL) {
        mLastHurtTime = now;
        mCall(actor, hurt);
        return;
    }
    mLastHurtTime += BattleConst::HURT_TEXT_INTERVAL;
    const float speed = engine::clock().timeScale;  // timers know real time only
    timers_.StartTimer((mLastHurtTime - now) / (speed > 0 ? speed : 1), TimeMode::Once,
                       [show = mCall, actor, hurt] { show(actor, hurt); });
}

void HurtTranData::Update() {
    const float step = engine::clock().deltaTime();
    lifeTime -= step;
    v.y -= FLY_TRANS_GRAVITY * step;
    if (tran) tran->setPosition(tran->position() + v * step);
}

}  // namespace game
