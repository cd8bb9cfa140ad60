#include "modes/kingdom/map/window/map_points.h"

#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "ui/over_scene.h"

namespace game {

DEFINE_VIEW(MapPoints)

void MapPoints::Follow(engine::Subscriptions& whileOpen) {
    KingdomMap& map = KingdomMap::Instance();
    whileOpen += map.actionMapTeamUpdate.add([this](const MapTeamPtr&, bool) { ShowPointUI(); });
    whileOpen += map.actionMapMobUpdate.add([this](const MapMobPtr&, bool) { ShowPointUI(); });
    whileOpen += map.actionFormationUpdate.add([this](const MapTeamPtr&) { ShowPointUI(); });
    whileOpen += map.actionMapTeamDataUpdate.add([this](const KingdomMap::TeamData&, bool added) {
        if (added) ShowPointUI();  // only now is the team known to be the player's
    });
    whileOpen += map.actionMapTeamMove.add([this](const MapTeamPtr& team) { OnMapTeamMove(team); });
    if (KingdomWaySystem* scene = KingdomWaySystem::Inst)
        whileOpen += scene->actionPointView.add(
            [this](const KingdomWayPoint& point, bool inView) { ViewPointChange(point, inView); });
}

void MapPoints::Open() { endMove(); }

void MapPoints::Update() {
    const bool hasTarget = KingdomMap::Instance().IsAotoMove();
    for (const auto& widget : mPointUIList) {
        widget->UpdatePosition();
        if (hasTarget) widget->UpdateArrowPos(*trTargetArrow);
    }
    if (IsMoving()) followAgent();
}

// ---- the pool

void MapPoints::ShowPointUI() {
    if (!KingdomWaySystem::Inst) return;
    for (const auto& widget : mPointUIList) widget->SetPoint(nullptr);
    for (const KingdomWayPoint* point : KingdomWaySystem::Inst->GetViewablePoint()) ViewPointChange(*point, true);
}

void MapPoints::ViewPointChange(const KingdomWayPoint& point, bool inView) {
    if (inView) {
        if (KingdomPointUI* widget = freeWidget()) widget->SetPoint(&point);
        return;
    }
    for (const auto& widget : mPointUIList)
        if (widget->Shows(&point)) widget->SetPoint(nullptr);
}

KingdomPointUI* MapPoints::freeWidget() {
    for (const auto& widget : mPointUIList)
        if (widget->Shows(nullptr)) return widget;
    auto* made = GetNewUI<KingdomPointUI>(window(), mTrPoints, KingdomPointUI::kind);
    if (!made) return nullptr;
    made->actionClickMob = [this](const auto& mobs, int pos) { window().mobPanel->OnClickMob(mobs, pos); };
    made->actionClickTeam = [this](const auto& teams, int pos) { window().teamPanel->OnClickTeam(teams, pos); };
    return mPointUIList.emplace_back(made);
}

// ---- a walk

void MapPoints::OnMapTeamMove(const MapTeamPtr& team) {
    if (!team->IsMoving) return ShowPointUI();
    for (const auto& widget : mPointUIList)
        if (!widget->Shows(nullptr)) widget->RefreshTeam();
    mTeamUI->object().setActive(true);
    mTeamUI->SetTeam({team});
    const auto arrived = [self = Handle(this)] {
        if (!self || !self->window().HasOpen()) return;
        self->endMove();
        self->window().teamBar->RefreshTeamSelect();
        self->window().commands->TryUpdateAutoMove();
    };
    if (!KingdomWaySystem::Inst) return arrived();
    followAgent();
    KingdomWaySystem::Inst->AgentGoto(KingdomMap::Instance().GetMapPosName(team->Pos()), arrived);
}

void MapPoints::followAgent() {
    constexpr float abovePoint = 39.5f;
    if (KingdomWaySystem::Inst)
        PlaceOverScene(mTeamUI->object(), KingdomWaySystem::Inst->GetAgentPosition(), abovePoint);
}

// Also of teams whose walk was never shown to its end: they would stay off their plates.
void MapPoints::endMove() {
    KingdomMap::Instance().EndMoves();
    mTeamUI->object().setActive(false);
    ShowPointUI();
}

}  // namespace game
