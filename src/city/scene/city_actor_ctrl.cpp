/*
 * Puts up the city's figures, takes them down and passes frames and finger events on to them. Show
 * places everyone first and subscribes last; Revert drops the subscriptions first and then gives
 * the figures back. Top players and dragons need the finger to go down and up on the same figure,
 * so OnPress notes an id in pressId and OnRelease compares it. The herald and the townsfolk look
 * only at the release.
 */
#include "city/scene/city_actor_ctrl.h"

#include "city/scene/city_touches.h"
#include "core/game_setting.h"
#include "doors/arena.h"
#include "doors/city.h"
#include "doors/dragons.h"
#include "doors/social.h"
#include "doors/tutorial.h"
#include "engine/ui/touch.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

DEFINE_COMPONENT(CityActorCtrl)

std::vector<int> Door::CityModels() {
    // An id can appear twice, for instance when two heroes share a model.
    std::vector<int> models{TestFigure::model};
    for (const auto& player : {ArenaTopPlayer(), PeakTopPlayer()})
        if (const ModelData* model = TopPlayerFigure::ModelOf(player)) models.push_back(model->id);
    // One entry serves all dragons, since they share a model.
    if (DragonAliveCount() > 0) models.push_back(CityDragons::model);
    if (const TeamManager* team = TeamManager::Instance)
        for (const PartnerPtr& hero : team->memory->CityShowPartners) models.push_back(hero->ModelID());
    return models;
}

void CityActorCtrl::onCreated() {
    Instance = this;
    GameSetting::SetShadowDistanceNormal();
}

// ---- coming and going

void CityActorCtrl::Show() {
    ShowTopPlayers();
    ShowBossActor();
    herald.Show({TestPartnerPosition, TestPartnerRotation});

    CityHeroes::Places places{.start = startTrans ? startTrans->position() : engine::Vec3(0), .door = mTrDoor};
    for (const auto& point : navmeshPosList) places.walks.push_back(point->position());
    heroes.ShowPartners(std::move(places));

    ShowIdleNPC();
    std::vector<CityActorInfo::Spot> round;
    for (const auto& point : mListNpcMovePosition) round.push_back({point->position(), point->localEuler()});
    walker.Show(std::move(round));

    // A second Show without a Revert would otherwise answer each event twice.
    whileShown_.clear();
    whileShown_ += CityTouches::Instance().actionDown.add([this](const CityTouch& touch) { OnPress(touch); });
    whileShown_ += CityTouches::Instance().actionUp.add([this](const CityTouch& touch) { OnRelease(touch); });
    whileShown_ += Door::OnSinDragonUpdate([this] { ShowBossActor(); });
    whileShown_ += TeamManager::Instance->actionTeamPropertyChange.add(
        [this](AttributeName attribute, int old, int now) { OnTeamPropertyChange(attribute, old, now); });
    // When the city UI gets hidden, a resting walker sets off at once. If he did, the press is
    // forgotten, so lifting the finger opens no top player or dragon.
    whileShown_ += GameSetting::actionCityUIShowChange.add([this](bool show) {
        if (!show && walker.WalkOn()) pressId = 0;
    });
}

void CityActorCtrl::ShowTopPlayers() {
    constexpr int arenaGreeting = 60000, peakGreeting = 60001, grandChampion = 410500, peakChampion = 410249;
    constexpr engine::Vec3 toTheViewer(0, -90, 0);
    if (const auto best = Door::ArenaTopPlayer()) arena.Show(*best, {{{3.4f, 0, 0}, toTheViewer}, arenaGreeting});
    if (const auto best = Door::PeakTopPlayer())
        peak.Show(*best, {{{0, 0, 3.3f}, toTheViewer}, peakGreeting, best->topType ? grandChampion : peakChampion});
}

void CityActorCtrl::ShowBossActor() {
    dragons.ShowBossActor();
    // Comes after the rebuild, so that listeners find the new figures.
    actionBossUpdate();
}

void CityActorCtrl::ShowIdleNPC() {
    std::vector<CityActorInfo::Spot> spots;
    for (std::size_t i = 0; i < std::min(mListNpcPosition().size(), mListNpcRotation().size()); ++i)
        spots.push_back({mListNpcPosition()[i], mListNpcRotation()[i]});
    npcs.ShowIdleNPC(spots);
}

void CityActorCtrl::OnTeamPropertyChange(AttributeName attribute, int old, int now) {
    if (old == now) return;
    if (attribute == AttributeName::npc_flag) ShowIdleNPC();
}

void CityActorCtrl::Revert() {
    // From here on none of these signals can put figures back up while the rest are being
    // reverted.
    whileShown_.clear();
    arena.Revert();
    peak.Revert();
    herald.Revert();
    dragons.Revert();
    heroes.Revert();
    npcs.Revert();
    walker.Revert();
}

// ---- life

void CityActorCtrl::onUpdate() {
    if (!engine::Camera::mainCamera()) return;
    herald.Update();
    heroes.Update();
    walker.Update();
}

void CityActorCtrl::onLateUpdate() {
    arena.PlacePlate();
    peak.PlacePlate();
}

void CityActorCtrl::OnPress(const CityTouch& touch) {
    pressId = arena.IdAt(touch);
    if (!pressId) pressId = peak.IdAt(touch);
    if (!pressId) pressId = dragons.IdAt(touch);
}

void CityActorCtrl::OnRelease(const CityTouch& touch) {
    // The exchange clears the id even while Door::IsUIAllowModel() blocks the tap, so it can't
    // match a later release.
    if (const std::int64_t pressed = std::exchange(pressId, 0); pressed && !Door::IsUIAllowModel()) {
        if (arena.IdAt(touch) == pressed)
            arena.OnTap();
        else if (peak.IdAt(touch) == pressed)
            peak.OnTap();
        else if (dragons.IdAt(touch) == pressed)
            Door::OpenDragon(pressed);
    }
    // A finger that moved further was dragging and taps none of the three below. The top players
    // and dragons above are matched by id alone.
    if (touch.moved > engine::ui::dragThreshold) return;
    npcs.OnRelease(touch);
    walker.OnRelease(touch);
    herald.OnRelease(touch);
}

}  // namespace game
