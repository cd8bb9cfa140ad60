#include "battle/play/screen/battle_skill_ctr.h"

#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/hand/skill_use_rules.h"
#include "battle/play/screen/previews/battle_skill_preview_base.h"
#include "model/skill/skill_rules.h"
#include "schema/battle.wire.h"
#include "ui/ui_manager.h"

namespace game {

BattleSkillInst::BattleSkillInst(const NFMsg::MsgKorSkill& record)
    : ID(record.id), ConfigID(record.configID), ActorID(record.soldierID), State(record.cardtype), MpEx(record.mpex) {}

BattleSkillCtr& BattleSkillCtr::GetInst() {
    static auto& one = *new BattleSkillCtr;  // never destroyed: whatever ends last may still clear it
    return one;
}
BattleSkillCtr::BattleSkillCtr() = default;
BattleSkillCtr::~BattleSkillCtr() = default;

// ---- the cards

BattleSkillInst& BattleSkillCtr::hold(const BattleSkillInst& card) {
    const auto held = std::ranges::find(allSkill, card.ID, &BattleSkillInst::ID);
    return held == allSkill.end() ? allSkill.emplace_back(card) : *held = card;
}

BattleSkills BattleSkillCtr::Init(const std::vector<NFMsg::MsgKorSkill>& records) {
    allSkill.clear();
    for (const NFMsg::MsgKorSkill& record : records) hold(BattleSkillInst(record));
    return allSkill;
}

void BattleSkillCtr::AddSkill(const std::vector<NFMsg::MsgKorSkill>& records) {
    for (const NFMsg::MsgKorSkill& record : records) {
        const BattleSkillInst card(record);
        if (!card.HasFlag(Korvane::KorSkillFlag::backin) || !GetSkillInst(card.ID))
            hold(card);
        else if (UIManager::Instance()->IsOpen<BattleWindow>())
            UIManager::Instance()->FindWindow<BattleWindow>()->RefreshSkillState({card});
    }
}

BattleSkills BattleSkillCtr::ChangeSkillState(const std::vector<NFMsg::MsgKorSkill>& records) {
    BattleSkills changed;
    for (const NFMsg::MsgKorSkill& record : records) {
        const BattleSkillInst* held = GetSkillInst(record.id);
        // A card that was just played may be marked to keep its price. That doesn't bring it back.
        if (!held && BattleSkillInst(record).HasFlag(Korvane::KorSkillFlag::keepmpex)) continue;
        BattleSkillInst card = held ? *held : BattleSkillInst(record);
        card.State = record.cardtype;
        card.MpEx = record.mpex;
        changed.push_back(hold(card));
        if (card.HasFlag(Korvane::KorSkillFlag::xiaohui)) RemoveSkill(card.ID);
    }
    return changed;
}

const BattleSkillInst* BattleSkillCtr::GetSkillInst(std::int64_t id) const {
    const auto held = std::ranges::find(allSkill, id, &BattleSkillInst::ID);
    return held == allSkill.end() ? nullptr : &*held;
}

bool BattleSkillCtr::RemoveSkill(std::int64_t id) {
    return std::erase_if(allSkill, [id](const BattleSkillInst& card) { return card.ID == id; });
}

bool BattleSkillCtr::RemoveSkill(std::int64_t id, BattleSkillInst& removed) {
    if (const BattleSkillInst* held = GetSkillInst(id)) removed = *held;
    return RemoveSkill(id);
}

void BattleSkillCtr::Clear() {
    allSkill.clear();
    CancelSelect();
}

// ---- choosing a target

namespace {

BattleActors ownersOfCard(const SkillData& skill) {
    BattleActors own = BattleFieldController::Inst().GetSideActor(true);
    std::erase_if(own, [&skill](const BattleActor* one) { return !SkillUseRules::IsOwner(skill, *one); });
    return own;
}

BattleFieldController::Points emptyCellsFor(const SkillData& skill) {
    const BattleFieldController& field = BattleFieldController::Inst();
    switch (SkillType(skill.skillType)) {
        case SkillType::TrapBomb:
        case SkillType::YinBaoBomb: return field.GetGridTypeEmptyPos();
        case SkillType::ChongDong: return field.GetEmptyPos();
        default: return field.GetEmptyNoBombPos();
    }
}

BattleSkillSelectInfo selectionOf(BattleSkillSelectInfo::SelectType type, const BattleActors& actors,
                                  const BattleFieldController::Points& cells = {}) {
    BattleSkillSelectInfo info{type, {}, {cells.begin(), cells.end()}};
    for (BattleActor* actor : actors)
        if (actor->bActive && actor->CanBeChoosen()) info.selectActors.emplace_back(actor);
    return info;
}

}  // namespace

BattleSkillSelectInfo BattleSkillCtr::FindSelect(SkillTargetType targetType, const SkillData& skill) {
    using Type = BattleSkillSelectInfo::SelectType;
    const BattleFieldController& field = BattleFieldController::Inst();
    switch (int(targetType) == 0 ? SkillTargetType::AllSide : targetType) {
        case SkillTargetType::OwnSide_Career: return selectionOf(Type::Actor, ownersOfCard(skill));
        case SkillTargetType::OwnSide:
            return selectionOf(Type::Actor, SkillType(skill.skillType) == SkillType::AttackWeakSoldier
                                                ? field.GetMinimumHpActorNotNull(true)
                                                : field.GetSideActor(true));
        case SkillTargetType::OtherSide: return selectionOf(Type::Actor, field.GetSideActor(false));
        case SkillTargetType::AllSide: return selectionOf(Type::Actor, field.GetAllActor());
        case SkillTargetType::ByPositon: return selectionOf(Type::Position, {}, field.GetAllPos());
        case SkillTargetType::EmptyPosition: return selectionOf(Type::Position, {}, emptyCellsFor(skill));
        case SkillTargetType::DirectRelease: return selectionOf(Type::Field, {});
        case SkillTargetType::OwnSide_Career_EmptyPosition:
            return selectionOf(Type::ActorPosition, ownersOfCard(skill), emptyCellsFor(skill));
    }
    return {};
}

void BattleSkillCtr::Highlight(const BattleSkillSelectInfo& info, bool on) {
    BattleFieldController& field = BattleFieldController::Inst();
    if (info.selectType == BattleSkillSelectInfo::SelectType::Field) field.HighlightField(on);
    for (BattleActor* actor : info.selectActors)
        if (actor) actor->Highlight(on);
    for (const engine::Object* cell : info.selectPos)
        if (cell) field.Highlight(BattleField::FieldHLType::eff_batring03, cell, on);
}

void BattleSkillCtr::Select(const SkillData& skill, int career, std::int64_t actorID) {
    CancelSelect();
    const bool direct = SkillUseRules::IsSheShouSkill(skill);
    currSelect = std::make_unique<BattleSkillSelectInfo>(
        FindSelect(direct ? SkillTargetType::DirectRelease : SkillTargetType(skill.targetType), skill));
    Highlight(*currSelect, true);
    preview = direct ? std::make_unique<SelfPreview>() : BattleSkillPreviewBase::Get(skill, career, actorID);
    if (!preview) return;
    preview->InitSelect(*currSelect);
    preview->SelectAll();
}

void BattleSkillCtr::CancelSelect() {
    if (const auto info = std::move(currSelect)) {
        if (info->IsSelectPosition()) OnSelectPosition(-1);
        Highlight(*info, false);
    }
    if (const auto shown = std::move(preview)) shown->HideAll();
}

void BattleSkillCtr::OnSelectActor(BattleActor* actor) {
    if (preview) preview->OnSelectActor(actor);
}

bool BattleSkillCtr::OnSelectPosition(int pos) { return preview && preview->OnSelectPos(pos); }

bool BattleSkillCtr::ShowSkillPreviewArrow(const SkillData& skill) {
    const bool aims = BattleSkillPreviewBase::GetSkillPreviewType(skill) != SkillPreviewType::None ||
                      SkillTargetType(skill.targetType) != SkillTargetType::DirectRelease;
    return aims && !SkillUseRules::IsSheShouSkill(skill);
}

}  // namespace game
