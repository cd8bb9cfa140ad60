// The way into the goddess tower: its floors, its shop and its ranking.
#pragma once
#include "ui/mode_widgets.h"

namespace game {

enum class GoddessPageType { GoddessWar = 0, GoddessShop = 1, GoddessRank = 2 };
template <> inline constexpr std::array pageNames<GoddessPageType>{"GoddessWar", "GoddessShop", "GoddessRank"};

class GoddessWindow : public MyPageWindow<GoddessPageType> {
public:
    DECLARE_VIEW(GoddessWindow)
    UI(Label, labLeftTop)
    UI_ON(OnClickTips)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRefreshPage() override;
};

}  // namespace game
