// The player's finished runs, newest first.
#pragma once
#include "battle/play/control/history/combat_history_manamger.h"
#include "modes/mercenary/lobby/records/run_record_panel.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenaryHistoryPage;
using RunHistoryPtr = std::shared_ptr<MercenaryHistoryData>;

class MercenaryHistoryUI : public ScrollCell<RunHistoryPtr> {
public:
    DECLARE_VIEW(MercenaryHistoryUI)
    UI(Sprite, mSprBk)
    UI(Label, mLabDate)
    UI(Label, mLabHard)
    UI(Node, mTrWin)
    UI(Node, mTrFail)
    UI(Grid, mGridLineup)
    UI(ArrayRaceUI, goLineup)
    UI_ON(OnClickHistory)
    MercenaryHistoryPage* owner = nullptr;
    void OnInit() override { lineups_.Init({.first = goLineup, .grid = mGridLineup}); }
    void OnShow(const RunHistoryPtr& run) override;

private:
    LineupStrip lineups_;
};

class MercenaryHistoryPage : public MyPage {
public:
    DECLARE_VIEW(MercenaryHistoryPage)
    UI(Node, trLeft)
    UI(BetterScrollView, mScroll, engine::ui::cell<MercenaryHistoryUI>())
    UI(Node, mTrEmpty)
    UI(Node, trTip)
    UI(RunRecordPanel, mRecord)
    UI_ON(OnClickDelete)

    bool IsSelected(const MercenaryHistoryData& run) const { return run.id == run_.id(); }
    void OnClickHistory(const RunHistoryPtr& run);

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void OnHistoryChange();
    void ShowTip(RunHistoryPtr run);
    KeptEntry<std::string> run_{this};
    RunHistoryPtr info;
};

}  // namespace game
