// The heroes whom the player would like expeditions to bring: one a quality. The one tapped last is shown at the left.
#pragma once
#include "figures/preview_ctrl.h"
#include "kit/heroes/hero_badges.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

struct PartnerData;

inline constexpr float pageAway = 900;  // where the pages of the expedition window wait, out of sight

std::vector<const PartnerData*> ExploreCatalogue(int quality, int career);  // career: as CareerRaceUI has it

class ExploreInclinationUI : public ScrollCell<const PartnerData*> {
public:
    DECLARE_VIEW(ExploreInclinationUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Node, mTrFlag)
    UI(Label, mLabLevel)  // may be missing
    UI_ON(OnClickPartner)
    std::function<void(const PartnerData&)> actionClickPartner;
    std::function<bool(int)> IsSelect;

    void OnShow(const PartnerData* const& hero) override;
};

class ExploreInclinationPage : public engine::ui::View {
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
    // ---- the detail panel
    UI(Node, mTrPartnerTip)
    UI(Label, mLabPartnerName)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Label, mLabAttackRange)
    UI(Label, mLabMoveRange)
    UI(Node, star)
    UI_LIST(Sprite, mListRace, {3})
    UI_LIST(Label, mListLabRace, {3})
    UI_LIST(Sprite, mListAbility, {4})
    UI_LIST(Sprite, mListSkill, {3})
    UI_ON(OnClickMoveRange)
    UI_ON(OnClickAttackRange)

    void Init();
    void Reset();  // out of sight, at once
    void Open();
    void OnExplorePartnersUpdate();
    void RefreshMarks() { mScrollTip->RefreshCurrent(true); }
    const std::vector<int>& Chosen() const { return limitList; }

private:
    void wireTabs(), wireDetails(), RefreshEx();
    void OnClickQuality(int chosen), OnChooseCareer(int career), OnClickPartner(const PartnerData&hero);
    void RefreshPartnerTip(int config);

    std::vector<int> limitList;  // not saved yet
    int quality = 1, nowCareer = 0;
    bool isOpen = false;
    PartnerPtr mPartner;
    StarColumn stars;
};

}  // namespace game
