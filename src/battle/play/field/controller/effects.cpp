// Effects, flying numbers and loot.
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_backround.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/screen/battle_window.h"
#include "content/language_manager.h"
#include "content/particle_pool.h"
#include "core/scene_helpers.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/notice/toasts.h"

namespace game {

namespace {

// Zero: it stays as it is.
engine::Vec3 effectFacing(EffectRotation rotation, const BattleActor& actor, const BattleActor* other) {
    if (rotation == EffectRotation::Formation) return {actor.IsMyTeam ? 1 : -1, 0, 0};
    if (other && rotation == EffectRotation::OtherForward) return BattleFormationHelper::Dir2Vector(other->Dir);
    if (other && rotation == EffectRotation::OtherDir) return actor.GetBasePostion() - other->GetBasePostion();
    return engine::Vec3(0);
}

}  // namespace

ParticleCtrl* BattleFieldController::CreateEffectParticle(BattleActor* actor, const EffectData& row,
                                                          std::int64_t otherActor) {
    return CreateEffectParticle(actor, row.path, EffectPlace(row.place), EffectRotation(row.rotType),
                                EffectAttach(row.attachType), row.hideBackground != 0, otherActor);
}

ParticleCtrl* BattleFieldController::CreateEffectParticle(BattleActor* actor, const std::string& effectPath,
                                                          EffectPlace place, EffectRotation rotation,
                                                          EffectAttach attach, bool hideBg, std::int64_t otherActor) {
    if (effectPath.empty()) return nullptr;
    if (place == EffectPlace::screenUI) return CreateScreenEffectParticle(actor, effectPath);
    ParticleCtrl* effect = actor && place != EffectPlace::fullscreen
                               ? actor->ShowEffect(GameUtils::Effect2ActorPlace(place), effectPath, rotation, attach)
                               : ParticlePool::Instance().Show(EffectPath(effectPath));
    if (!effect) return nullptr;
    if (actor) {
        if (place == EffectPlace::Zcenter && mField)
            Utils::SetPositionZ(effect->object(), mField->object().position().z);
        const Vec3 facing = effectFacing(rotation, *actor, GetBattleActor(otherActor));
        if (facing != Vec3(0)) effect->object().setRotation(engine::lookRotation(facing));
    }
    if (hideBg && effect->duration > 0) BattleBackroundManager::GetInst().HideDuring(*effect);
    return effect;
}

// Only what the player's own fighters do.
ParticleCtrl* BattleFieldController::CreateScreenEffectParticle(const BattleActor* actor,
                                                                const std::string& effectPath) {
    if (!actor || !actor->IsMyTeam || !uiCtr_) return nullptr;
    ParticleCtrl* effect = ParticlePool::Instance().Show(EffectPath(effectPath));
    uiCtr()->ShowScreenEffect(effect);
    return effect;
}

void BattleFieldController::ShowActorHurt(BattleActor& actor, const HurtData& hurt) {
    const auto show = [this](BattleActor* on, const HurtData& text) { DoShowActorHurt(*on, text); };
    hurtShowQueues.try_emplace(&actor, show).first->second.EnqueueShow(&actor, hurt);
}

void BattleFieldController::DoShowActorHurt(BattleActor& actor, const HurtData& hurt) {
    constexpr float flight = 2, shown = 1;  // seconds
    if (!actor.bActive || !mField || !uiCtr_) return;
    engine::Object& carrier = mField->GetHurtTran(flight, actor.GetPos(ActorPlace::center), hurt.hurtDir);
    uiCtr()->ShowHurt(&carrier, GetBattleCamera(), hurt, shown);
}

void BattleFieldController::TryLootBegin(const BattleActor& actor) {
    const int loot = CombatManager::Instance->GetRewardItemID(actor.ID);
    if (loot && mField) mField->DoLoot(loot, actor.RawPos);
}

void BattleFieldController::ShowLootUI(int lootId) {
    if (const ItemInfoPtr item = ItemInfo::NewItemInfo(lootId, 1))
        GameNotice::ShowAchieve({item->Icon(), item->Name(), 1, item->Quality(), item->ItemType()});
}

}  // namespace game
