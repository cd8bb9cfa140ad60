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
    mTrNone->setActive(false);
    OnQueryKingdomFormation({});
    StrongholdWar().QueryKingdomFormation();
}

void StrongholdFormationWindow::OnQueryKingdomFormation(std::vector<NFMsg::StrongholdTowerFormation> offered) {
    std::ranges::stable_sort(offered, std::greater(), &NFMsg::StrongholdTowerFormation::combat_value);
    mScroll->ShowList(offered);
    OnClickFormation(offered.empty() ? nullptr : &offered.front());
}

void StrongholdFormationWindow::OnClickFormation(const NFMsg::StrongholdTowerFormation* formation) {
    chosen_ = formation ? std::optional(formation->id) : std::nullopt;
    mDefender->Show(formation);
    mScroll->RefreshCurrent(true);
}

void StrongholdFormationWindow::OnClickOK() {
    constexpr int chooseFirst = 3251, standsThereAlready = 3255;
    GameUtils::PlaySound("click");
    if (!chosen_) return GameNotice::ShowNotcie(chooseFirst);
    const StrongholdTowerInfo* tower = StrongholdWar().field.GetTower(param_.tower);
    if (!tower) return Close();
    std::vector<std::int64_t> defenders;  // others may have come while the player chose
    for (const NFMsg::StrongholdTower& one : tower->formationList) defenders.push_back(one.id);
    if (std::ranges::count(defenders, *chosen_)) return GameNotice::ShowNotcie(standsThereAlready);
    defenders.push_back(*chosen_);
    defenders.resize(std::min(defenders.size(), std::size_t(StrongholdParamData::Instance.TeamMaxNum)));
    StrongholdWar().SetTowerFormation(param_.tower, defenders);
    Close();
}

void StrongholdFormationWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
