// Sending heroes to an item or event point of a heaven map, and calling them back.
#pragma once
#include "modes/silent/heaven/heaven_cells.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace NFMsg {
struct MsgEndlessJourneyGird;
}

namespace game {

// Asks before a point is explored.
class SilentHeavenExploreConfirmWindow : public MyWindow {
public:
    DECLARE_VIEW(SilentHeavenExploreConfirmWindow)
    using Param = std::optional<SilentHeavenWayPoint>;
    UI(Label, labContent)
    UI(Label, labOK)
    UI(Label, labCancel)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { point = param.as<Param>(); }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;

private:
    Param point;
};

class HeavenExplorePartnerUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(HeavenExplorePartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprIconBK)
    UI(Label, mLabDes)  // it is away already
    UI(Node, mTrFlag)   // it is chosen
    UI_ON(OnClickPartner)

    std::function<bool(const PartnerPtr&)> InTeam;
    std::function<void(PartnerPtr)> actionClickPartner;

    void OnShow(const PartnerPtr& hero) override;
};

class SilentHeavenExploreWindow : public MyWindow {
public:
    DECLARE_VIEW(SilentHeavenExploreWindow)
    struct Param {
        std::optional<SilentHeavenWayPoint> point;
        bool isOpenedByConfirm = false;  // then the window stack has no record to go back to
    };
    UI(Node, trPageL)
    UI(Node, trPageR)
    UI(AdaptableCareerRaceUI, acrUI)
    UI(Label, labReward)
    UI(Grid, grid)
    UI(Label, labTimeOver)  // how long it takes, or what is left of that
    UI_LIST(ExploreSelectUI, mExploreSelectUIList, {8})
    UI(Node, trStartBtn)  // until the heroes have set out
    UI(Label, labStartBtn)
    UI(Label, labBtnLB)
    UI(BetterScrollView, mScroll, ui::cell<HeavenExplorePartnerUI>())
    UI(Node, trTest)  // collects at once, on a developer's server
    UI_VALUE(bool, isTest, false)
    UI_ON(OnClickSend)
    UI_ON(OnClickBtnLB)
    UI_ON(OnClickTest)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{point, isOpenedByConfirm}; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    enum class ExploreState { unexplored = 0, exploring = 1, exploreEnded = 2, finished = 3 };

    void UpdateExploreState();
    void RefreshUI();
    void RefreshLeftPage();
    void RefreshAllPartners();
    void OnClickPartner(const PartnerPtr& hero);
    void SelectQuickly();
    void keepChoice();
    void EndExploration() const;
    void OnExploreMoved(const NFMsg::MsgEndlessJourneyGird& moved);
    bool isChosen(const PartnerPtr& hero) const { return std::ranges::count(partners, hero) > 0; }
    int missing() const { return point->data->sendCount - int(partners.size()); }

    std::optional<SilentHeavenWayPoint> point;
    bool isOpenedByConfirm = false;
    ExploreState eState = ExploreState::finished;
    std::vector<PartnerPtr> partners;               // chosen, or under way
    Kept<std::vector<std::int64_t>> chosen_{this};  // of them
    GameUtils::FinalItemUIs rewardUIs;
    double nextClickTime = 0, nextClickBtnLBTime = 0;
};

}  // namespace game
