// Chooses the difficulty of a normal run, and starts, continues or sweeps it.
#pragma once
#include "core/attribute_name.h"
#include "modes/mercenary/lobby/run_start.h"
#include "ui/sliding_page.h"

namespace game {

class MercenaryStartPage : public SlidingPage {
public:
    DECLARE_VIEW(MercenaryStartPage)
    UI(Label, labHard)
    UI(Node, trHard)               // the list of difficulties; it rises from behind its button
    UI_LIST(Label, sprHards, {6})  // the hardest first
    UI(Node, mTrKing)
    UI(Node, mTrDrop)
    UI(Node, mTrStart)
    UI(Label, mLabStart)
    UI(Node, mTrSweep)
    UI(Node, mTrDot)
    UI(Label, mLabLimitCount)
    UI(Label, mLabLimitCount2)
    UI_ON(OnClickStart)
    UI_ON(OnClickSweep)
    UI_ON(OnClickHard)
    UI_ON(OnClickShowReward)
    UI_ON(OnClickKing)

    void OnInitPage() override;
    void OnSetPageParams(const WndParam& params) override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnUpdate() override { start_.Update(); }

private:
    void SetLevel(int difficulty);
    void OnChooseHard(int entry);
    void OnTeamPropertyChange(AttributeName name);
    void Refresh(), RefreshHardLab(), refreshButtons();

    int mlevel = 2;
    RunStartButton start_;
    std::function<void(int)> callback;
};

}  // namespace game
