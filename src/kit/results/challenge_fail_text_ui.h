// One piece of advice after a defeat, with a button that leads to a feature. Advice comes from ChallengeFailureData:
// position i of a group in its three lists makes one line.
#pragma once
#include "ui/view_base.h"

namespace game {

// Where such a button leads. The numbers stand in the table; the first nine are those of the city's buildings.
enum class AdviceLink {
    none = -1,
    adventure,
    mercenary,
    arena,
    market,
    pub,
    mail,
    board,
    brave,
    eternal,
    heroBook,
    skills,
    lineup
};

class ChallengeFailTextUI : public engine::ui::View {
public:
    DECLARE_VIEW(ChallengeFailTextUI)
    UI(Label, mLabDes)
    UI(Label, mLabBtn)
    UI(Node, mTrBtn)
    UI_ON(OnClickBtn)
    void SetText(int desLid, int linkType, int btnLid);

private:
    AdviceLink mType = AdviceLink::none;
};

}  // namespace game
