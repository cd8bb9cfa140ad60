#include "modes/mercenary/run/hero/run_ability_page.h"

#include <algorithm>

#include "kit/heroes/skill_detail_panel.h"
#include "model/hero/partner_info.h"
#include "model/skill/ability_info.h"
#include "ui/motion/slide.h"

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
        if (i >= mTrAbilityTips.size()) continue;
        const std::vector<int>& labels = abilities[i]->BuffLabel();
        ShowBuffTag(*mTrAbilityTips[i], *mLabAbilityTips.at(i), labels.empty() ? 0 : labels.front(), abilities[i]);
    }

    const std::vector<SkillPtr> skills = hero.GetSkillInfoList(false);
    mTrNoSkill->setActive(skills.empty());
    for (std::size_t i = 0; i < skillUIs.size(); ++i) {
        skillUIs[i]->object().setActive(i < skills.size());
        if (i < skills.size()) skillUIs[i]->SetInfo(skills[i], actionClickSkill.get());
    }
}

}  // namespace game
