// What a hero of the run can do: its skills, and the abilities of the form that is shown.
#pragma once
#include "kit/heroes/ability_rows.h"

namespace game {

class RunAbilityPage : public engine::ui::View {
public:
    DECLARE_VIEW(RunAbilityPage)
    UI(ScrollView, mScrollAbility)
    UI_LIST(PartnerAbilityUI, abilityUIs, {4})
    UI_LIST(Node, mTrAbilityTips, {3})  // in the first rows: the ability's first buff label
    UI_LIST(Label, mLabAbilityTips, {3})
    UI_LIST(PartnerSkillUI, skillUIs, {2})
    UI(Node, mTrNoSkill)
    engine::ui::Callback<const SkillPtr&> actionClickSkill;

    void RefreshAbility(const PartnerInfo& hero, bool isChanged);

private:
    void showTag(std::size_t row, const AbilityPtr& ability);
};

}  // namespace game
