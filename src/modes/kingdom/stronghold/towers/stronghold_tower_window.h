// The defenders of one tower: the player changes them in an own one, and attacks one of them in an enemy's.
#pragma once
#include "modes/kingdom/stronghold/towers/stronghold_defender_cells.h"
#include "ui/my_window.h"

namespace game {

struct StrongholdTowerInfo;

class StrongholdTowerWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(StrongholdTowerWindow)
    struct Param {
        int tower = 0;
    };
    UI(Sprite, mSprIndex)
    UI(Label, mLabIndex)
    UI(Grid, mGrid)
    UI(DefenderTeam, mDefender)
    UI(Label, mLabBtn)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { config_ = param.as<Param>().tower; }
    WndParam OnGetWndParamList() const override { return Param{config_}; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    const StrongholdTowerInfo* tower() const;
    const NFMsg::StrongholdTower* defenderAt(std::size_t place) const;  // none: it is free
    void OnQueryTower(int config);
    void Refresh();
    void RefreshUI();
    void OnClickFormation(std::size_t place);
    void chooseDefender();
    void askToAttack(const StrongholdTowerInfo& enemy);

    int config_ = 0;
    bool attack = false;
    std::size_t index = 0;
    KeptEntry<std::int64_t> chosen_{this};  // who stands there
    std::vector<Handle<TowerFormationUI>> mFormationList;
};

}  // namespace game
