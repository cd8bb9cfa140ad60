#include "battle/engine/core/effect_ids.h"
#include "battle/play/screen/previews/previews.h"
#include "model/rows.h"
#include "model/skill/skill_rules.h"

namespace game {

SkillPreviewType BattleSkillPreviewBase::GetPreviewType(int skillType) {
    using Type = SkillPreviewType;
    switch (SkillType(skillType)) {
        case SkillType::AddBuff: return Type::Self;
        case SkillType::JueDou:
        case SkillType::Attack:
        case SkillType::ZhiCaiZhiQiang:
        case SkillType::BiaoJi: return Type::DefaultTarget;
        case SkillType::TiaoYue: return Type::OtherCenterPos;
        case SkillType::AttackLine:
        case SkillType::BingZhuiShu: return Type::AttackLine;
        case SkillType::JuJi: return Type::FarthestTarget;
        case SkillType::ChaoFeng: return Type::OtherAllActor;
        case SkillType::ChongFeng: return Type::LineFrist;
        case SkillType::HaoHanXingChen: return Type::SectorTarget;
        case SkillType::SetMapOil: return Type::AttackTargetGrid;
        case SkillType::YouHun: return Type::TargetPosTargetActor;
        case SkillType::JianRen: return Type::JianRenPreview;
        case SkillType::Wind: return Type::TargetEmptyPositionPreview;
        default: return Type::None;
    }
}

SkillPreviewType BattleSkillPreviewBase::GetSkillPreviewType(const SkillData& skill) {
    if (IsSoldierPositionSkill(skill)) return SkillPreviewType::SoldierPosition;
    if (IsPositionSkill(skill) && SkillType(skill.skillType) != SkillType::YouHun) return SkillPreviewType::Position;
    const auto* action = row<SkillActionData>(skill.actionID);
    if (!action) return SkillPreviewType::None;
    return action->skillPreview ? SkillPreviewType(action->skillPreview) : GetPreviewType(skill.skillType);
}

PreviewPtr BattleSkillPreviewBase::Get(const SkillData& skill, int career, std::int64_t actorID) {
    using Type = SkillPreviewType;
    switch (GetSkillPreviewType(skill)) {
        case Type::None:
        case Type::Self: return std::make_unique<SelfPreview>();
        case Type::DefaultTarget: return DefaultTargetPreview();
        case Type::HealTarget: return FriendlyTargetPreview();
        case Type::FarthestTarget: return FarthestTargetPreview();
        case Type::MinimumHP: return MinimumHPPreview();
        case Type::LineFrist: return LineFristPrevew();
        case Type::TargetEmptyPositionPreview: return TargetEmptyPositionPreview();
        case Type::JianRenPreview: return JianRenPreview();
        case Type::AttackTargetGrid: return AttackTargetGridWarning();
        case Type::ColumnCenter: return ColumnPreview();
        case Type::ThunderArea: return ThunderAreaPrevew();
        case Type::LinkCenter: return LinkCenterPreview();
        case Type::RoundAttack: return RoundAttackPreview();
        case Type::AttackLine: return LineAttackPreview();
        case Type::AttackLineHasSoldier: return LineAttackSoldierPreview();
        case Type::DefaultDefense: return DefaultDefensePreview();
        case Type::OtherCenterAndDefense: return OtherCenterDefencePreview();
        case Type::BackFarFromEnemy: return BackFarFromEnemyPreview();
        case Type::OtherCenterPos: return OtherCenterPosPreview();
        case Type::FrontSoldierBackFarPos: return FrontSoldierBackFarPosPreview();
        case Type::OtherAllActor: return OtherAllActorPreview();
        case Type::SectorTarget: return SectorTargetPreview();
        case Type::AnyEnemy: return AnyEnemyPreview(actorID, career);
        case Type::Position: return SelectPosPreview();
        case Type::SoldierPosition: return SoldierPositionPreview();
        case Type::TargetPosTargetActor: return TargetPosTargetActor(actorID);
    }
    return nullptr;
}

}  // namespace game
