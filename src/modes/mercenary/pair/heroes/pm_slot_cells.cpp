#include "modes/mercenary/pair/heroes/pm_slot_cells.h"

#include "content/language_manager.h"
#include "kit/heroes/ability_rows.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pair_roles.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmAbilityUI)
DEFINE_VIEW(PmSkillUI)
DEFINE_VIEW(PmAbilitySkillUI)

// ---- slots

void PmSlotUI::show(int slot, std::int64_t content, int level, int PairMercenarySkillData::*cost) {
    const auto* next = row<PairMercenarySkillData>(level + 1);
    pos = slot;
    content_ = content;
    price_ = next ? std::optional(next->*cost) : std::nullopt;
    mLabLevel->setText(level);
    mTrLevelUp->setActive(price_ && !IsVanguard());
    mLabCost->setText(price_.value_or(0));
}

void PmSlotUI::OnClickSlot() {
    GameUtils::PlaySound("ui_toggle");
    actionClickSlot(pos, content_);
}

void PmSlotUI::OnClickLevelUp() {
    GameUtils::PlaySound("click");
    if (price_) actionClickLevelUp(pos, *price_);
}

void PmAbilityUI::SetAbility(const AbilityInfo* ability, int slot, int level) {
    show(slot, ability ? ability->id : 0, level, &PairMercenarySkillData::abilityCost);
    mLabName->setText(ability ? ability->Name() : "");
    mLabDes->setText(ability ? ability->Des() : "");
    mSprIcon->setSprite("");
    if (ability) ShowAbilityIcon(*mSprIcon, *ability);
    mTrEmpty->setActive(!ability);
}

void PmSkillUI::SetSkill(const SkillInfo* skill, int slot, int level) {
    constexpr int textNeedsCareer = 410161, textNeedsLevel = 410141;
    const bool open = level != 0;
    show(slot, skill ? skill->id : 0, level, &PairMercenarySkillData::skillCost);
    mSprIcon->setSprite("");
    if (open && skill) ShowSkillIcon(*mSprIcon, *skill);
    mLabLevel->object().setActive(open);
    mLabLock->object().setActive(!open);
    if (open) return;
    mTrLevelUp->setActive(false);
    const auto* rule = expectedRow<PairMercenarySkillData>(slot + 1);
    mLabLock->setText(rule && rule->skillLevel != 1 ? LanguageManager::GetLanguage(textNeedsLevel, rule->skillLevel)
                                                    : LanguageManager::GetLanguage(textNeedsCareer));
}

// ---- the list to choose from

void ShowIcon(engine::ui::Sprite& icon, const PmSlotContent& content) {
    if (const auto* skill = std::get_if<SkillPtr>(&content))
        ShowSkillIcon(icon, **skill);
    else
        ShowAbilityIcon(icon, *std::get<AbilityPtr>(content));
}

void PmAbilitySkillUI::OnShow(const PmSlotContent& content) {
    const auto show = [this](const auto& entry) {
        mLabName->setText(entry->Name());
        mLabName->setColor(GetShowId && GetShowId() == entry->id ? engine::rgb(0xff8070) : engine::Color());
        const PartnerPtr holder = PairMercenaryManager::Instance->GetPartner(entry->PartnerID());
        mSprFlag->object().setActive(holder != nullptr);
        if (holder) mSprFlag->setSprite(holder->Icon());
    };
    std::visit(show, content);
    ShowIcon(*mSprIcon, content);
}

void PmAbilitySkillUI::OnClickItem() {
    GameUtils::PlaySound("click");
    actionChoose(Data());
}

void PmAbilitySkillUI::OnClickIcon() {
    GameUtils::PlaySound("click");
    actionShow(Data());
}

}  // namespace game
