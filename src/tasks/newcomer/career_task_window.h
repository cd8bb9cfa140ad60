// The tasks of the chosen career, and its gold hero, who is summoned with the contracts they bring.
#pragma once
#include "doors/fwd.h"
#include "figures/preview_ctrl.h"
#include "tasks/newcomer/programme_window.h"

namespace game {

class CareerTaskWindow : public ProgrammeWindow {
public:
    DECLARE_VIEW(CareerTaskWindow)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Node, mTrPartner)  // the contracts so far
    UI(Sprite, mSprPartner)
    UI(Label, mLabPartner)
    UI_ON(OnClickPartner)
    UI_ON(OnClickSummon)

    TaskProgramme& Programme() const override;
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    int BarScore(int score, const std::vector<ScoreReward>&) const override {
        return score >= 60 && score <= 99 ? score - 2 : score;
    }
    void RefreshSummon();
    bool OwnsHero() const;

    PartnerPtr mPartner;
};

}  // namespace game
