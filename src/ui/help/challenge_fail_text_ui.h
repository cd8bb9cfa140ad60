// One piece of advice after a defeat, with a button that leads to a feature. Advice comes from ChallengeFailureData:
// position i of a group in its three lists makes one line.
#pragma once
#include "ui/view_base.h"

namespace game {

// Where such a button leads. Each feature makes its own known, in one line of its .cpp:
//     static const AdviceLink market{3, [] { return FunManager::GetOpenLevel(FunType::market); }, OpenMarket};
struct AdviceLink {
    static constexpr int lastCityEntry = 8;  // the first types are buildings of the city, whose button always says "Go"
    static constexpr int none = -1, heroBook = 9, skills = 10, lineup = 11;
    // The player's level that opens the feature, or 0 when it is open.
    using LockedUntil = int (*)();
    AdviceLink(int type, LockedUntil lockedUntil, void (*open)());
    int type;
    LockedUntil lockedUntil;
    void (*open)();
    const AdviceLink* next;
    static const AdviceLink* find(int type);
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
    int mType = AdviceLink::none;
};

}  // namespace game
