// The heroes that the player shows to others. Taps change the card here; the server hears of it when he saves.
#pragma once
#include "formation/window/hero_filter.h"
#include "social/profile/pages/side_page.h"

namespace game {

// In the page's list, and in the window's row.
class NameCardFormationUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(NameCardFormationUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprIconBK)
    UI(Sprite, mSprStar)
    UI(Label, mLabLevel)
    UI(Node, mTraLevel)
    UI(Node, mTraMark)  // it is on the card; only in the list
    UI_ON(ClickFormationUI)
    engine::ui::Callback<const PartnerPtr&> actionOnClickUI;

    const PartnerPtr& Info() const { return mPartnerInfo; }
    void SetInfo(const PartnerPtr& hero);  // none: an empty place
    void OnShow(const PartnerPtr& hero) override;

private:
    PartnerPtr mPartnerInfo;
};

class PartnerHeadFormationPage : public SidePage {
public:
    DECLARE_VIEW(PartnerHeadFormationPage)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI(BetterScrollView, mScrollPartner, engine::ui::cell<NameCardFormationUI>())
    UI_ON(OnChooseRace)
    UI_ON(ClickSaveNameCard)
    PartnerHeadFormationPage() : SidePage(0, 800) {}  // hidden beyond the edge of a wide screen
    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshPartners();
    HeroFilter filter_;
};

}  // namespace game
