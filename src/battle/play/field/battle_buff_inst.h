// A buff on a fighter or on a side, as far as it is seen.
#pragma once
#include <string>

#include "battle/engine/core/ids.h"
#include "battle/play/field/fwd.h"
#include "figures/actor_renderer_helper.h"
#include "figures/ex_actor_effect.h"

namespace game {

// One without a row is counted and has no look.
class BattleBuffInst {
public:
    explicit BattleBuffInst(const NFMsg::MsgBuffChange& change);
    explicit BattleBuffInst(const NFMsg::MsgKorBuff& buff);
    void Update(const NFMsg::MsgBuffChange& change);  // its count is a difference

    std::int64_t ID = 0;
    int ConfigId = 0;
    int BuffCount = 0;  // stacks
    const BuffData* mData = nullptr;
    const EffectData* mEffect = nullptr;  // shown while it lasts

    bool Is(Korvane::BuffType type) const;
    const std::string& EffectName() const;
    const EffectData* AddBuffEffect() const;
    const EffectData* RemoveBuffEffect() const;
    RendererState BodyEffect() const;
    ExActorEffect::EffectType ExEffect() const;
    const std::string& BuffIdleAni() const;
    const std::string& Icon() const;
    bool IsHideType() const { return BodyEffect() == RendererState::Transparent; }
    bool IsSpiritBody() const;
    bool Freezes() const { return ActorRendererHelper::IsFreezeState(BodyEffect()); }

private:
    void update(std::int64_t id, int configId, int stacks);
    const BuffData& row() const;
};

using BattleBuffs = std::vector<BattleBuffInst>;  // in the order they came

}  // namespace game
