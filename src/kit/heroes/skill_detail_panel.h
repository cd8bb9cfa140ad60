// What there is to know of a hero's skill. Its host slides it in and out.
#pragma once
#include "kit/heroes/ability_rows.h"
#include "ui/view_base.h"

namespace game {

class SkillDetailPanel : public engine::ui::View {
public:
    DECLARE_VIEW(SkillDetailPanel)
    UI(Sprite, mSprAbilityIcon)
    UI(Label, mLabAbilityName)
    UI(Label, mLabAbilityCost)
    UI(Label, mLabAbilityRound)
    UI(Label, mLabAbilityCD)
    UI(Label, mLabAbilityTarget)
    UI(Label, mLabAbilityDes)
    UI_LIST(Node, trSkillLabelList, {3})
    UI_LIST(Label, labSkillLabelList, {3})
    UI_ON(OnClickBack)
    engine::ui::Callback<> actionBack;
    void Show(const SkillPtr& skill, const char* atlas = heroSkills);
};

// A tag of an ability or a skill: it shows the label's name, and explains it at a tap. Without a row it is hidden.
void ShowBuffTag(engine::ui::Node& tag, engine::ui::Label& name, int label, const AbilityPtr& of);
void ShowBuffTag(engine::ui::Node& tag, engine::ui::Label& name, int label, const SkillPtr& of);

}  // namespace game
