// Expeditions: the slots, and the pages that slide over them. An offer's own page: explore_window_offer.cpp.
#pragma once
#include "kit/heroes/explore_select_ui.h"
#include "modes/tavern/expeditions/explore_cells.h"
#include "modes/tavern/expeditions/explore_inclination_page.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class ExploreWindow : public MyWindow {
public:
    DECLARE_VIEW(ExploreWindow)
    // ---- the main page
    UI(Node, mTrPage)
    UI_LIST(ExploreItemUI, mExploreItemUIList, {6})
    UI(Label, mLabTeamCount)
    UI(Label, mLabTimeCountDes)
    UI(Node, mTrTimeCountDes)
    UI(Node, mTrRefresh)
    UI(Label, mLabRefresh)  // the free one
    UI(Label, mLabRefreshCost)
    UI(Label, mLabRefreshCount)
    UI(ExploreInclinationPage, mInclinationPage)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickSelectPartner)
    UI_ON(OnClickTips)
    UI_ON(OnClickClose)
    // ---- an offer at the left, the player's heroes at the right
    UI(Node, mTrLeftPage)
    UI_VALUE(float, alone, 0)  // its place when the heroes aren't offered
    UI(Grid, mGridReward)
    UI(Sprite, mSprCareer)
    UI_LIST(ExploreSelectUI, mExploreSelectUIList, {8})
    UI(Label, mLabSuccessRate)
    UI(Label, mLabSuccessRateDes)
    UI(Label, mLabDoubleRate)
    UI(Label, mLabDoubleRateDes)
    UI(Label, mLabTime)
    UI(Label, mLabBtn1)
    UI(Label, mLabBtn2)
    UI(Node, mTrFinishBtn)
    UI(Label, mLabFinishCost)
    UI(Node, mTrRightPage)
    UI(BetterScrollView, mScroll, engine::ui::cell<ExplorePartnerUI>())
    UI_ON(OnClickSend)
    UI_ON(OnClickOneKey)
    UI_ON(OnClickFinish)
    UI_ON(OnClickCareer)

    const ExplorePtr& Offer() const { return mExploreInfo; }  // whose page is open
    const std::vector<PartnerPtr>& Team() const { return partners; }

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnUnRegisterEvent() override;

private:
    struct Draft {
        int slot = 0, offer = 0;  // 0: none is shown
        std::vector<std::int64_t> heroes{};
    };
    void showTeamCount(), showSlots(), showRefresh();
    void OnClickExplore(const ExplorePtr& offer);
    void OnExploreChange(int index);

    void wireOfferPage(), ShowTip(const ExplorePtr& offer), closeOfferPage(), forgetOffer();
    void showDraft(const Draft& draft);
    void goOnChoosing(const ExplorePtr& offer);  // the same one, told anew
    void RefreshSelectedPartner(), RefreshRate();
    void OnClickPartner(const PartnerPtr& hero), OnClickSelect(int index, const PartnerPtr& hero);
    void UpdateTime(), UpdateCloseTip(), UpdateAddPartner();
    // `act` runs on a yes, unless the offer's page has closed meanwhile.
    void askAboutOffer(int notice, const std::vector<std::string>& args, std::function<void()> act);

    Kept<Draft> draft_{this};
    ExplorePtr mExploreInfo;  // that of the draft, as it is now, and its heroes
    std::vector<PartnerPtr> partners;
    std::vector<PartnerPtr> waitPartners;  // picked automatically; they join one by one
    float waitTime = 0;
    bool bInCD = false;
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
