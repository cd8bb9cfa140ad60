// A challenge while the server fights it: the two players, the score, and a slot for each battle.
#pragma once
#include "modes/vortal/vortal_cells.h"

namespace game {

struct VortalBattleHistory;

class VortalSeekBattleUI : public engine::ui::View {
public:
    DECLARE_VIEW(VortalSeekBattleUI)
    UI(Label, mLabType)
    UI(Node, mTraWin)
    UI(Node, mTraFalse)
    UI(Node, mTraWait)
    UI(Node, mTraVideo)
    UI_ON(ClickUI)

    void Show(int type, const VortalBattleHistory* result);  // none: it isn't over

private:
    std::string battleId;
};

class VortalChallengeView : public engine::ui::View {
public:
    DECLARE_VIEW(VortalChallengeView)
    UI(VortalWarTeamUI, mTeamUI_Mine)
    UI(VortalWarTeamUI, mTeamUI_Other)
    UI(Label, mLabBiFen)  // the score
    UI(Label, mLabTimer)
    UI_LIST(VortalSeekBattleUI, mListBattleUI, {3})

    void Show(const VortalWarTeamInfo& opponent);
    void ShowTimeLeft();
};

}  // namespace game
