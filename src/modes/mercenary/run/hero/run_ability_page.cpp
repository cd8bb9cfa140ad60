#include "modes/mercenary/run/hero/run_ability_page.h"

#include <algorithm>

#include "content/language_manager.h"
#include "kit/heroes/buff_label_tip.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RunAbilityPage)

void RunAbilityPage::RefreshAbility(const PartnerInfo& hero, bool isChanged) {
    const std::vector<AbilityPtr> abilities = hero.GetShowAbilityInfo(isChanged, false);
    int y = 63;
    for (std::size_t i = 0; i < abilityUIs.size(); ++i) {
        PartnerAbilityUI& line = *abilityUIs[i];
        line.object().setActive(i < abilities.size());
        if (i >= abilities.size()) continue;
        line.SetInfo(abilities[i]);
        PlaceY(&line.object(), float(y));
        y -= std::max(line.mLabDes->height(), 80) + 43;
        if (i < mTrAbilityTips.size()) showTag(i, abilities[i]);
    }

    const std::vector<SkillPtr> skills = hero.GetSkillInfoList(false);
    mTrNoSkill->setActive(skills.empty());
    for (std::size_t i = 0; i < skillUIs.size(); ++i) {
        skillUIs[i]->object().setActive(i < skills.size());
        if (i < skills.size()) skillUIs[i]->SetInfo(skills[i], actionClickSkill.get());
    }
}

void RunAbilityPage::showTag(std::size_t row, const AbilityPtr& ability) {
    const auto* label =
        ability->BuffLabel().empty() ? nullptr : expectedRow<BuffLabelData>(ability->BuffLabel().front());
    mTrAbilityTips[row]->setActive(label != nullptr);
    if (!label) return;
    mLabAbilityTips.at(row)->setText(LanguageManager::GetLanguage(label->nameLID));
    TouchListener::of(*mTrAbilityTips[row]).click = [label, ability](Node&) {
        GameUtils::PlaySound("click");
        ShowBuffLabelTip(*label, *ability);
    };
}

}  // namespace game
