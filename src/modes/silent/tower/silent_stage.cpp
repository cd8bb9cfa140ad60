#include "modes/silent/tower/silent_stage.h"

#include "content/audio_source_manager.h"
#include "core/game_time.h"
#include "core/stage_type.h"
#include "doors/silent.h"
#include "engine/base/log.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/tower/silent_combat_window.h"
#include "modes/silent/tower/silent_map_window.h"
#include "ui/ui_manager.h"

namespace game {

// ---- SilentLoadingWatcher

SilentLoadingWatcher::SilentLoadingWatcher() : mBeginTime(GameTime::Time()) {}

float SilentLoadingWatcher::GetProgress() const {
    return silentLoadEnd ? 1 : GetCurStageType() == StageType::SilentStage ? 0.5f : 0;
}

void SilentLoadingWatcher::Update() {
    constexpr float patience = 20;
    if (silentLoadEnd) return;
    UIManager& windows = *UIManager::Instance();
    if (windows.IsOpen<SilentCombatWindow>() && windows.FindWindow<SilentCombatWindow>()->LoadEnd()) {
        if (std::exchange(SilentManager::Instance->OpenMap, false)) windows.OpenWindow<SilentMapWindow>(true);
        silentLoadEnd = true;
    } else if (GameTime::Time() - mBeginTime > patience) {
        engine::error("SilentLoad Time out.");
        silentLoadEnd = true;
    }
}

// ---- SilentStage

DEFINE_COMPONENT(SilentStage)

LoadingWatcher Door::GetSilentLoadingProcess() { return SilentStage::GetSilentLoadingProcess(); }

LoadingWatcher SilentStage::GetSilentLoadingProcess() {
    if (!mProcess) mProcess = std::make_shared<SilentLoadingWatcher>();
    return mProcess;
}

void SilentStage::OnBuildScene(Completion completion) {
    PlayerStage::OnBuildScene(std::move(completion));
    AudioSourceManager::Instance->PlayBGM("bgm_tornvalebaoding");
}

void SilentStage::OnRunStart() {
    UIManager::Instance()->OpenWindow<SilentCombatWindow>(true);
    PlayerStage::OnRunStart();
}

void SilentStage::OnRunUpdate() {
    if (!mProcess) return;
    mProcess->Update();
    if (mProcess->IsFinish()) mProcess.reset();
}

void SilentStage::OnResetScene() {
    if (mProcess) std::exchange(mProcess, {})->GiveUp();  // else the next stage's loading would wait for it
    PlayerStage::OnResetScene();
}

}  // namespace game
