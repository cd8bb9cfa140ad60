/*
 * Keeps the stack count of one buff and looks up its row and lasting effect when its ids first
 * come or change. Both constructors and Update end in one private update, and the getters for its
 * look read what that found. They need no null check, because an empty row takes the place of a
 * missing one.
 */
#include "battle/play/field/battle_buff_inst.h"

#include "battle/engine/core/effect_ids.h"
#include "battle/play/perform/row_effects.h"
#include "content/loader_manager.h"
#include "engine/base/log.h"
#include "schema/battle.wire.h"

namespace game {

BattleBuffInst::BattleBuffInst(const NFMsg::MsgBuffChange& change) { Update(change); }
BattleBuffInst::BattleBuffInst(const NFMsg::MsgKorBuff& buff) { update(buff.buffId, buff.buffCfgId, buff.buffCount); }
void BattleBuffInst::Update(const NFMsg::MsgBuffChange& change) {
    update(change.buffId, change.buffCfgId, change.buffCount);
}

void BattleBuffInst::update(std::int64_t id, int configId, int stacks) {
    const bool known = ID == id && ConfigId == configId;
    ID = id;
    ConfigId = configId;
    // Added, not set: a new buff starts at 0, so a first count of 3 gives 3, and a later change of
    // -1 gives 2.
    BuffCount += stacks;
    if (known) return;
    mData = LoaderManager::Instance->GetConfigData<BuffData>(configId);
    if (!mData) engine::error("find buff config error:", configId);
    if (row().effectID) mEffect = RowEffect::Row(row().effectID);
}

const BuffData& BattleBuffInst::row() const {
    // Static, because the getters hand out references to its strings.
    static const BuffData nothing{};
    return mData ? *mData : nothing;
}

// Asks mData and not row(), so that a buff without a row matches no type, not even one numbered 0.
bool BattleBuffInst::Is(Korvane::BuffType type) const { return mData && mData->buffType == int(type); }
bool BattleBuffInst::IsSpiritBody() const { return Is(Korvane::BuffType::WangQu) || Is(Korvane::BuffType::SiGe); }

const std::string& BattleBuffInst::EffectName() const {
    static const std::string none;
    return mEffect ? mEffect->path : none;
}

const EffectData* BattleBuffInst::AddBuffEffect() const { return RowEffect::Row(row().addEffectID); }
const EffectData* BattleBuffInst::RemoveBuffEffect() const { return RowEffect::Row(row().removeEffectID); }
RendererState BattleBuffInst::BodyEffect() const { return RendererState(row().bodyEffect); }
ExActorEffect::EffectType BattleBuffInst::ExEffect() const { return ExActorEffect::EffectType(row().exEffect); }
const std::string& BattleBuffInst::BuffIdleAni() const { return row().standAni; }
const std::string& BattleBuffInst::Icon() const { return row().icon; }

}  // namespace game
