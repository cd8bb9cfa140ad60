// The technologies of one career: what the next level costs and gives. Every member may raise and reset them.
#pragma once
#include "modes/kingdom/members_window.h"
#include "modes/kingdom/society/kingdom_techs.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

class KingdomTechUI : public ScrollCell<KingdomTechInfo> {
public:
    DECLARE_VIEW(KingdomTechUI)
    UI(Sprite, mSprBK)
    UI(Sprite, sprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, labName)
    UI(Label, labLevel)
    UI_ON(OnClickSkill)
    void OnShow(const KingdomTechInfo& tech) override;
};

class KingdomSkillWindow : public MyWindow, public MembersWindow {
public:
    DECLARE_VIEW(KingdomSkillWindow)
    UI(Label, nameLabel)
    UI(Node, tipTrans)
    UI_LIST(CareerRaceUI, mListCareerUI, {9})
    UI(BetterScrollView, mScroll, ui::cell<KingdomTechUI>())
    UI(Node, mTrSelect)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    // ---- the chosen one
    UI(Node, mTrDetail)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Label, mLabDes)
    UI(Label, mLabProPerty1)  // its effect now
    UI(Label, mLabProPerty2)  // and at the next level
    UI(Label, mLabKingdomLevel)
    UI(Label, mLabTaxes)
    UI(Node, mTrMat)
    UI(Grid, mGrid)
    UI(Label, mLabKingdomGold)
    UI(Label, mLabCostMoney)  // of a reset
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickReset)

    void OnClickSkill(int tech);

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    std::optional<KingdomTechInfo> Chosen() const;
    void OnChooseCareer(int career);
    void RefreshUI(bool fromStart);
    void RefreshSkill();
    void showNextLevel(const KingdomTechInfo& tech);
    void OnTechChange(int tech);
    void OnTechReset(const NFMsg::KingdomTechResetAck& ack);

    Kept<int> nowCareer{this, 1};
    KeptEntry<> chosen_{this};
    GameUtils::FinalItemUIs mFinalItemUIList;
};

}  // namespace game
