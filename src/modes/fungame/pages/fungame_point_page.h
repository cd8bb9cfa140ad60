// The tiers with their points and rewards, and the player's own.
#pragma once
#include "kit/offers/reward_row.h"
#include "ui/my_page.h"

namespace game {

class FunGamePointGroup : public engine::ui::View {
public:
    DECLARE_VIEW(FunGamePointGroup)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Label, mLabScore)
    UI(RewardRow, mReward)
};

class FunGamePointPage : public MyPage {
public:
    DECLARE_VIEW(FunGamePointPage)
    UI(Node, mTrTip)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Label, mLabPoint)
    UI(Label, mLabRank)
    UI_LIST(FunGamePointGroup, mListUI, {5})

    void OnOpenPage() override;
    void OnClosePage() override;
};

}  // namespace game
