// The player's past challenges; beside them the battles of the chosen one, and their replays.
#pragma once
#include <optional>

#include "kit/heroes/team_view.h"
#include "modes/vortal/vortal_cells.h"
#include "social/ranks/rank_records.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// One of the two players of a past challenge.
class VortalRecordSideUI : public engine::ui::View {
public:
    DECLARE_VIEW(VortalRecordSideUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Sprite, mSprDuanWei)
    UI(Label, mLabRankOld)
    UI(Label, mLabRankNew)
    void SetInfo(int head, const std::string& name, int points, int oldRank, int newRank);
};

class VortalWarRecordPage;

class VortalRecordItemUI : public ScrollCell<VortalHistoryData> {
public:
    DECLARE_VIEW(VortalRecordItemUI)
    UI(Sprite, mSprBJ)
    UI(VortalRecordSideUI, mVortalWarTeamUI_mine)
    UI(VortalRecordSideUI, mVortalWarTeamUI_other)
    UI(Node, mTraWin)
    UI(Node, mTraFalse)
    UI(Label, mLabTime)
    UI_ON(ClickUI)

    VortalWarRecordPage* page = nullptr;
    void OnShow(const VortalHistoryData& record) override;
};

class VortalWarRecordPage : public MyPage {
public:
    DECLARE_VIEW(VortalWarRecordPage)
    UI(Node, mTrLeft)
    UI(BetterScrollView, mScroll_Left, ui::cell<VortalRecordItemUI>())
    UI(Node, mTraNoRecord)
    UI(Node, mTrRight)
    UI(Sprite, mSprDuanWei_Other)
    UI(Label, mLabJiFen_Other)
    UI(Label, mLabName_Other)
    UI(TeamChoice, mChoice)
    UI(TeamView, mTeam)
    UI_ON(ClickPlayVideo)

    bool IsChosen(const VortalHistoryData& record) const;
    void OnClickItemUI(const VortalHistoryData& record);  // a second tap drops the choice

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnRegisterEvent() override;

private:
    void RefreshInfo(const VortalWarHistoryFullData& records);
    void choose(std::optional<VortalHistoryData> record);
    NFMsg::VortalHistroyPartner chosenBattle() const;  // an empty one when there is none
    void showBattle() { mTeam->Show(AsTeam(chosenBattle().partners), 0); }

    std::optional<VortalHistoryData> mNowData;
    Kept<std::int64_t> chosenTime_{this};  // by which it is found in a new list
};

}  // namespace game
