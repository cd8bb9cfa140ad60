#include "modes/kingdom/stronghold/towers/stronghold_formation_window.h"

#include <algorithm>

#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(StrongholdFormationWindow)

void StrongholdFormationWindow::OnRegisterEvent() {
    whileOpen += StrongholdWar().actionQueryKingdomFormation.add([this](const auto& offered) {
        mTrNone->setActive(offered.empty());
        OnQueryKingdomFormation(offered);
    });
}

void StrongholdFormationWindow::OnOpenWindow() {
    if (!IsRecovery()) {
        mTrNone->setActive(false);
        OnQueryKingdomFormation({});
    }
    StrongholdWar().QueryKingdomFormation();
}

void StrongholdFormationWindow::OnQueryKingdomFormation(std::vector<NFMsg::StrongholdTowerFormation> offered) {
    std::ranges::stable_sort(offered, std::greater(), &NFMsg::StrongholdTowerFormation::combat_value);
    const NFMsg::StrongholdTowerFormation* same = chosen_.In(offered, &NFMsg::StrongholdTowerFormation::id);
    if (!same && !offered.empty()) chosen_.Drop();
    mScroll->ShowList(offered, !IsRecovery());
    mDefender->Show(same);
}

void StrongholdFormationWindow::OnClickFormation(const NFMsg::StrongholdTowerFormation& formation) {
    chosen_ = formation.id;
    mDefender->Show(&formation);
    mScroll->RefreshCurrent(true);
}

void StrongholdFormationWindow::OnClickOK() {
    constexpr int chooseFirst = 3251, standsThereAlready = 3255;
    GameUtils::PlaySound("click");
    if (!chosen_.id()) return GameNotice::ShowNotcie(chooseFirst);
    const StrongholdTowerInfo* tower = StrongholdWar().field.GetTower(param_.tower);
    if (!tower) return Close();
    std::vector<std::int64_t> defenders;  // others may have come while the player chose
    for (const NFMsg::StrongholdTower& one : tower->formationList) defenders.push_back(one.id);
    if (std::ranges::count(defenders, chosen_.id())) return GameNotice::ShowNotcie(standsThereAlready);
    defenders.push_back(chosen_.id());
    defenders.resize(std::min(defenders.size(), std::size_t(StrongholdParamData::Instance.TeamMaxNum)));
    StrongholdWar().SetTowerFormation(param_.tower, defenders);
    if (param_.placed) param_.placed(chosen_.id());
    Close();
}

void StrongholdFormationWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
