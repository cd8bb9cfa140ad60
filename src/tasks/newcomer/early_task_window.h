// The newcomer's seven days.
#pragma once
#include "tasks/newcomer/programme_window.h"

namespace game {

class EarlyTaskWindow : public ProgrammeWindow {
public:
    DECLARE_VIEW(EarlyTaskWindow)
    TaskProgramme& Programme() const override;
    void OnInitWindow() override;
    void OnOpenWindow() override;

private:
    int BarScore(int score, const std::vector<ScoreReward>& rewards) const override;
    void ChangePage(int day) override;
};

}  // namespace game
