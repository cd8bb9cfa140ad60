// The first window of a run: its heroes on their grid. Every move goes to the server.
#pragma once
#include "modes/silent/tower/run_panel.h"

namespace game {

class SilentCombatWindow : public SilentRunWindow {
public:
    DECLARE_VIEW(SilentCombatWindow)
    UI(FormationUICtrl, mFormationUI)
    UI_ON(OnClickChallange)
    UI_ON(OnClickSkill)
    UI_ON(OnClickChat)
    UI_ON(OnClickTown)
    UI_ON(OnClickEnd)

    bool LoadEnd() const { return actorLoadEnd; }

    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override { mFormationUI->Hide(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override { actorLoadEnd = false; }

private:
    void OnBossOpened() override;
    void RefreshFormation();

    bool actorLoadEnd = false;
};

}  // namespace game
