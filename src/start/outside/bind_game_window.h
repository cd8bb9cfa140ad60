// Links the player to who he is in another game of the same makers, and shows what that gives.
#pragma once
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

struct RecommendData;

class BindGameWindow : public MyWindow {
public:
    DECLARE_VIEW(BindGameWindow)
    using Param = const RecommendData*;
    UI(Input, input)        // the player's id there
    UI(Input, inputServer)  // and his server's number
    UI(Label, labTitle)
    UI(Sprite, sprBG)
    UI(Node, trServer)
    UI(Node, trBtnGroup)
    UI_ON(OnClickBind)
    UI_ON(OnClickTutorial)
    UI_ON(OnClickClose)
    void OnSetWndParamList(const WndParam& param) override { rData = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return rData; }
    void OnOpenWindow() override;

private:
    bool needsServer() const;
    const RecommendData* rData = nullptr;
};

class BindGameRewardWindow : public MyWindow {
public:
    DECLARE_VIEW(BindGameRewardWindow)
    using Param = const RecommendData*;
    UI(Label, labTitle)
    UI(Label, labServerID)
    UI(Label, labAccountID)
    UI(Label, labInfo)
    UI(Node, trBtn)
    UI(Node, trAdopted)
    UI(Grid, grid)
    UI_ON(OnClickDownload)
    UI_ON(OnClickClose)
    void OnSetWndParamList(const WndParam& param) override { rData = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return rData; }
    void OnOpenWindow() override;

private:
    const RecommendData* rData = nullptr;
    GameUtils::FinalItemUIs items;
};

}  // namespace game
