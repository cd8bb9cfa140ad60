// The icons of another player's hero: equipment, abilities and skills.
#pragma once
#include "kit/heroes/partner_equip_ui.h"
#include "model/fwd.h"

namespace game {

// A piece of equipment, and the rune in its slot. Both may be none.
struct WornGear {
    EquipPtr equip;
    RunePtr rune;
};

class PlayerPartnerEquipUI : public engine::ui::View {
public:
    DECLARE_VIEW(PlayerPartnerEquipUI)
    UI(PartnerEquipUI, mLook)
    UI_ON(OnClicked)
    void SetUI(const WornGear& gear, std::function<void()> clicked = {});

private:
    std::function<void()> onClick;
};

class PlayerPartnerPassiveUI : public engine::ui::View {
public:
    DECLARE_VIEW(PlayerPartnerPassiveUI)
    UI(Label, labLv)
    UI(Sprite, sprIcon)
    UI_ON(OnClicked)
    void SetUI(const AbilityPtr& ability, std::function<void()> clicked = {});  // none: it hides

private:
    std::function<void()> onClick;
};

class PlayerPartnerActiveUI : public engine::ui::View {
public:
    DECLARE_VIEW(PlayerPartnerActiveUI)
    UI(Label, labLv)
    UI(Sprite, sprIcon)
    UI_ON(OnClicked)
    void SetUI(const SkillPtr& skill, std::function<void()> clicked = {});  // none: it hides

private:
    std::function<void()> onClick;
};

}  // namespace game
