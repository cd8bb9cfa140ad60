#include "battle/play/screen/hand/skill_use_rules.h"

#include "battle/engine/rules.h"
#include "battle/engine/shared_rules.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/screen/previews/battle_skill_preview_base.h"
#include "content/language_manager.h"
#include "model/skill/skill_rules.h"
#include "ui/notice/game_notice.h"

namespace game::SkillUseRules {
namespace {

using Error = SkillUseError;

bool IsCloneCanUseSkill(SkillType type) { return Korvane::cleanses(type) || type == SkillType::Illusion; }

const BattleActor* masterOf(const BattleActor& clone) {
    return BattleFieldController::Inst().GetBattleActor(clone.masterID);
}

// `plays`: the card is his own. Else he only receives it, which is possible in some states that keep him from playing.
Error IsBusyActor(const BattleActor& actor, bool plays, bool selectOtherTarget) {
    static constexpr BuffType idle[] = {BuffType::DaiDing, BuffType::BugEgg, BuffType::YiJieZhiMen};
    static constexpr std::pair<BuffType, Error> hindrances[] = {
        {BuffType::XuLi, Error::InXuLi},         {BuffType::XuLiBuff, Error::InXuLi},
        {BuffType::QianFu, Error::InQianFu},     {BuffType::ChenMo, Error::InChenMo},
        {BuffType::XuanYun, Error::InXuanYun},   {BuffType::HunLuan, Error::InHunLuan},
        {BuffType::BingDong, Error::InBingDong}, {BuffType::LongXi, Error::InLongXi},
        {BuffType::MinMie, Error::InMinMie},     {BuffType::ShiHua, Error::InShiHua},
        {BuffType::MoTong, Error::InShiFa},      {BuffType::WangQu, Error::InWangQu},
        {BuffType::SiGe, Error::InSiGe}};
    const BattleActor* master = actor.IsClone ? masterOf(actor) : nullptr;
    const BattleActor& judged = master && !master->IsDead() ? *master : actor;
    for (const auto& [buff, error] : hindrances)
        if (judged.HasBuff(buff))
            return selectOtherTarget && (error == Error::InWangQu || error == Error::InSiGe) ? Error::InvalidTarget
                                                                                             : error;
    return plays && std::ranges::any_of(idle, [&](BuffType buff) { return judged.HasBuff(buff); }) ? Error::SelectError
                                                                                                   : Error::None;
}

const BattleActor* enemyStruckBy(SkillType type, const BattleActor& actor) {
    switch (type) {
        case SkillType::JuJi: return BattleFormationHelper::FindFarthestSoldier(actor);
        case SkillType::AttackWeakSoldier: return BattleFormationHelper::FindMinimumHpSoldier(actor);
        case SkillType::Prison: return BattleFormationHelper::GetFrontWayActor(actor, true);
        default: return BattleFieldController::Inst().GetDefaultTarget(actor);
    }
}

Error IsBusyEnemyActor(const SkillData& skill, const BattleActor& actor) {
    const auto type = SkillType(skill.skillType);
    if (!Korvane::IsDirectSkillType(type)) return Error::None;
    const BattleActor* enemy = enemyStruckBy(type, actor);
    if (!enemy) return type == SkillType::JuJi ? Error::SelectError : Error::None;
    if (enemy->logicDead) return Error::SelectError;
    return Korvane::isWarded(*enemy) ? Error::InFouDing : Error::None;
}

Error IsSkillLimit(const SkillData& skill, const BattleActor& actor) {
    for (const BuffType buff : GetLimitBuffs(skill)) {
        if (!actor.HasBuff(buff)) continue;
        if (buff == BuffType::MaBi) return Error::InMaBi;
        if (buff == BuffType::BingDong) return Error::InBingDong;
        if (buff == BuffType::ChanRao) return Error::InChanRao;
        if (buff == BuffType::WangQu) return Error::InWangQu;
    }
    return Error::None;
}

// No enemy stands on the fighter's own cell, so a charge always counts as a move.
Error chargeError(const BattleActor& actor) {
    if (actor.HasBuff(BuffType::MaBi)) return Error::InMaBi;
    if (actor.HasBuff(BuffType::ChanRao)) return Error::InChanRao;
    return actor.CanMove() ? Error::None : Error::SelectError;
}

Error illusionError(const BattleActor& actor) {
    if (actor.IsClone) {
        const BattleActor* master = masterOf(actor);
        if (master && master->IsDead()) return Error::InvalidTarget;
        return master && !master->CanYiShenMove() ? Error::CanNotMove : Error::None;
    }
    for (const int cell : BattleFormationHelper::GetRound8Way(actor.RawPos, 1)) {
        const BattleActor* there = BattleFieldController::Inst().GetActorByPos(cell);
        if (!there || !there->bActive || there->IsDying) return Error::None;
    }
    return Error::InvalidTarget;
}

Error oilError(const BattleActor& actor) {
    const BattleActor* target = BattleFieldController::Inst().GetDefaultTarget(actor);
    if (!target) return Error::SelectError;
    const BattleFieldGridInfo* cell = BattleFieldController::Inst().GetMapGrid(target->RawPos);
    return cell && cell->mapType != BattleFieldGridInfo::Terrain::none ? Error::GridError : Error::None;
}

Error IsSpecialError(const SkillData& skill, const BattleActor& actor) {
    switch (SkillType(skill.skillType)) {
        case SkillType::ChongFeng:
        case SkillType::JiFeiRang: return chargeError(actor);
        case SkillType::Transform:
            return actor.IsBoss || actor.IsElite || actor.IsObstacle() ? Error::InvalidTarget : Error::None;
        case SkillType::Illusion: return illusionError(actor);
        case SkillType::SetMapOil: return oilError(actor);
        case SkillType::Prison: {
            const bool possible = BattleFormationHelper::GetFrontWayActor(actor, true) &&
                                  BattleFormationHelper::GetFarstEmptyPos(actor) != -1;
            return possible ? Error::None : Error::InvalidTarget;
        }
        default: return Error::None;
    }
}

Error missingTargetError(const SkillData& skill, const BattleActor& actor) {
    const SkillPreviewType type = BattleSkillPreviewBase::GetSkillPreviewType(skill);
    const bool needsOne = type == SkillPreviewType::DefaultTarget || type == SkillPreviewType::LinkCenter ||
                          type == SkillPreviewType::ColumnCenter;
    return needsOne && !BattleFieldController::Inst().GetDefaultTarget(actor) ? Error::SelectError : Error::None;
}

}  // namespace

bool IsSheShouSkill(const SkillData& skill) {
    return game::IsSheShouSkill(skill) && BattleFieldController::Inst().GetBuffByType(BuffType::SheShouLingYu, true);
}

bool IsOwner(const SkillData& skill, const BattleActor& actor) {
    using Korvane::CareerRace;
    const auto type = SkillType(skill.skillType);
    const bool mayBeClone = type == SkillType::Illusion || type == SkillType::YinBao;
    return actor.IsMyTeam && (mayBeClone || !actor.IsClone) &&
           Korvane::isOfUser(type, CareerRace(skill.needCareer), CareerRace(actor.GetCareer()),
                             [&](CareerRace race) { return actor.IsCareerRace(int(race)); });
}

bool CanSelect(const SkillData& skill, const BattleActor& actor, bool IsSkillTransform) {
    const auto type = SkillType(skill.skillType);
    switch (SkillTargetType(skill.targetType)) {
        case SkillTargetType::OwnSide_Career:
        case SkillTargetType::OwnSide_Career_EmptyPosition: return IsOwner(skill, actor);
        case SkillTargetType::OwnSide:
            return actor.IsMyTeam &&
                   (type != SkillType::AttackWeakSoldier || BattleFormationHelper::FindMinimumHpSoldier(actor));
        case SkillTargetType::OtherSide: return !actor.IsMyTeam || (type == SkillType::Transform && !IsSkillTransform);
        case SkillTargetType::AllSide:
        case SkillTargetType::EmptyPosition: return true;
        default: return false;
    }
}

Error CanUseSkill(const SkillData& skill, const BattleActor* actor, bool selectOtherTarget) {
    const auto type = SkillType(skill.skillType);
    if (!actor) {
        const auto target = SkillTargetType(skill.targetType);
        const bool needsNone = target == SkillTargetType::ByPositon || target == SkillTargetType::DirectRelease ||
                               SkillUseRules::IsSheShouSkill(skill);
        return needsNone ? Error::None : Error::SelectError;
    }
    if (actor->IsClone && !selectOtherTarget && !IsCloneCanUseSkill(type)) return Error::InvalidTarget;
    if (!CanSelect(skill, *actor, false)) return Error::SelectError;
    const auto target = SkillTargetType(skill.targetType);
    const bool plays = !selectOtherTarget && (target == SkillTargetType::OwnSide_Career ||
                                              target == SkillTargetType::OwnSide_Career_EmptyPosition);
    Error error = Korvane::cleanses(type) ? Error::None : IsBusyActor(*actor, plays, selectOtherTarget);
    for (const auto check : {IsBusyEnemyActor, IsSkillLimit, IsSpecialError, missingTargetError})
        if (error == Error::None) error = check(skill, *actor);
    return error;
}

void ShowErrorNotice(Error error) {
    const auto text = [](int id) { GameNotice::ShowNotcie(5, LanguageManager::GetLanguage(id)); };
    switch (error) {
        case Error::None: return;
        case Error::InXuLi: return text(2306);
        case Error::InChenMo: return text(1153);
        case Error::InXuanYun: return text(1165);
        case Error::InHunLuan: return text(1151);
        case Error::InBingDong: return text(1167);
        case Error::InLongXi: return text(22614);
        case Error::InMaBi: return text(1155);
        case Error::InQianFu: return text(2301);
        case Error::InShiHua: return text(300136);
        case Error::InMinMie: return text(300142);
        case Error::InChanRao: return text(1175);
        case Error::InWangQu: return text(300159);
        case Error::InSiGe: return text(300161);
        case Error::InFouDing: return GameNotice::ShowNotcie(69);
        case Error::InSuoding: return GameNotice::ShowNotcie(113);
        case Error::InShiFa: return GameNotice::ShowNotcie(6);
        case Error::InvalidTarget: return GameNotice::ShowNotcie(3264);
        case Error::CanNotMove: return GameNotice::ShowNotcie(135);
        default: return GameNotice::ShowNotcie(3);
    }
}

}  // namespace game::SkillUseRules
