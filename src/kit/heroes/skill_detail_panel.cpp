/*
 * Fills the panel that describes a skill, and sets up the label tags that skills and abilities
 * share. Show passes each tag slot through ShowBuffTag, which either names it and wires its tap or
 * hides it. The tap leads on to ShowBuffLabelTip, and leaving the panel is left to actionBack.
 */
#include "kit/heroes/skill_detail_panel.h"

#include "content/language_manager.h"
#include "kit/heroes/ability_rows.h"
#include "kit/heroes/buff_label_tip.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SkillDetailPanel)

template <class Owner>
static void fillBuffTag(engine::ui::Node& tag, engine::ui::Label& name, int id, const std::shared_ptr<Owner>& owner) {
    // An id of 0 means no label and is not looked up; a missing row hides the tag in the same way.
    const auto* label = id ? expectedRow<BuffLabelData>(id) : nullptr;
    tag.setActive(label != nullptr);
    if (!label) return;
    name.setText(LanguageManager::GetLanguage(label->nameLID));
    // The handler shares ownership of the skill or ability, which therefore lives as long as the
    // tap can ask for its text. The label is a bare pointer, so its row has to stay in place.
    engine::ui::TouchListener::of(tag).click = [label, owner](engine::ui::Node&) {
        GameUtils::PlaySound("page");
        ShowBuffLabelTip(*label, *owner);
    };
}

void ShowBuffTag(engine::ui::Node& tag, engine::ui::Label& name, int label, const AbilityPtr& of) {
    fillBuffTag(tag, name, label, of);
}

void ShowBuffTag(engine::ui::Node& tag, engine::ui::Label& name, int label, const SkillPtr& of) {
    fillBuffTag(tag, name, label, of);
}

void SkillDetailPanel::Show(const SkillPtr& skill, const char* atlas) {
    constexpr int textTarget = 76;
    ShowSkillIcon(*mSprAbilityIcon, *skill, atlas);
    mLabAbilityName->setText(skill->Name());
    mLabAbilityCost->setText(skill->CostMp());
    mLabAbilityRound->setText(skill->InitCD());
    mLabAbilityCD->setText(skill->CD());
    mLabAbilityTarget->setText(LanguageManager::GetLanguage(textTarget) + skill->TargetStr());
    mLabAbilityDes->setText(skill->GetDes(abilityValueColor));
    const std::vector<int>& labels = skill->BuffLabelList();
    // Each slot is visited, so tags of the previous skill do not linger: with one label, the
    // second and third slots get 0 and are hidden.
    for (std::size_t i = 0; i < std::min(trSkillLabelList.size(), labSkillLabelList.size()); ++i)
        ShowBuffTag(*trSkillLabelList[i], *labSkillLabelList[i], i < labels.size() ? labels[i] : 0, skill);
}

void SkillDetailPanel::OnClickBack() {
    GameUtils::PlaySound("page");
    actionBack();
}

}  // namespace game
