// A fighter's buffs, and the five ways they are seen: an effect while they last, one when they come and go, the look of
// the body, an idle pose, and something that follows their stacks.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/row_effects.h"
#include "content/language_manager.h"
#include "model/hero/stat_texts.h"
#include "schema/battle.wire.h"

namespace game {

namespace {

constexpr int immuneToBuff = -99;  // in place of a count
constexpr int immuneText = 346;

bool hidesHeadDisplay(const BattleBuffInst& buff) {
    using enum Korvane::BuffType;
    return buff.IsSpiritBody() || buff.Is(DaiDing) || buff.Is(Wind);
}

}  // namespace

void BattleActor::OnChangeBuff(const NFMsg::MsgBuffChange& recorded) {
    NFMsg::MsgBuffChange change = recorded;
    if (!mActor || !change.buffCount) return;
    if (change.buffCount == immuneToBuff)
        return BattleFieldController::Inst().ShowActorHurt(
            *this, {.hurtValueStr = LanguageManager::GetLanguage(immuneText), .hurtShowType = HurtShowType::Mainyi});

    const auto held = std::ranges::find(mBuffTab, change.buffId, &BattleBuffInst::ID);
    const bool isNew = held == mBuffTab.end();
    if (isNew && (takenEarly_[change.buffId] += change.buffCount) <= 0) return;
    if (isNew) change.buffCount = takenEarly_.extract(change.buffId).mapped();
    if (!isNew) held->Update(change);
    const BattleBuffInst buff = isNew ? mBuffTab.emplace_back(change) : *held;

    if (change.buffCount > 0) {
        if (isNew && bActive) onBuffAdded(buff);
        if (!isNew || bActive) {
            playOnce(buff.AddBuffEffect());
            if (buff.mEffect) RowEffect::PlaySound(buff.mEffect->sound);
        }
        AddPropertyText(buff);
    }
    if (buff.BuffCount < 1) {
        std::erase_if(mBuffTab, [&buff](const BattleBuffInst& one) { return one.ID == buff.ID; });
        takenEarly_[buff.ID] = buff.BuffCount;
        onBuffRemoved(buff);
    } else {
        mActor->SetExEffect(buff.ExEffect(), buff.BuffCount);
    }
    RefreshUI();
}

void BattleActor::onBuffAdded(const BattleBuffInst& buff) {
    showBuffEffect(buff);
    if (!buff.BuffIdleAni().empty()) showIdlePose(buff.BuffIdleAni());
    if (buff.BodyEffect() != RendererState::Normal) mActor->SetRenderState(buff.BodyEffect());
    if (buff.Freezes()) Idle();
    if (hidesHeadDisplay(buff)) SetUIView(false);
}

void BattleActor::onBuffRemoved(const BattleBuffInst& buff) {
    if (!std::ranges::count(mBuffTab, buff.EffectName(), &BattleBuffInst::EffectName))
        mActor->HideBuffEffect(buff.EffectName());
    playOnce(buff.RemoveBuffEffect());
    if (buff.BodyEffect() != RendererState::Normal) showBodyLook(GetBuffBodyEffect());
    mActor->ClearExEffect(buff.ExEffect());
    if (!buff.BuffIdleAni().empty()) showIdlePose(FindBuffIdle());
    if (buff.Freezes() && buff.BodyEffect() != RendererState::DieNotMove) Idle();
    if (buff.Is(BuffType::DaiDing)) SetUIView(true);
}

void BattleActor::playOnce(const EffectData* effect) {
    if (!RowEffect::Skipped()) RowEffect::Show(effect, this);
}

void BattleActor::AddPropertyText(const BattleBuffInst& buff) {
    if (!buff.mData || !buff.mData->propertyParam || buff.mData->ignore > 1) return;
    for (const auto& [kind, value] : GameUtils::GetPropertyAttributeSet(buff.mData->propertyParam))
        BattleFieldController::Inst().ShowActorHurt(*this,
                                                    {.hurtValue = value, .hurtValueStr = ToString(PropertyType(kind))});
}

void BattleActor::UpdataBuff(const std::vector<NFMsg::MsgKorBuff>& buffs) {
    mBuffTab = BattleBuffs(buffs.begin(), buffs.end());
    RefreshBuffEffect();
    RefreshEffect();
}

// ---- looks

void BattleActor::showBuffEffect(const BattleBuffInst& buff) {
    const EffectData* effect = buff.mEffect;
    if (!effect || effect->path.empty() || !GameUtils::IsActorEffect(EffectPlace(effect->place))) return;
    mActor->ShowBuffEffect(GameUtils::Effect2ActorPlace(EffectPlace(effect->place)), effect->path,
                           EffectRotation(effect->rotType), EffectAttach(effect->attachType));
}

void BattleActor::showBodyLook(RendererState look) {
    mActor->SetRenderState(look == RendererState::Normal && IsClone ? RendererState::Clone : look);
}

// One that is frozen stays so.
void BattleActor::showIdlePose(const std::string& clip) {
    const bool frozen = mActor->IsFreeze() && FindFreezeEffect();
    mActor->SetAniIdle(clip);
    if (frozen && !mActor->IsFreeze()) mActor->Freeze();
}

void BattleActor::clearBuffLooks() {
    if (!mActor) return;
    mActor->HideBuffEffectAll();
    mActor->ClearAllExEffect();
    mActor->Highlight(false);
    showBodyLook(RendererState::Normal);
    showIdlePose("");
}

void BattleActor::RefreshEffect() {
    if (mActor) {
        if (const std::string pose = FindBuffIdle(); !pose.empty()) showIdlePose(pose);
        showBodyLook(IsClone ? RendererState::Clone : GetBuffBodyEffect());
        if (FindFreezeEffect()) Idle();
    }
    RefreshUI();
}

void BattleActor::RefreshBuffEffect() {
    if (!mActor) return;
    mActor->HideBuffEffectAll();
    for (const BattleBuffInst& buff : mBuffTab) {
        showBuffEffect(buff);
        mActor->SetExEffect(buff.ExEffect(), buff.BuffCount);
    }
}

void BattleActor::SetBuffEffectView(bool shown) {
    if (!mActor) return;
    mActor->HideBuffEffectAll();
    if (!shown) return;
    if (FindFreezeEffect()) Idle();
    for (const BattleBuffInst& buff : mBuffTab) showBuffEffect(buff);
}

}  // namespace game
