// A card is let go.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/screen/hand/skill_use_rules.h"
#include "battle/play/screen/previews/battle_skill_preview_base.h"
#include "model/rows.h"
#include "model/skill/skill_rules.h"
#include "ui/notice/game_notice.h"

namespace game::SkillUseRules {
namespace {

bool refused(SkillUseError error) {
    ShowErrorNotice(error);
    return error != SkillUseError::None;
}

// Its row, unless it is locked or can't be paid.
const SkillData* affordable(const BattleSkillInst& card) {
    constexpr int tooLittleMp = 1;
    const auto* skill = expectedRow<SkillData>(card.ConfigID);
    if (!skill || (card.HasFlag(Korvane::KorSkillFlag::suoding) && refused(SkillUseError::InSuoding))) return nullptr;
    if (BattleFieldController::Inst().IsMpEnough(card.ActorID, *skill, card.MpEx)) return skill;
    GameNotice::ShowNotcie(tooLittleMp);
    return nullptr;
}

const BattleActor* GetSkillRealUser(const BattleSkillInst& card, const SkillData& skill) {
    if (SkillType(skill.skillType) != SkillType::Transform) return nullptr;
    const auto preview = BattleSkillPreviewBase::Get(skill, skill.needCareer, card.ActorID);
    return preview ? preview->RealUser() : nullptr;
}

bool canTransform(const SkillData& skill, const BattleActor& user, const BattleActor& target) {
    constexpr int modelThatStays = 900;
    if (target.mModelId == modelThatStays) return !refused(SkillUseError::InvalidTarget);
    if (refused(CanUseSkill(skill, &user))) return false;
    if (CanUseSkill(skill, &target, true) == SkillUseError::InvalidTarget)
        return !refused(SkillUseError::InvalidTarget);
    return !target.logicDead;
}

// ZhuJian forges another card of its career; its own kind and KingPower won't do.
bool UseZhuJianSkill(const BattleSkillInst& card, const SkillData& skill, const BattleSkills& hand) {
    constexpr int nothingToForge = 111;
    if (SkillType(skill.skillType) != SkillType::ZhuJian) return true;
    int forges = 0, kings = 0, others = 0;
    for (const BattleSkillInst& held : hand) {
        const auto* other = held.ID != card.ID ? row<SkillData>(held.ConfigID) : nullptr;
        if (!other) continue;
        if (SkillType(other->skillType) == SkillType::KingPower)
            ++kings;
        else if (other->needCareer == skill.needCareer)
            ++(SkillType(other->skillType) == SkillType::ZhuJian ? forges : others);
    }
    if (forges != 1 || kings > 1 || others > 0) return true;
    GameNotice::ShowNotcie(nothingToForge);
    return false;
}

bool UseYouHunSkill(const BattleSkillInst& card, const SkillData& skill) {
    if (SkillType(skill.skillType) != SkillType::YouHun) return true;
    const BattleActor* owner = BattleFieldController::Inst().GetBattleActor(card.ActorID);
    return !owner || !refused(CanUseSkill(skill, owner));
}

}  // namespace

void UseSelect(const BattleSkillInst& card, const BattleActor& target) {
    const SkillData* skill = affordable(card);
    if (!skill) return;
    const BattleActor* user = GetSkillRealUser(card, *skill);
    const bool possible = user ? canTransform(*skill, *user, target)
                               : !refused(CanUseSkill(*skill, &target)) && target.mTallybook.hp() >= 1;
    if (possible) BattleFieldController::Inst().UseSkill(card.ID, target.ID, target.RawPos, user ? user->ID : 0);
}

void UseSelect(const BattleSkillInst& card, int pos, const BattleSkills& hand) {
    const SkillData* skill = affordable(card);
    if (!skill || !UseZhuJianSkill(card, *skill, hand) || !UseYouHunSkill(card, *skill)) return;
    BattleFieldController& field = BattleFieldController::Inst();
    const int cell = BattleFormationHelper::HomeCourtPos(pos);
    if (std::ranges::count(field.logicPosTab, cell) == 0) field.UseSkill(card.ID, 0, cell, 0);
}

void UseSelect(const BattleSkillInst& card, const BattleSkills& hand) {
    const SkillData* skill = affordable(card);
    if (skill && CanUseSkill(*skill, nullptr) == SkillUseError::None && UseZhuJianSkill(card, *skill, hand))
        BattleFieldController::Inst().UseSkill(card.ID, 0, 0, 0);
}

}  // namespace game::SkillUseRules
