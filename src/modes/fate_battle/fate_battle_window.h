// The way into the fate battle: its preparation, its shop and its ranking.
#pragma once
#include "ui/mode_widgets.h"

namespace game {

// The values are page indexes: the window casts them to int for mNowPage, and the tab at index 0
// is the one it hides after the fights.
enum class FateBattlePageType { FateBattlePrepare = 0, FateBattleShop = 1, FateBattleRanking = 2 };
// The names stand in the order of the enum's values and must be changed together with them.
template <>
inline constexpr std::array pageNames<FateBattlePageType>{"FateBattlePrepare", "FateBattleShop", "FateBattleRanking"};

class FateBattleWindow : public MyPageWindow<FateBattlePageType> {
public:
    DECLARE_VIEW(FateBattleWindow)
    UI(Label, labPageName)
    UI(Node, trTip)
    UI(Node, trRedDotShop)
    UI(Grid, mGridTabs)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnRefreshPage() override;

private:
    // Depends on the current page as well as on the team's red dots, so it must run when either
    // changes.
    void RefreshDot();
};

}  // namespace game
