// A level of the origin tree: its map, the chosen stage, and its chests.
#pragma once
#include "kit/offers/attention_effect.h"
#include "modes/origin/origin_level_ui.h"
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"

namespace game {

class OriginRewardGroup : public engine::ui::View {
public:
    DECLARE_VIEW(OriginRewardGroup)
    UI(Label, Num)  // the stars that it needs
    UI(Node, Flag)  // it is claimed
    UI_ON(OnClickReward)

    AttentionEffect glow{AttentionEffect::inFront, "Ui/eff_ui_baoxiang"};
    std::function<void()> actionClick;
};

class OriginCombatPage : public MyPage {
public:
    DECLARE_VIEW(OriginCombatPage)
    UI(Node, mTrMap)
    UI(Node, mTrDot)  // a chest of another level waits
    UI(Label, mLabCombatDes)
    UI(Bar, mSliReward)
    UI(Label, mLabStar)
    UI_LIST(OriginRewardGroup, mListReward)
    UI_ON(OnClickChangeLevel)

    // ---- the chosen stage
    UI_LIST(Label, mListLabDes, {3})
    UI_LIST(Node, mListSprDes, {3})
    UI(Grid, mGridReward)
    UI_LIST(Node, mListReawrdFlag)
    UI(Sprite, mSprCombat)
    UI(Node, mTrAuto)
    UI_ON(OnClickCombat)
    UI_ON(OnClickAuto)

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;

private:
    void RefreshUI();
    void showStars();
    void takeMap();
    void RefreshLevel(bool refresh);
    void tickRewards(std::size_t count);
    void RefreshReward();
    void OnClickReward(int chest);

    int NowLevel = 1;
    Handle<OriginLevelUI> mOriginLevelUI;
    std::map<int, Handle<OriginLevelUI>> mListLevelUI;  // by template
    GameUtils::FinalItemUIs mListFinalItemUI;
};

}  // namespace game
