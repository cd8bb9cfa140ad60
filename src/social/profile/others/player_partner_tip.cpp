#include "social/profile/others/player_partner_tip.h"

#include "content/language_manager.h"
#include "kit/heroes/ability_rows.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/item/rune_suit.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PlayerPartnerTip)

void PlayerPartnerTip::onCreated() {
    if (trSkill) trSkill->actionBack = [this] { Hide(); };
}

void PlayerPartnerTip::Hide() { TurnTo(Kind::none, 0); }

void PlayerPartnerTip::OnClickClose() {
    GameUtils::PlaySound("click");
    Hide();
}

bool PlayerPartnerTip::TurnTo(Kind kind, int config) {
    object().setActive(kind != Kind::none);
    if (kind == shownKind_ && config == shownConfig_) return false;
    shownKind_ = kind;
    shownConfig_ = config;
    trEquip->setActive(kind == Kind::equip);
    trAbility->setActive(kind == Kind::ability);
    trSkill->object().setActive(kind == Kind::skill);
    return true;
}

void PlayerPartnerTip::RefreshEquip(const WornGear& gear, const std::vector<RunePtr>& allRunes) {
    const EquipItemInfo& equip = *gear.equip;
    if (!TurnTo(Kind::equip, equip.ConfigId())) return;
    equipUI->SetUI(gear);
    ShowQualityName(*labEquipName, equip.Name(), int(equip.Quality()));
    labEquipPos->setText(LanguageManager::GetItemSubTypeName(equip.ItemData().itemType));
    labEquipProperty->setText(EquipStatText(equip));
    const float height = ShowUpStats(equip, ShowRune(gear.rune, allRunes, labEquipProperty->printedSize().y));
    labEquipDes->setText(equip.Des());
    PlaceY(&labEquipDes->object(), height > 0 ? -height - 6 : -11);
    mScrollEquipDes->reset();
}

float PlayerPartnerTip::ShowRune(const RunePtr& rune, const std::vector<RunePtr>& allRunes, float top) {
    mRuneUI->object().setActive(rune != nullptr);
    if (!rune) return top;
    std::vector<RunePtr> ofItsKind = allRunes;
    std::erase_if(ofItsKind, [&](const RunePtr& other) { return other->Value() != rune->Value(); });
    const RuneSuitLevel suit = GetRuneSuitLevel(ofItsKind);
    PlaceY(&mRuneUI->object(), 6 - top);
    return top + float(mRuneUI->SetRune(*rune, suit.count, rune->PropertyList(), suit.level1, suit.level2, 0)) + 10;
}

float PlayerPartnerTip::ShowUpStats(const EquipItemInfo& equip, float top) {
    const bool raised = equip.UpLevel() >= 1;
    labEquipForgeLab->object().setActive(raised);
    labForgeProperty->object().setActive(raised);
    if (!raised) return top;
    PlaceY(&labEquipForgeLab->object(), -top - 6);
    PlaceY(&labForgeProperty->object(), -top - 24);
    labForgeProperty->setText(EquipUpStatText(equip));
    return top + labForgeProperty->printedSize().y + 14;
}

void PlayerPartnerTip::RefreshAbility(const AbilityPtr& ability) {
    if (!TurnTo(Kind::ability, ability->ConfigId())) return;
    abilityUI->SetUI(ability);
    labAbilityName->setText(ability->Name());
    labAbilityDes->setText(ability->Des(abilityValueColor));
}

void PlayerPartnerTip::RefreshSkill(const SkillPtr& skill) {
    if (TurnTo(Kind::skill, skill->ConfigID())) trSkill->Show(skill);
}

}  // namespace game
