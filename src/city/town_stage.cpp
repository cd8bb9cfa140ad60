#include "city/town_stage.h"

#include "city/hud/main_window.h"
#include "city/scene/camera_rotate.h"
#include "city/scene/city_actor_ctrl.h"
#include "city/scene/city_touches.h"
#include "city/scene/city_ui_ctr.h"
#include "content/audio_source_manager.h"
#include "content/particle_pool.h"
#include "core/game_setting.h"
#include "core/generator_type.h"
#include "doors/dragons.h"
#include "doors/tutorial.h"
#include "kit/currency/currency_window.h"
#include "model/rows.h"
#include "modes/dragons/sin_gragon_manager.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "social/profile/partner_head_window.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(TownStage)

void TownStage::EnterStartState() {
    for (const char* effect : {"Ui/eff_UIGrow", "Ui/eff_UIReward"})
        ParticlePool::Instance().Preload(EffectPath(effect), 1);
    const auto* look = row<MainCityData>(TeamManager::Instance->MainCity());
    LoadScene(look ? look->scene : "maincity", [this] { RunState(); });
}

// What is open at a change of stage comes back after it, and would hide the new look.
static void showNewLook() {
    UIManager& windows = *UIManager::Instance();
    if (windows.IsOpen<PartnerHeadWindow>()) windows.CloseWindow<PartnerHeadWindow>(true);
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

void TownStage::OnInitScene(Completion completion) {
    PlayerStage::OnInitScene(std::move(completion));
    TeamManager& team = *TeamManager::Instance;
    whileHere_ += team.actionTeamPropertyChange.add([](AttributeName attribute, int old, int now) {
        if (attribute == AttributeName::mercenary_level && now > 1) GameSetting::SetMercenaryDefaultLevel(now);
        if (attribute == AttributeName::maincity_type && now != old) showNewLook();
    });
    whileHere_ += team.actionChangeStage.add([](StageType) {
        if (CameraRotate::Instance)
            TeamManager::Instance->townCameraRotate = CameraRotate::Instance->object().localRotation();
    });
    AudioSourceManager::Instance->PlayBGM("bgm_town", true);
}

void TownStage::OnRunStart() {
    TeamManager& team = *TeamManager::Instance;
    if (team.townCameraRotate && CameraRotate::Instance) CameraRotate::Instance->TurnAtOnce(*team.townCameraRotate);
    OpenWindows();
    if (CityActorCtrl::Instance) CityActorCtrl::Instance->Show();
    if (lastStage == StageType::LoginStage) team.services->CheckBoardAndSign();
    PlayerStage::OnRunStart();
}

// Those of the last visit come back, unless a dragon or news wait for the player.
void TownStage::OpenWindows() {
    TeamManager& team = *TeamManager::Instance;
    UIManager& windows = *UIManager::Instance();
    if (const std::int64_t dragon = std::exchange(SinGragonManager::Instance->OpenWndID, 0); dragon > 0) {
        windows.OpenWindow<MainWindow>();
        Door::OpenDragon(dragon);
    } else if (team.recordUIName.empty() || team.CheckNewEvent()) {
        windows.OpenWindow<MainWindow>();
    } else {
        windows.RecoveryNode(std::exchange(team.recordUIName, {}));
        const auto leadsOn = [](const MyWindow* one) {
            return !one->GetUIFlag(UIFlagType::Independent) && !dynamic_cast<const CurrencyWindow*>(one);
        };
        if (std::ranges::none_of(windows.OpenWindows(), leadsOn)) windows.OpenWindow<MainWindow>();
    }
}

void TownStage::OnResetScene() {
    PlayerStage::OnResetScene();
    whileHere_.clear();
}

void TownStage::OnDestroyStage(Completion completion) {
    if (CityActorCtrl::Instance) CityActorCtrl::Instance->Revert();
    PlayerStage::OnDestroyStage(std::move(completion));
}

// ---- taps on buildings

void TownStage::EnterRuningState() {
    whileRunning_ += CityTouches::Instance().actionDown.add([this](const CityTouch& touch) { OnPress(touch); });
    whileRunning_ += CityTouches::Instance().actionUp.add([this](const CityTouch& touch) { OnRelease(touch); });
}

void TownStage::OnPress(const CityTouch& touch) {
    if (touch.overUI) return;
    mFingerDownTime = GameTime::Time();
}

void TownStage::OnRelease(const CityTouch& touch) {
    constexpr float longestTap = 0.25f, farthestTap = 15;  // seconds, units
    if (GameTime::Time() - mFingerDownTime > longestTap) return;
    if (touch.moved > farthestTap) return;
    mFingerDownTime = 0;
    const CityUINode* building = touch.hit ? touch.hit->get<CityUINode>() : nullptr;
    if (building && Door::IsAllowUI(building->object()))
        EventGenerator::FireEvent(GeneratorType::CityClickEvent, building->uiType());
}

}  // namespace game
