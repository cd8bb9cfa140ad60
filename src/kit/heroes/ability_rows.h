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
// Each sets the atlas too: the sprite may have shown another's picture. One that a skill names itself comes first.
inline constexpr const char *heroSkills = "skillAtlas", *teamSkills = "TeamSkillAtlas";
void ShowSkillIcon(engine::ui::Sprite& icon, const SkillInfo& skill, const char* atlas = heroSkills);
void ShowAbilityIcon(engine::ui::Sprite& icon, const AbilityInfo& ability);

}  // namespace game
