// Over the campaign's map: the modes, the levels of the chosen point, and the buttons of star rewards and daily gold.
#pragma once
#include "campaign/map/level_pages_window.h"
#include "engine/scene/clips.h"

namespace game {

class AdventureNewWindow : public LevelPagesWindow {
public:
    DECLARE_VIEW(AdventureNewWindow)
    UI(Node, mWdLeftTop)
    UI(Node, mWdLeftBottom)
    UI(Label, mLabTitle)
    UI_LIST(Sprite, mTrBtnList)  // by mode
    UI(Label, mLabChapterName2)
    UI_LIST(AdventureUI, mListAdventureUI, {5})
    UI(Sprite, mSprReward)
    UI(Label, mLabStarReward)
    UI(Label, mLabStarFinish)
    UI(engine::ClipPlayer, mAnimationReward)
    UI(Sprite, mSprGoldReward)
    UI(Label, mLabGoldReward)
    UI(Node, mTrGoldRewardFlag)
    UI(Node, mTrGoldRewardDot)
    UI_ON(OnClickNormal)
    UI_ON(OnClickDiff)
    UI_ON(OnClickBoss)
    UI_ON(OnClickStarReward)
    UI_ON(OnClickGoldReward)

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    AdventurePtr& Selected() override;
    void DropChoice() override;
    void Leave() override;

    void showFurthestPoint();
    void onChapterChanged(int chapter);
    void RefreshBtn();
    void RefreshChapter();
    void refreshRewards();
    void RefreshStarReward();
    void RefreshGoldReward();
    void ChangeMode(AdventureMode mode);
};

}  // namespace game
