// The tower's stage, and its window: the floors, the shop and the ranking.
#pragma once
#include "modes/tower/jialan_manager.h"
#include "start/stage/player_stage.h"
#include "ui/mode_widgets.h"

namespace game {

template <> inline constexpr std::array pageNames<JiaLanPageType>{"JiaLanTower", "JiaLanShop", "JiaLanRank"};

class JiaLanStage : public PlayerStage {
public:
    DECLARE_COMPONENT(JiaLanStage)
    // Set before the stage is changed to.
    static inline JiaLanPageType mType{};
    static inline int itemId = 0;  // that the shop picks; 0: none

protected:
    void OnRunStart() override;
};

class JiaLanWindow : public MyPageWindow<JiaLanPageType> {
public:
    DECLARE_VIEW(JiaLanWindow)
    UI(Label, labLeftTop)
    UI(Node, mTraMainBJ)  // behind the floors
    UI(Node, mTrBk)       // the wall within it
    UI_ON(ClickShowTips)
    UI_ON(OnClickClose)

    // Moves the wall and the floors down by a screen. Meanwhile the window takes no taps.
    void Scroll(Node& floors, std::function<void()> done);
    bool IsSweep = false;

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
    void OnRefreshPage() override;
    void OnClickChangePage(Node& button) override;
};

}  // namespace game
