// The floors that the player may try: what awaits him on one, and what it gives.
#pragma once
#include "modes/goddess/goddess_ability.h"
#include "ui/countdown.h"
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class GoddessFloorUI : public ScrollCell<int> {
public:
    DECLARE_VIEW(GoddessFloorUI)
    UI(Label, mLabFloor)
    UI(Sprite, mSprBk)
    UI(Node, mTrFlag)  // the highest that is cleared
    UI_ON(OnClickFloor)

    std::function<void(int floor)> actionClickFloor;
    std::function<bool(int floor)> IsSelect;
    void OnShow(const int& floor) override;
};

// What a row of the reward table gives, the best first.
std::vector<IconPtr> GoddessRewardItems(int reward);

class GoddessWarPage : public MyPage {
public:
    DECLARE_VIEW(GoddessWarPage)
    UI(BetterScrollView, scrollFloor, ui::cell<GoddessFloorUI>())
    UI(Label, labFloor)
    UI(Label, labDes)
    UI(Grid, gridAbility)
    UI(GoddessAbilityUI, abilityUI)
    UI(Node, noAbility)
    UI(Label, labReward)
    UI(Grid, gridPassReward)
    UI(Label, labRefreshTime)
    UI(Label, labMaxStage)
    UI(Node, trSweep)
    UI(Node, trBtnOK)
    UI(Label, labStartBtn)
    UI_ON(OnClickStartBtn)
    UI_ON(OnClickSweep)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnUpdate() override;

private:
    void showChosen();
    void Refresh(bool scrollToChosen);
    void showAbilities();

    Kept<int> chosen_{this};  // by the player; 0: the floor of the war, or the first that isn't cleared
    int selectFloor = 1;
    std::vector<Handle<GoddessAbilityUI>> abilityUIs;
    GameUtils::FinalItemUIs rewardUIs;
    Countdown renewal_;
};

}  // namespace game
