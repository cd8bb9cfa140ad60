#include "social/profile/others/player_partner_cells.h"

#include "kit/heroes/ability_rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PlayerPartnerEquipUI)
DEFINE_VIEW(PlayerPartnerPassiveUI)
DEFINE_VIEW(PlayerPartnerActiveUI)

static void clickHeroCell(const std::function<void()>& clicked) {
    if (!clicked) return;
    GameUtils::PlaySound("click");
    clicked();
}

void PlayerPartnerEquipUI::SetUI(const WornGear& gear, std::function<void()> clicked) {
    onClick = gear.equip ? std::move(clicked) : nullptr;
    mLook->SetDivertEquip(gear.equip.get(), gear.rune.get(), true);
}
void PlayerPartnerEquipUI::OnClicked() { clickHeroCell(onClick); }

void PlayerPartnerPassiveUI::SetUI(const AbilityPtr& ability, std::function<void()> clicked) {
    onClick = ability ? std::move(clicked) : nullptr;
    object().setActive(ability != nullptr);
    if (!ability) return;
    labLv->setText(ability->Level());
    ShowAbilityIcon(*sprIcon, *ability);
}
void PlayerPartnerPassiveUI::OnClicked() { clickHeroCell(onClick); }

void PlayerPartnerActiveUI::SetUI(const SkillPtr& skill, std::function<void()> clicked) {
    onClick = skill ? std::move(clicked) : nullptr;
    object().setActive(skill != nullptr);
    if (!skill) return;
    labLv->setText(skill->Level());
    ShowSkillIcon(*sprIcon, *skill);
}
void PlayerPartnerActiveUI::OnClicked() { clickHeroCell(onClick); }

}  // namespace game
