// The player's skill cards by career: what one does at each level, and raising it.
#pragma once
#include "hero/skills/skill_ui.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

// A hero that the next level asks for.
class SkillConditionGroup : public engine::ui::View {
public:
    DECLARE_VIEW(SkillConditionGroup)
    UI(Sprite, Icon)
    UI(Sprite, Rare)
    UI(Label, Star)
    void Show(int heroConfig, int requiredStar);
};

class SkillWindow : public MyWindow {
public:
    DECLARE_VIEW(SkillWindow)
    struct Param {
        SkillPtr skill;
        int career = 0;  // whose skills are listed; 0: all
    };
    UI(Node, mWdLeftTop)
    UI(Node, mWdRight)
    UI(BetterScrollView, mScroll, engine::ui::cell<SkillUI>())
    UI(Node, mTrSelect)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI(Node, trDetails)
    UI(Sprite, sprIcon)
    UI(Label, labName)
    UI(Label, labLevel)
    UI(Label, labCost)
    UI(Label, labInitCD)
    UI(Label, labCD)
    UI(Label, labType)
    UI(Label, labTarget)
    UI(Label, labDes)
    UI_LIST(Label, labelList, {3})  // captions, and the values behind them
    UI_LIST(Label, numberList, {3})
    UI_LIST(Node, trSkillLabelList, {3})  // the buffs that its description names
    UI_LIST(Label, labSkillLabelList, {3})
    UI(Node, trMats)
    UI(Grid, mGridItems)
    UI(Label, mLabNeedGold)
    UI(Node, trCondition)
    UI(Label, mLabCondition)
    UI_LIST(SkillConditionGroup, mListCondition, {3})
    UI(Node, mTrLevelBtn)
    UI(Node, mTrShowLevel)  // slides down, to choose the level that is shown
    UI_LIST(Label, mLabLevels, {5})
    UI_LIST(Label, mLabLevelss, {5})
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickShowLevel)
    UI_ON(OnClickClose)

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{mSkillInfo, nowCareer}; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void FitLanguage();
    std::vector<SkillPtr> ListedSkills() const;
    void RefreshCareer();
    void RefreshUI();
    void OnSkillUpdate(const SkillPtr& info);
    void RefreshMats();
    void ShowEffect();
    void OnChooseCareer(int type);
    void OnClickSkill(const SkillPtr& info);
    void Choose(const SkillPtr& skill);

    void RefreshSkill();
    void ShowValues(const SkillInfo& shown), ShowLabels(), ShowMaterials(), ShowRequiredHeroes();
    int ShownLevel() const;
    void ShowLevelPage(bool show);
    void OnChooseLevel(int chosen);
    void OnClickLvUpItem(const IconPtr& info);

    SkillPtr mSkillInfo;       // at the player's level of it; none: the filter leaves nothing
    Kept<int> preview_{this};  // the level whose values he looks at; 0: his own
    int nowCareer = CareerRaceUI::all;
    GameUtils::FinalItemUIs needItems;
};

}  // namespace game
