// Explains one piece of equipment, one ability or one skill of another player's hero.
#pragma once
#include "items/runes/rune_views.h"
#include "kit/heroes/skill_detail_panel.h"
#include "social/profile/others/player_partner_cells.h"

namespace game {

class PlayerPartnerTip : public engine::ui::View {
public:
    DECLARE_VIEW(PlayerPartnerTip)
    UI(Node, trEquip)
    UI(Node, trAbility)
    UI(SkillDetailPanel, trSkill)
    UI(PlayerPartnerEquipUI, equipUI)
    UI(Label, labEquipName)
    UI(Label, labEquipPos)
    UI(ScrollView, mScrollEquipDes)  // a column of the following, each below the other
    UI(Label, labEquipProperty)
    UI(RuneUI, mRuneUI)
    UI(Label, labEquipForgeLab)
    UI(Label, labForgeProperty)
    UI(Label, labEquipDes)
    UI(PlayerPartnerPassiveUI, abilityUI)
    UI(Label, labAbilityName)
    UI(Label, labAbilityDes)
    UI_ON(OnClickClose)

    void onCreated() override;
    void Hide();
    // Each shows the panel. What it shows already is left as it is.
    void RefreshEquip(const WornGear& gear, const std::vector<RunePtr>& allRunes);
    void RefreshAbility(const AbilityPtr& ability);
    void RefreshSkill(const SkillPtr& skill);

private:
    enum class Kind { none, equip, ability, skill };
    bool TurnTo(Kind kind, int config);  // false: that is shown
    // Both draw from `top` downward, and give the column's new height.
    float ShowRune(const RunePtr& rune, const std::vector<RunePtr>& allRunes, float top);
    float ShowUpStats(const EquipItemInfo& equip, float top);

    Kind shownKind_ = Kind::none;
    int shownConfig_ = 0;
};

}  // namespace game
