// Lending heroes: the tab with those that are lent, and the page with all to choose from.
#pragma once
#include "formation/window/array_cells.h"
#include "formation/window/hero_filter.h"
#include "social/friends/window/friend_tabs.h"

namespace game {

class FriendHelpPage : public FriendSidePage {
public:
    DECLARE_VIEW(FriendHelpPage)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI(BetterScrollView, mScrollPartner, ui::cell<ArrayPartnerUI>())
    UI_ON(OnChooseRace)

    std::function<void(const PartnerPtr&)> actionClickPartner;
    void RefreshPartners();  // those that are lent first
    void OnInitPage() override;
    void OnOpenPage() override;

private:
    HeroFilter filter_;
};

class FriendHelpTab : public FriendTab {
public:
    DECLARE_VIEW(FriendHelpTab)
    UI_LIST(ArrayPartnerUI, mListHelpUI, {4})
    UI(Label, mLabCD)
    UI_ON(OnClickSetHelpPartner)
    UI_ON(OnClickSendHelpPartner)

    void OnClickHelpPartner(const PartnerPtr& hero);  // in a slot, or on the page

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnRegisterEvent() override;
    void OnUpdate() override;

private:
    void RefreshHelpListUI(const std::vector<PartnerPtr>& heroes);
};

}  // namespace game
