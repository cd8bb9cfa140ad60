// A dragon: how it stands, who has fought it, what it may give, and the way into its battle.
#pragma once
#include "figures/preview_ctrl.h"
#include "modes/dragons/sin_gragon_manager.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class WorldBossWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(WorldBossWindow)
    using Param = std::int64_t;  // the dragon
    UI(Node, mTrState)           // all that waits for the dragon's state
    UI(Label, mLabBoss)
    UI(Bar, mSliHP)
    UI(Label, mLabHP)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Grid, mGrid)  // possible rewards
    UI(ScrollView, mScroll)
    UI(Label, mLabCombatDes)  // the log
    UI(Label, mLabDisappearTime)
    UI(Label, mLabLeftCount)
    UI(Sprite, mSprBtn)
    UI(Label, mLabVP)  // on the button, or else:
    UI(Label, mLabCombatCD)
    UI_ON(OnClickCombat)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlags(UIFlagType::Independent, UIFlagType::MaskWnd); }
    void OnSetWndParamList(const WndParam& param) override { id = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return id; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnUnRegisterEvent() override;

private:
    void Refresh();
    void ShowRewards();
    void ShowTimes();

    std::int64_t id = 0;
    DragonPtr mInfo;
    GameUtils::FinalItemUIs mItemList;
    std::int64_t shownSecond_ = 0;
};

std::string DragonPercent(int hp);  // "87.5%"
std::string DragonLog(const SinDragonInfo& dragon);

}  // namespace game
