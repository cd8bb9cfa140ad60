// The bands with their points and rewards, and how the player has fared.
#pragma once
#include "modes/vortal/vortal_cells.h"

namespace game {

struct VortalWarRankData;

class VortalIntergralItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(VortalIntergralItemUI)
    UI(Sprite, mSprBJ)
    UI(Sprite, mSprDuanWei)
    UI(Label, mLabDuanWei)
    UI(Label, mLabJiFen)
    UI(VortalRewardUI, mReward)
    void SetInfo(const VortalWarRankData& band);
};

class VortalWarIntegralPage : public MyPage {
public:
    DECLARE_VIEW(VortalWarIntegralPage)
    UI(Node, mTrLeft)
    UI_LIST(VortalIntergralItemUI, mListUI, {4})
    UI(Sprite, mSprDuanWei_Mine)
    UI(Label, mLabDuanWei_Mine)
    UI(Label, mLabJiFen_Mine)
    UI(Label, mLabRank_Mine)
    UI(Node, mTrRight)
    UI_LIST(Label, mListSLText, {7})  // battles, the win rate of all, then that of each battle type
    UI_LIST(VortalHeroUI, mListHeroUI, {5})

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnRegisterEvent() override;

private:
    void showBands();
    void showFigures(const std::vector<int>& infos);
    void showHeroes(const std::vector<int>& partners);
};

}  // namespace game
