// The hero window's first page: the hero's skills, and its abilities with the way to raise them.
#pragma once
#include "kit/heroes/ability_rows.h"

namespace game {

class TownPartnerAbilityUI : public engine::ui::View {
public:
    DECLARE_VIEW(TownPartnerAbilityUI)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI(Label, labTip)  // why it can't be raised
    UI(Node, trLevelUpBtn)
    UI(Node, trMaxLevel)
    UI(Label, labGold)
    UI(Node, trLine)  // below the row
    UI_LIST(Node, mTrAbilityTipList, {2})
    UI_LIST(Label, mLabAbilityTipList, {2})
    UI_ON(OnClickLevelUp)

    void SetInfo(int index, const AbilityPtr& ability, const PartnerInfo& hero,
                 std::function<void(const AbilityInfo&)> action);
    void ShowEffect(Node& layer, Handle<Node>& holder);  // the owner keeps the holder for the next time

private:
    void ShowLevelUp(int index, const PartnerInfo&hero), Arrange(bool owned);
    engine::ui::Callback<const AbilityInfo&> actionClickLevelUp;
    AbilityPtr info;
};

class HeroAbilityPage : public engine::ui::View {
public:
    DECLARE_VIEW(HeroAbilityPage)
    UI(ScrollView, mScrollAbility)
    UI_LIST(TownPartnerAbilityUI, abilityUIs, {4})
    UI_LIST(PartnerSkillUI, skillUIs, {2})
    UI(Node, mTrNoSkill)
    UI(Node, mTrEffectPanel)
    engine::ui::Callback<const SkillPtr&> actionClickSkill;

    void RefreshAbility(const PartnerPtr& hero, bool isChanged);
    void ShowRaised(const AbilityInfo& ability);  // lights its row, if it is one of this hero's

private:
    void OnClickAbilityLevelUp(const AbilityInfo& ability) const;
    int RowOf(const AbilityInfo& ability) const;  // -1: none
    PartnerPtr mPartner;
    Handle<Node> mEffectGo;
};

}  // namespace game
