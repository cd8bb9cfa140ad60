#include "modes/kingdom/map/window/kingdom_main_window.h"

#include "core/generator_type.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/scene/kingdom_camera.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomMainWindow)

KingdomMainWindow& MapWindowPart::window() const { return *object().get<KingdomMainWindow>(); }

// ---- its life

void KingdomMainWindow::OnInitWindow() {
    for (MapWindowPart* part : parts()) part->Init();
}

WndParam KingdomMainWindow::OnGetWndParamList() const {
    return Shown{teamPanel->select_team ? teamPanel->select_team->ID() : 0,
                 mobPanel->select_mob ? mobPanel->select_mob->ID() : 0};
}

void KingdomMainWindow::OnSetWndParamList(const WndParam& param) {
    teamPanel->select_team = KingdomMap::Instance().GetTeam(param.as<Shown>().team);
    mobPanel->select_mob = KingdomMap::Instance().GetMob(param.as<Shown>().mob);
}

void KingdomMainWindow::OnRegisterEvent() {
    KingdomMap& map = KingdomMap::Instance();
    for (MapWindowPart* part : parts()) part->Follow(whileOpen);
    followAutoPath();
    whileOpen += map.actionQueryMap.add([this, &map] {
        const auto stage = map.Stage();
        if (stage && *stage != GetCurStageType()) return TeamManager::Instance->ChangeStage(*stage);
        if (stage) drawAnew();
    });
    whileOpen += map.actionLeaveMap.add([this] {
        commands->SetAotoMove(0);
        leaveToCity();
    });
    whileOpen += map.actionMapTeamUpdate.add([this, &map](const MapTeamPtr& team, bool added) {
        if (!added && (team->ID() == map.Select_ID || teamPanel->Shows(team->ID()))) OnClostTip();
    });
    whileOpen += map.actionMapMobUpdate.add([this](const MapMobPtr&, bool stays) {
        if (!stays) commands->TryUpdateAutoMove();  // another one may have cleared the way
    });
    whileOpen += commands->actionClosePanels.add([this] { OnClostTip(); });
    RegisterEvent(GeneratorType::KingdomEmptyConfirm,
                  [this](int pos, bool confirmed) { commands->OnKingdomEmptyConfirm(pos, confirmed); });
}

void KingdomMainWindow::OnOpenWindow() {
    // The other map may have been told while something covered this window.
    if (const auto stage = KingdomMap::Instance().Stage(); stage && *stage != GetCurStageType())
        return TeamManager::Instance->ChangeStage(*stage);
    for (MapWindowPart* part : parts()) part->Open();
    showAutoPath(false);
    commands->Suspend();  // it may not have been closed
    commands->Resume();
    KingdomMap::Instance().CatchUp();
}

// The same map as it is now: others have been here.
void KingdomMainWindow::drawAnew() {
    const WndParam before = OnGetWndParamList();
    OnSetWndParamList(before);
    if (before.as<Shown>() != OnGetWndParamList().as<Shown>()) OnClostTip();
    KingdomMap::Instance().LoadBossPos();
    for (MapWindowPart* part : parts()) part->Open();
    mobPanel->AskAnew();
    if (teamPanel->select_team) teamPanel->Ask(teamPanel->select_team->ID(), false);
    commands->TryUpdateAutoMove();
}

void KingdomMainWindow::OnUpdate() {
    points->Update();
    commands->Update();
}

void KingdomMainWindow::leaveToCity() {
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    OnClostTip();
}

// ---- the selected team

void KingdomMainWindow::Select(std::int64_t ownTeam) {
    KingdomMap::Instance().SetSelectID(ownTeam);
    teamPanel->Take(KingdomMap::Instance().GetTeam(ownTeam));
}

void KingdomMainWindow::LookAtSelected() {
    const KingdomMap& map = KingdomMap::Instance();
    if (KingdomWaySystem::Inst && map.SelectedTeam()) KingdomWaySystem::Inst->AgentReset(map.GetInitPoint());
}

void KingdomMainWindow::OnSSSrag(Vec2 delta) {
    if (KingdomCamera::Inst) KingdomCamera::Inst->CameraDrag(-delta);
}

// ---- panels

void KingdomMainWindow::OnClostTip() {
    teamPanel->Hide();
    mobPanel->Hide();
}

void KingdomMainWindow::RefreshBackdrop() { mTrBk->setActive(teamPanel->IsIn() || mobPanel->IsIn()); }

void KingdomMainWindow::OnClickClostTip() {
    GameUtils::PlaySound("click");
    OnClostTip();
}

// ---- the auto path

void KingdomMainWindow::followAutoPath() {
    KingdomMap& map = KingdomMap::Instance();
    whileOpen += commands->actionAutoPath.add([this](bool on) { showAutoPath(on); });
    whileOpen +=
        commands->actionMobsAhead.add([this, &map](int pos) { mobPanel->OnClickMob(map.GetMobList(pos), pos); });
    whileOpen += map.OnAutoFindPathCancel.add([this] { commands->SetAotoMove(0); });
    whileOpen += map.actionFoodUpdate.add([this] { commands->OnFoodUpdate(); });
    RegisterEvent(GeneratorType::KingdomAotoPath, [this] { commands->TryUpdateAutoMove(); });
}

void KingdomMainWindow::showAutoPath(bool on) {
    if (on) LookAtSelected();
    SlideX(mTrAotoMove, on ? -104 : 400);
    points->trTargetArrow->setActive(on);
}

void KingdomMainWindow::OnClickCancelAotoMove() {
    GameUtils::PlaySound("click");
    commands->SetAotoMove(0);
}

}  // namespace game
