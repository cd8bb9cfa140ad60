// The team's current level: its boss, what each member has taken off him, and its rewards.
#pragma once
#include "figures/preview_ctrl.h"
#include "modes/team_dungeon/team_copy_info.h"
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"

namespace game {

class TeamCopyHitUI : public ui::View {
public:
    DECLARE_VIEW(TeamCopyHitUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprbj)
    UI(Label, mLabName)
    UI(Label, mLabPercent)
    void SetInfo(const TeamCopyHitInfo& member);
};

// "Not fought yet" in red, "fought" or "fighting" in green.
void ShowResult(ui::Label& label, TeamCopyResult result);

class TeamCopyCombatPage : public MyPage {
public:
    DECLARE_VIEW(TeamCopyCombatPage)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Bar, mSliderHp)
    UI(Label, mLabHpPercent)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Label, mLabMyMaxLevel)
    UI(Node, mTraPassed)
    UI(Label, mLabTime)  // the festival's dates
    UI(Label, mLabDayRefreshTime)
    UI(Sprite, mSprBJ)
    UI(Node, mTraUpShow)
    UI_LIST(TeamCopyHitUI, mListTeamCopyHitUI, {3})
    UI(ui::ScrollView, mScrollReward)
    UI(Grid, mGridReward)
    UI(Node, mTraNoReward)
    UI(Sprite, mSprBtn)
    UI(Label, mLabBtn)
    UI(Sprite, mSprReset)
    UI(Node, mTraChange)
    UI(Label, mLabelChange)
    UI_ON(ClickStartGame)
    UI_ON(ClickQuitTeam)
    UI_ON(ClickResetCombat)
    UI_ON(ClickChangeTeamCopy)
    UI_ON(ClickHanHua)  // hanhua: a call in the chat

    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnUpdate() override;

private:
    void RefreshUI();
    void showButtons(), showTimeToReset();
    void showDungeon(const TeamCopyInfo& dungeon);

    GameUtils::FinalItemUIs mListFinalItemUI;
};

}  // namespace game
