// A hero's ability and its skill, each as a row to read.
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"

namespace game {

class PartnerAbilityUI : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerAbilityUI)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI_ON(OnClickAbility)
    engine::ui::Callback<const AbilityPtr&> actionClickAbility;
    void SetInfo(const AbilityPtr& ability);

private:
    AbilityPtr info;
};

class PartnerSkillUI : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerSkillUI)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI_ON(OnClickSkill)
    void SetInfo(const SkillPtr& skill, std::function<void(const SkillPtr&)> action);

private:
    engine::ui::Callback<const SkillPtr&> actionClickSkill;
    SkillPtr info;
};

inline constexpr std::string_view abilityValueColor = "[82e12d]";  // of the numbers in descriptions
void ShowSkillIcon(engine::ui::Sprite& icon, const SkillInfo& skill);

}  // namespace game
