/*
 * Brings up the roaming map: the stage preloads two effects, loads the scene and runs once that is
 * done, then starts the music and opens the map window. In the scene, the point system publishes
 * itself as Instance, tidies its list of groups, and gives the camera its limits and starting
 * place.
 */
#include "campaign/roam/roam_stage.h"

#include "campaign/map/adventure_camera.h"
#include "campaign/roam/new_roam_map_window.h"
#include "campaign/roam/roam_manager.h"
#include "content/audio_source_manager.h"
#include "content/particle_ctrl.h"
#include "content/particle_pool.h"
#include "core/game_setting.h"
#include "core/scene_helpers.h"
#include "model/rows.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(RoamStage)
DEFINE_COMPONENT(RoamMapPointGroup)
DEFINE_COMPONENT(NewRoamMapPointSystem)

void RoamStage::EnterStartState() {
    for (const char* effect : {"Ui/eff_UIGrow", "Ui/eff_UIReward"})
        ParticlePool::Instance().Preload(EffectPath(effect), 1);
    LoadScene("sceneNewmap", [this] { RunState(); });
}

void RoamStage::OnInitScene(Completion completion) {
    PlayerStage::OnInitScene(std::move(completion));
    // Without a row for map type 1 no music is started here.
    if (const auto* map = expectedRow<MapTypeData>(1)) AudioSourceManager::Instance->PlayBGM(map->bgm);
}

void RoamStage::OnRunStart() {
    UIManager& windows = *UIManager::Instance();
    // While a window flagged AnimationWnd is open the map window is not opened here; the base step
    // runs either way.
    if (!windows.UIFlagWndOpen(UIFlagType::AnimationWnd)) windows.OpenWindow<NewRoamMapWindow>();
    PlayerStage::OnRunStart();
}

const MapData* RoamMapPointGroup::Data() const { return row<MapData>(config); }
bool RoamMapPointGroup::Finish() const { return RoamManager::Instance->IsFinishEvent(config); }

void NewRoamMapPointSystem::onCreated() {
    Instance = this;
    // The placeholder has to go before the outermost groups are sought, or its position could
    // widen the camera's range.
    if (!mListPointGroup.empty()) mListPointGroup.erase(mListPointGroup.begin());
    GameSetting::SetShadowDistanceRoam();
    const auto x = [](const auto& group) { return group->object().position().x; };
    if (const auto [left, right] = std::ranges::minmax_element(mListPointGroup, {}, x);
        AdventureCamera::Inst && left != mListPointGroup.end())
        AdventureCamera::Inst->KeepOver(x(*left), x(*right));
    ResetCamera();
}

void NewRoamMapPointSystem::ResetCamera() {
    struct Stop {
        float lastGroup, x;
    };
    constexpr Stop stops[] = {{6, -97.7f}, {12, -55.14862f}, {16, -3.148618f}, {22, 38.85139f}, {24, 82.85139f}};
    constexpr float farEnd = 95.94862f;
    if (!AdventureCamera::Inst || !RoamManager::Instance) return;
    const float reached = RoamManager::Instance->playerInitPos.x;
    // playerInitPos.x is compared with group numbers here, while the walkable map uses the same
    // field as a position. The first stop not below it wins: 6 gives -97.7, 7 gives -55.14862, and
    // anything above 24 gives farEnd.
    const Stop* stop = std::ranges::find_if(stops, [reached](const Stop& one) { return reached <= one.lastGroup; });
    Utils::SetLocalPositionX(AdventureCamera::Inst->object(), stop == std::end(stops) ? farEnd : stop->x);
}

}  // namespace game
