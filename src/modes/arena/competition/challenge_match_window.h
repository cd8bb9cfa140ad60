// From the search for an opponent to the start of the fight.
#pragma once
#include "kit/arena/live_match_window.h"

namespace game {

class ChallengeMatchWindow : public LiveMatchWindow {
public:
    DECLARE_VIEW(ChallengeMatchWindow)
    UI(Node, mTrArray)
    UI(Node, mTrView)
    UI_ON(OnClickArray)
    UI_ON(OnClickView)

    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnClickReady() override;
    void OnClickClose() override;

private:
    void RefreshUI();
    void OnCompetitionMatchUpdate();

    bool isLoadCD = false;  // the matched view counts down
};

}  // namespace game
