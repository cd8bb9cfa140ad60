// The player's war formations, road by road; and the choice of more for a road.
#pragma once
#include "modes/kingdom/war/formations/kingdom_war_team_ui.h"
#include "ui/my_page.h"

namespace game {

class KingdomWarFormationWindow : public MyWindow {
public:
    DECLARE_VIEW(KingdomWarFormationWindow)
    using Param = int;  // the road
    UI_LIST(SimpleBtn, mBtns, {3})
    UI(Label, mLabRoad)
    UI(Grid, mGrid)
    UI(Node, mTrNone)
    UI_ON(OnClickAdd)
    UI_ON(OnClickCreate)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { idx = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return idx; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void RefreshUI();

    int idx = 1;
    Kept<bool> isSelect{this};  // he wanted to add one, and had to make it first
    std::vector<Handle<KingdomWarTeamUI>> teamList;
};

class KingdomWarSelectWindow : public MyWindow {
public:
    DECLARE_VIEW(KingdomWarSelectWindow)
    using Param = int;  // the road
    UI(Label, mLabTitle)
    UI(Grid, mGrid)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { idx = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return idx; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void showFormations();

    int idx = 1;
    Kept<std::vector<int>> selectList{this};  // in the order they were ticked
    std::vector<Handle<KingdomWarTeamUI>> teamList;
};

}  // namespace game
