#include "kit/heroes/ability_rows.h"

#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerAbilityUI)
DEFINE_VIEW(PartnerSkillUI)

void ShowSkillIcon(engine::ui::Sprite& icon, const SkillInfo& skill, const char* atlas) {
    icon.setAtlas(skill.Atlas().empty() ? atlas : skill.Atlas());
    icon.setSprite(skill.Icon());
}

void ShowAbilityIcon(engine::ui::Sprite& icon, const AbilityInfo& ability) {
    icon.setAtlas("buffAtlas");
    icon.setSprite(ability.Icon());
}

void PartnerAbilityUI::SetInfo(const AbilityPtr& ability) {
    info = ability;
    mLabName->setText(ability->Name());
    mLabDes->setText(ability->Des(ability->IsAbilityEx() ? "[f846ff]" : abilityValueColor));
    mLabLevel->setText(ability->Level());
    ShowAbilityIcon(*mSprIcon, *ability);
}

void PartnerAbilityUI::OnClickAbility() {
    GameUtils::PlaySound("click");
    if (info) actionClickAbility(info);
}

void PartnerSkillUI::SetInfo(const SkillPtr& skill, std::function<void(const SkillPtr&)> action) {
    info = skill;
    actionClickSkill = std::move(action);
    mLabName->setText(skill->Name());
    mLabLevel->setText(skill->SkillLevel());
    ShowSkillIcon(*mSprIcon, *skill);
}

void PartnerSkillUI::OnClickSkill() {
    GameUtils::PlaySound("click");
    if (info) actionClickSkill(info);
}

}  // namespace game
