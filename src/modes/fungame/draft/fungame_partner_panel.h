// All about one hero of the arena: its figure, values, skills, abilities and stats.
#pragma once
#include "figures/preview_ctrl.h"
#include "kit/stats/property_ui.h"
#include "modes/fungame/draft/fungame_skill_window.h"

namespace game {

class FGPartnerAblityUI : public engine::ui::View {
public:
    DECLARE_VIEW(FGPartnerAblityUI)
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Node, mTrLine)
    UI_LIST(Node, mListTip, {2})  // its buff labels
    UI_LIST(Label, mListTipDes, {2})

    float SetAbility(const AbilityPtr& ability);  // returns the height that it takes
};

class FunGamePartnerPanel : public engine::ui::View {
public:
    DECLARE_VIEW(FunGamePartnerPanel)
    UI(Label, mLabName)
    UI_LIST(Sprite, mSprRaces, {3})
    UI_LIST(Label, mLabRaces, {3})
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Sprite, mSprChangeIcon)
    UI_LIST(Label, mLabProperties, {6})   // attack, defence, hit points, magic defence, move range, attack range
    UI_LIST(Sprite, mListSkillIcon, {4})  // a tap goes to the node above each
    UI(Node, mTrEmptySkill)
    UI(Node, mTrAttrBtn)
    UI(Node, mTrAblity)
    UI(ScrollView, mScrollAbility)
    UI_LIST(FGPartnerAblityUI, mTrAbility, {5})
    UI(Node, mTrAttribute)
    UI(Grid, mGirdAttr)
    UI(PropertyUI, propertyUI)
    UI_ON(OnClickChangePage)
    UI_ON(OnClickChangeModel)
    UI_ON(OnClickValue, Node&)  // its parameter: the place among mLabProperties

    void Show(const PartnerPtr& hero);
    void Hide();  // when its window closes
    void onCreated() override;

private:
    bool Transformed() const;
    void RefreshSkill(), RefreshModel(), RefreshProperty();
    void OnClickSkill(std::size_t index);

    PartnerPtr mPartner;
    bool isChanged = false, showsStats_ = false;  // both stay from one hero to the next
    std::vector<Handle<PropertyUI>> mListBasePropertyUI;
    FunGameSkillOpener skills_;
};

}  // namespace game
