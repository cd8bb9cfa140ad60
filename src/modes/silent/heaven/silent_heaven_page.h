// The heaven maps, and what the progress on the chosen one earns.
#pragma once
#include "modes/silent/heaven/heaven_models.h"
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class SilentHeavenMapCell : public ScrollCell<SilentHeavenMapInfo> {
public:
    DECLARE_VIEW(SilentHeavenMapCell)
    UI(Sprite, sprBG)
    UI(Label, labName)
    UI(Label, labProcess)
    UI(Label, labItemCount)
    UI(Label, labEventCount)
    UI(Label, labBossCount)
    UI(Sprite, sprLock)
    UI(Node, trDot)
    UI_ON(OnClickedCell)

    std::function<void(int map)> onClicked;
    std::function<bool(int map)> selectRefresh;

    void OnShow(const SilentHeavenMapInfo& map) override;
};

class SilentHeavenRewardCell : public ScrollCell<SilentHeavenRewardInfo> {
public:
    DECLARE_VIEW(SilentHeavenRewardCell)
    UI(Label, labProcess)
    UI(Sprite, sprProcess)
    UI(Grid, gridReward)
    UI(Node, trAdoptBtn)
    UI(Label, labAdopted)
    UI_ON(OnClickAdopt)

    void OnShow(const SilentHeavenRewardInfo& reward) override;

private:
    GameUtils::FinalItemUIs rewardUIs;
};

class SilentHeavenPage : public MyPage {
public:
    DECLARE_VIEW(SilentHeavenPage)
    UI(BetterScrollView, scrollL, ui::cell<SilentHeavenMapCell>())
    UI(BetterScrollView, scrollR, ui::cell<SilentHeavenRewardCell>())
    UI(Label, labNeedLv)
    UI(Sprite, sprNeedLv)
    UI(Node, trChallengeBtn)
    UI_ON(OnClickChallenge)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void ChooseLastMap();
    void OnQuerySilentSky();
    void OnClickCellL(int map);
    void OnMapRewarded();
    void RefreshLeft();
    void RefreshRight();
    void RefreshShowChallengeBtn();

    int CurMapID = 0;
    std::optional<SilentHeavenMapInfo> curMapInfo;  // none until the server has told of it, or it was tapped
};

}  // namespace game
