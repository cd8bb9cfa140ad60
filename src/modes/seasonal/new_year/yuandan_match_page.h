// The boss: his life, what beating him brings, and the fights that are left.
#pragma once
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"

namespace game {

class YuanDanMatchPage : public MyPage {
public:
    DECLARE_VIEW(YuanDanMatchPage)
    UI(Bar, mSliderHP)
    UI(Label, mLabPercent)
    UI(Label, mLabReTimer)
    UI(Label, mLabHurtHP)
    UI(Label, mLabHasCount)
    UI(Node, mTraReward)
    UI(Grid, mGridReward)
    UI(Node, mTraAttackEnd)  // he is beaten
    UI(Node, mTraFree)
    UI(Node, mTraZS)  // the price of a fight
    UI(Label, mLabZS)
    UI(Sprite, mSprEnterBattle)
    UI_ON(OnClickBattle)
    UI_ON(OnClickArray)

    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshUI();
    void showKillReward();

    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
