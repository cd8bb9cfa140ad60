// The cells of the expedition window: a slot with its offer, and a hero who might go.
#pragma once
#include "player/explore_state.h"
#include "ui/items/final_item_ui.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

std::vector<ItemPtr> RewardsOf(const ExploreInfo& offer);

class ExploreItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(ExploreItemUI)
    UI(FinalItemUI, mFinalItemUI)
    UI(Sprite, mSprRare)
    UI(Bar, mSliTime)
    UI(Label, mLabTime)
    UI(Sprite, mTrBtn)
    UI(Label, mLabBtn)
    UI_ON(OnClickExplore)
    std::function<void(ExplorePtr)> actionClickExploreInfo;

    void SetExploreInfo(ExplorePtr offer);  // none: the slot is empty
    void onUpdate() override;

private:
    void showTimeLeft();
    ExplorePtr mExploreInfo;
    bool bInCD = false;
};

class ExplorePartnerUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(ExplorePartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprIconBK)
    UI(Label, mLabDes)
    UI(Node, mTrFlag)    // it is in the team
    UI(Node, mTrDouble)  // it has the favoured career or race
    UI_ON(OnClickPartner)
    std::function<void(PartnerPtr)> actionClickPartner;
    std::function<bool(const PartnerPtr&)> InTeam, IsCareerRace;

    void OnShow(const PartnerPtr& hero) override;
};

}  // namespace game
