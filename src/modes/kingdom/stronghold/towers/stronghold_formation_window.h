// Puts a defence formation of any member into a tower.
#pragma once
#include <optional>

#include "modes/kingdom/stronghold/towers/stronghold_defender_cells.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class StrongholdFormationWindow : public MyWindow {
public:
    DECLARE_VIEW(StrongholdFormationWindow)
    struct Param {
        int tower = 0;
        std::function<void(std::int64_t formation)> placed{};
    };
    UI(BetterScrollView, mScroll, ui::cell<TowerSelectFormationUI>())
    UI(DefenderTeam, mDefender)
    UI(Node, mTrNone)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    bool IsSelect(std::int64_t formation) const { return chosen_.id() == formation; }
    void OnClickFormation(const NFMsg::StrongholdTowerFormation& formation);

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void OnQueryKingdomFormation(std::vector<NFMsg::StrongholdTowerFormation> offered);

    Param param_;
    KeptEntry<std::int64_t> chosen_{this};
};

}  // namespace game
