// A place in a team that is sent away.
#pragma once
#include "engine/ui/view.h"
#include "model/fwd.h"

namespace game {

class ExploreSelectUI : public engine::ui::View {
public:
    DECLARE_VIEW(ExploreSelectUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprIconBK)
    UI(Node, trSprLock)  // these two only where places can be locked
    UI(Sprite, sprBG)
    UI_ON(OnClickSelect)
    std::function<void(int index, const PartnerPtr& hero)> actionClickExploreInfo;

    void SetPartner(int index, const PartnerPtr& hero);  // counted from 1; none: it is empty
    void SetPartner(int index, const PartnerPtr& hero, bool locked);
    const PartnerPtr& Partner() const { return mPartnerInfo; }

private:
    int index = 0;
    PartnerPtr mPartnerInfo;
};

}  // namespace game
