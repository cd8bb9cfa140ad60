// The hero window's panel for moving runes onto its hero: a whole set, or those of another hero in a swap.
// It hangs at the screen's centre, and slides in on the right.
#pragma once
#include "formation/window/hero_filter.h"
#include "items/runes/rune_views.h"
#include "schema/gear.wire.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

class RunePartnerUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(RunePartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprUpRare)
    UI(Label, mLabLevel)
    UI(Sprite, mSprSuit)
    UI(Label, mLabSuitCount)
    UI_ON(OnClickPartner)
    engine::ui::Callback<PartnerPtr> actionClickPartner;
    void OnShow(const PartnerPtr& hero) override;
};

struct ListedRuneSet {
    NFMsg::MsgRuneSet set;
    bool isSelected = false;
};

class RuneSetExCell : public ScrollCell<ListedRuneSet> {
public:
    DECLARE_VIEW(RuneSetExCell)
    UI(Sprite, mSprBk)
    UI(Label, mLabName)
    UI_LIST(RuneIconUI, infos, {gearSlots})
    UI_ON(OnClicked)
    engine::ui::Callback<int> onClicked;  // with the set's number
    void OnShow(const ListedRuneSet& entry) override;
};

class RuneExchangeTip : public engine::ui::View {
public:
    DECLARE_VIEW(RuneExchangeTip)
    UI(SimpleBtn, mBtnRuneSet)
    UI(SimpleBtn, mBtnPartner)
    // ---- sets
    UI(Node, mTrRuneSetPage)
    UI(BetterScrollView, mScrollSet, engine::ui::cell<RuneSetExCell>())
    UI(Node, mTrSetHint)
    UI(Node, mTrSetBtns)
    UI(Label, mLabSetCost)
    // ---- heroes
    UI(Node, mTrPartnerPage)
    UI_LIST(CareerRaceUI, mListCareer, {10})
    UI(BetterScrollView, mScrollPartner, engine::ui::cell<RunePartnerUI>())
    UI(Node, mTrSelect)
    UI(Node, mTrHint)
    UI(Label, mLabCost)
    UI_ON(OnClickRuneSetBtn)
    UI_ON(OnClickPartnerBtn)
    UI_ON(OnClickRuneSetExchangeBtn)
    UI_ON(OnClickOK)
    UI_ON(OnChooseRace)
    UI_ON(OnClickClose)

    void SetPartner(const PartnerPtr& hero);  // slides in
    void ShowPage(bool show);
    void EquipRuneSetRefresh();  // a set was put on

    Shape shape() const override { return Shape::Page; }
    void onCreated() override;

private:
    void SetBtnUI(bool sets);
    void RefreshRuneSets(bool fromStart), RefreshPartner(), refreshChoice();

    PartnerPtr mPartner, mSelectPartner;
    int curIndex = 0;  // the chosen set; 0: none
    HeroFilter filter_;
};

}  // namespace game
