// The player chooses his buffs, sees how far his stars have brought him, and starts a fight.
#pragma once
#include "modes/fate_battle/fate_buff_views.h"
#include "ui/my_page.h"

namespace game {

class FateBattlePreparePage : public MyPage {
public:
    DECLARE_VIEW(FateBattlePreparePage)
    UI(BetterScrollView, buffScroll, ui::cell<FateBuffCell>())
    UI(BetterScrollView, addedBuffScroll, ui::cell<AddedFateBuffCell>())
    UI(Node, noBuffs)                 // says how to choose some
    UI(AddedFateBuffCell, addedCell)  // only measures
    UI(FateBuffTip, buffTip)
    UI(Bar, sli_process)
    UI_LIST(FateRewardCell, rcells, {5})
    UI(Label, labCopyName)
    UI(Label, labStars)
    UI(Label, labFate)
    UI(Label, labMaxFinished)
    UI(Label, labLeftBattleTime)
    UI_ON(OnClickChallenge)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override { RefreshUI(); }
    void OnUpdate() override;
    void OnClosePage() override;

private:
    void RefreshUI();
    void RefreshChoice();
    void RefreshRewards();
    void RefreshSelected(const FateBuffCellData* lit);
    void OnClickBuff(const FateBuffCellData& buff);
    void ShowTip(const FateBuffCellData& buff);
    void OnAddRemoveBuff(const FateBuffCellData& buff);

    const FateBuffCellData* curBuffData = nullptr;  // lit in the list, while its tip is open
};

}  // namespace game
