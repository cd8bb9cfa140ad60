// The heroes whom the player would like expeditions to bring: one a quality. The one tapped last is shown at the left.
#pragma once
#include "kit/heroes/explore_inclination_ui.h"
#include "kit/heroes/hero_sheet.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

struct PartnerData;

inline constexpr float pageAway = 900;  // where the pages of the expedition window wait, out of sight

std::vector<const PartnerData*> ExploreCatalogue(int quality, int career);  // career: as CareerRaceUI has it

class ExploreInclinationPage : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(ExploreInclinationPage)
    UI(Node, mTrTip)
    UI(Sprite, mSprTipBk)  // dims the window
    UI(Node, mTrRightTipBk)
    UI_LIST(SimpleBtn, mQualityBtns, {5})
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI(BetterScrollView, mScrollTip, engine::ui::cell<ExploreInclinationUI>())
    UI(Label, mLabTip)
    UI(Sprite, mSprTipBK)
    UI_ON(SetPartner)
    UI_ON(OnClickClosePartner)
    UI(Node, mTrPartnerTip)
    UI(HeroSheet, mSheet)

    void Init();
    void Reset();  // shows at once whether he is choosing
    void Open();
    void OnExplorePartnersUpdate();  // leaves alone what he is choosing
    void RefreshMarks() { mScrollTip->RefreshCurrent(true); }
    const std::vector<int>& Chosen() const { return *limitList; }

private:
    void wireTabs(), RefreshEx(), close();
    void OnClickQuality(int chosen), OnChooseCareer(int career), OnClickPartner(const PartnerData& hero);
    void RefreshPartnerTip(int config);

    Kept<std::vector<int>> limitList{this};  // not saved yet
    Kept<int> quality{this, 1}, nowCareer{this};
    Kept<bool> isOpen{this};
    Kept<int> detailed_{this};  // the hero at the left; 0: none
};

}  // namespace game
