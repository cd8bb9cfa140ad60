// The floor that is being climbed: its pyramid, and the enemies of the chosen sub-stage.
#pragma once
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "modes/tower/combat/jialan_sub_ui.h"
#include "ui/my_window.h"

namespace game {

class JiaLanCombatWindow : public MyWindow {
public:
    DECLARE_VIEW(JiaLanCombatWindow)
    static void Open();  // unless the floor has no row

    UI_LIST(JiaLanSubUI, mListJiaLanSubUI)  // each named by its place in the pyramid
    UI(Node, mTraSelect)
    UI(Label, labLeftTop)
    UI(Label, mLabLevel)
    UI(Label, mLabTotal)
    UI(Node, mTrBan)
    UI(Node, mTrAuto)
    UI_ON(ClickCloseWindow)
    UI_ON(ClickReset)
    UI_ON(ShowReward)
    UI_ON(OnClickBan)
    UI_ON(OnClickJiaLanAuto)

    // ---- the chosen sub-stage
    UI(Node, mTrRight)
    UI(Sprite, mSprJCIcon)
    UI(Label, mLabJCDes)
    UI_LIST(JiaLanFormationUI, mListFormationUI)
    UI(ArrayRaceUI, goLineup)
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI(Node, mTrCombat)
    UI_ON(ClickCombat)

    const std::optional<JiaLanSubInfo>& NowJiaLanSubInfo() const { return mNowJiaLanSubInfo; }

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void RefreshLeftInfo();
    void OnClickSubUI(const std::optional<JiaLanSubInfo>& subStage);
    void select(std::optional<JiaLanSubInfo> subStage);  // the panel is in while there is one
    void showEnemies(const JiaLanSubInfo& subStage);

    std::optional<JiaLanInfo> mJiaLanInfo;
    std::optional<JiaLanSubInfo> mNowJiaLanSubInfo;
    LineupStrip lineupList;
};

}  // namespace game
