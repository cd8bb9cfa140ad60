// Lets the player pick one hero, or one hero card, of those that a pack or a reward offers.
#pragma once
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

enum class GiftSelectType { PartnerCard = 0, Partner = 1 };

struct GiftChoice {
    int id;  // of the hero, or of the card's item
    GiftSelectType type;
    std::string icon, frame;
    int career;  // 0: unknown
};

class GiftSelectUI : public ScrollCell<GiftChoice> {
public:
    DECLARE_VIEW(GiftSelectUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Node, mTrStar)
    UI_ON(OnClickCard)
    std::function<void(int)> actionClickCard;
    void OnShow(const GiftChoice& choice) override;
};

class GiftSelectWindow : public MyWindow {
public:
    DECLARE_VIEW(GiftSelectWindow)
    struct Param {
        GiftSelectType type = GiftSelectType::Partner;
        std::vector<int> partnerList{};
        int reward = 0;  // the row of the cards
        std::function<void(int)> callback{};
        std::string desContent{};  // empty: the usual one
    };
    UI(Label, mLabDes)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI(BetterScrollView, mScroll, ui::cell<GiftSelectUI>())
    UI(Sprite, mTrSelect)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    bool OfHeroes() const { return param_.type == GiftSelectType::Partner; }
    void FitCells();
    void OnChooseCareer(int career);
    void RefreshUI();
    void RefreshSelect();

    Param param_;
    std::vector<GiftChoice> choices_;
    int config = 0, nowCareer = 0;  // the pick and the filter outlive an opening
};

}  // namespace game
