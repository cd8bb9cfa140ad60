// The trials of the day, and the levels of the chosen one.
#pragma once
#include "modes/trials/brave_cells.h"
#include "ui/my_page.h"

namespace game {

class BraveLevelTab : public SimpleBtn {
public:
    DECLARE_VIEW(BraveLevelTab)
    UI(Node, mTrLock)
    UI_ON(OnClickLevel)
    std::function<void()> actionClick;
};

class BraveWindow : public MyWindow {
public:
    DECLARE_VIEW(BraveWindow)
    struct Param {
        int trial = 0;  // to choose; 0: the first of the list
        int level = 1;
    };
    UI(Label, labLeftTop)
    UI(BetterScrollView, mScrollBrave, ui::cell<BraveUI>())
    UI(BraveSweepPanel, mTrSweepTip)
    UI_ON(OnClickTips)
    UI_ON(OnClickClose)

    // ---- the chosen trial
    UI(Node, mTrRight)
    UI_LIST(BraveLevelTab, levelBtnList)
    UI(Label, mLabName)
    UI_LIST(Sprite, mSprStars, {3})
    UI(Label, mLabNeedLevel)
    UI(Label, mLabNeedCareer)
    UI(Label, mLabLeftTime)
    UI(Label, mLabLeftCount)
    UI(Label, mLabtt)
    UI(Grid, mGridReward)
    UI(Grid, mGridProperty)
    UI(Label, mLabVp)
    UI(Node, mTrSweep)
    UI_ON(OnClickChallenge)
    UI_ON(OnClickSweep)

    Param Chosen() const { return chosen_; }
    Vec3 GetNextEventPos(int trial) const;  // of its icon in the list, else of the list

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { chosen_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return chosen_; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    void RefreshUI();
    void chooseNextLevel();
    void OnClickBrave(const BravePtr& trial);
    void OnClickLevel(int level);
    void OnSweep(const NFMsg::BraveSweepAck& ack);
    void dropChoice();

    void showDetails();  // in brave_window_details.cpp, with what it calls
    void showLevels(), showCounters(), showRewards(), showStamina();

    Param chosen_;
    Kept<int> open_{this};  // how many levels of the trial were, when that was chosen
    BravePtr mBraveInfo;    // the trial of that choice, once it is listed
    GameUtils::FinalItemUIs finalItemList;
    std::vector<Handle<RewardPropertyUI>> propertyUIList;
};

}  // namespace game
