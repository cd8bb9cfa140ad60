/*
 * Fills the head and the progress display that the forms of the roaming map share. OnRegisterEvent
 * ties them to the team's signals and passes finished points on to the derived window's
 * OnMapInfoFinish. A derived window that overrides OnRegisterEvent must call this one too, or it
 * hears of neither.
 */
#include "campaign/roam/roam_hud_window.h"

#include "campaign/roam/roam_manager.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "engine/text/literal.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

void RoamHudWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionStrName.add([this](const std::string&) { RefreshHead(); });
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        // RefreshHead sets the frame but not the head itself, so the picture is changed here.
        if (name == AttributeName::head) sprIcon->setSprite(TeamManager::Instance->HeadIcon());
        if (name == AttributeName::head || name == AttributeName::exp || name == AttributeName::level) RefreshHead();
    });
    whileOpen += RoamManager::Instance->actionMapInfoFinish.add([this](int point, bool) { OnMapInfoFinish(point); });
}

void RoamHudWindow::RefreshHead() {
    const TeamManager& team = *TeamManager::Instance;
    // A name of "0" is shown as empty.
    labName->setText(team.name == "0" ? "" : engine::literal(team.name));
    labLevel->setText(team.Level());
    sprIconFrame->setSprite(team.HeadIconFrame());
    // The lower limit of 1 prevents a division by zero when MaxExp is 0. With 30 of 120 the bar
    // stands at 0.25.
    sliExp->setValue(float(team.Exp()) / float(std::max(team.MaxExp(), 1)));
}

void RoamHudWindow::RefreshTask(PercentStyle style) {
    const float share = RoamManager::Instance->GetTask().Share();
    std::array<char, 16> percent{};
    // The styles differ in their digits: one task of two gives "50.00%" or "50%", one of three
    // "33.33%" or "33.3333%". The bar below takes the share itself, from 0 to 1.
    std::snprintf(percent.data(), percent.size(), style == PercentStyle::TwoDecimals ? "%.2f%%" : "%g%%",
                  share * 100.0);
    mLabTask->setText(percent.data());
    mSliTask->setValue(share);
}

void RoamHudWindow::OnClickPartner() {
    GameUtils::PlaySound("click");
    Door::OpenPartnerBook();
}

void RoamHudWindow::OnClickBag() {
    GameUtils::PlaySound("click");
    Door::OpenBag();
}

}  // namespace game
